using System.Reflection;

namespace Tervik.SDK.Json;

/// <summary>One copy of a graph of objects: what is shared inside it stays shared, and handlers are left behind.</summary>
sealed class DeepCopy
{
    const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Func<object, object> shallowCopy = typeof(object)
        .GetMethod(nameof(MemberwiseClone), Declared)!.CreateDelegate<Func<object, object>>();

    readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);

    public object? Of(object? value)
    {
        if (value is null or Delegate)
            return null;
        if (value is Type or Enum || ExSystemObject.IsPrimitive(value.GetType()) || ExType.IsEngineObject(value.GetType()))
            return value;
        if (copies.TryGetValue(value, out var copy))
            return copy;

        copy = shallowCopy(value);
        copies.Add(value, copy);
        if (copy is Array array)
            CopyElements(array);
        else
            CopyFields(copy);
        return copy;
    }

    void CopyElements(Array array)
    {
        if (ExSystemObject.IsPrimitive(array.GetType().GetElementType()!))
            return;
        var position = new int[array.Rank];
        for (var i = 0; i < array.Length; i++)
        {
            var rest = i;
            for (var d = 0; d < position.Length; d++)
                (rest, position[d]) = Math.DivRem(rest, array.GetLength(d));
            array.SetValue(Of(array.GetValue(position)), position);
        }
    }

    void CopyFields(object copy)
    {
        for (var type = copy.GetType(); type != null; type = type.BaseType)
            foreach (var field in type.GetFields(Declared))
                if (!ExSystemObject.IsPrimitive(field.FieldType))
                    field.SetValue(copy, Of(field.GetValue(copy)));
    }
}
