/*
 * Copies an object tree in two passes. CopyTree first builds every object and component and notes
 * each source with its twin in a dictionary; only then are the marked members filled in. A
 * reference within the tree can thus be turned towards its twin, wherever that stands, while one
 * that leads outside stays as it is. The public CopyMembers has no such dictionary, so there all
 * references to scene objects stay.
 */
namespace Tervik.Engine.Objects;

/// <summary>Copies trees of objects and the designer's data on them.</summary>
public static class Copier
{
    /// <summary>A copy of a tree, in no scene yet.</summary>
    internal static SceneObject Copy(SceneObject source)
    {
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(source, null, copies);
        foreach (var (from, to) in copies)
            if (from is Component)
                CopyMembers(from, to, copies);
        return copy;
    }

    static SceneObject CopyTree(SceneObject source, Transform? parent, Dictionary<object, object> copies)
    {
        var copy = SceneObject.NewTemplate(source.Name, source.Rect != null, parent);
        copy.Layer = source.Layer;
        copy.IsOn = source.IsOn;
        copies.Add(source, copy);
        copies.Add(source.Transform, copy.Transform);
        copy.Transform.LocalRotation = source.Transform.LocalRotation;
        foreach (var component in source.Components)
        {
            // The new object already has its transform, paired above; its members follow in the
            // second pass.
            if (component == source.Transform)
                continue;
            var twin = (Component)Activator.CreateInstance(component.GetType(), nonPublic: true)!;
            copy.Insert(twin);
            copies.Add(component, twin);
        }
        foreach (var child in source.Transform.Children)
            CopyTree(child.SceneObject, copy.Transform, copies);
        return copy;
    }

    /// <summary>Copies the designer's members from one object to another of the same class; what they hold is copied too, down to objects of the scene and assets.</summary>
    public static void CopyMembers(object source, object target) => CopyMembers(source, target, null);

    static void CopyMembers(object source, object target, Dictionary<object, object>? copies)
    {
        // LocalAngles is skipped by name in any class; for trees, CopyTree has already handed over
        // LocalRotation.
        foreach (var member in DesignerMember.Of(source.GetType()))
            if (member.Name != nameof(Transform.LocalAngles))
                member.Set(target, CopyValue(member.Get(source), copies));
    }

    static object? CopyValue(object? value, Dictionary<object, object>? copies)
    {
        switch (value)
        {
            case null or string or Asset or Delegate or Type:
                return value;
            case SceneObject or Component:
                return copies != null && copies.TryGetValue(value, out var copy) ? copy : value;
        }
        var type = value.GetType();
        // A struct without marked members, such as a number, is returned whole, with any
        // references in it still shared.
        if (type.IsValueType && DesignerMember.Of(type).Count == 0)
            return value;
        if (value is Array array)
            return CopyArray(array, copies);
        // Needs a parameterless constructor, though it may be private. Unmarked members keep what
        // that constructor gives them. These twins are not noted in the dictionary, so a list held
        // by two members becomes two lists.
        var twin = Activator.CreateInstance(type, nonPublic: true)!;
        if (value is IDictionary pairs)
            foreach (DictionaryEntry pair in pairs)
                ((IDictionary)twin).Add(CopyValue(pair.Key, copies)!, CopyValue(pair.Value, copies));
        else if (value is IList items)
            foreach (var item in items)
                ((IList)twin).Add(CopyValue(item, copies));
        CopyMembers(value, twin, copies);
        return twin;
    }

    static Array CopyArray(Array source, Dictionary<object, object>? copies)
    {
        // The clone is enough for primitives such as float. Other elements are replaced one by one
        // through a single index, so such arrays must have one dimension.
        var copy = (Array)source.Clone();
        if (!source.GetType().GetElementType()!.IsPrimitive)
            for (var i = 0; i < copy.Length; i++)
                copy.SetValue(CopyValue(source.GetValue(i), copies), i);
        return copy;
    }
}
