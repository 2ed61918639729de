namespace Tervik.SDK.Objects;

/// <summary>Shows exactly one child of its object, or none.</summary>
public sealed class GameObjectSwitcher : Component
{
    const int Step = 150;

    int objectIndex = -1;

    /// <summary>The index in a form that something can move smoothly; only at the exact values does the child change.</summary>
    [Designer] public float objectIndexSerialized { get; set; }

    /// <summary>Of the child that shows; -1 for none.</summary>
    public int ObjectIndex
    {
        get => objectIndex;
        set
        {
            if (objectIndex == value)
                return;
            ResolveObject(objectIndex, value);
            objectIndex = value;
            objectIndexSerialized = ConvertToSerialization(value);
        }
    }

    public void ResolveObject(int previous, int next)
    {
        Switch(previous, on: false);
        Switch(next, on: true);
    }

    public static int ConvertToSerialization(int index) => Step * (index + 1) * (index + 1);

    /// <summary>Returns whether the value stands for an index exactly.</summary>
    public static bool ConvertFromSerialization(float value, out int index)
    {
        var place = MathF.Sqrt(value / Step) - 1;
        index = (int)place;
        return place % 1 < 0.0001f;
    }

    public bool IsValidObjectIndex(int index) => index == -1 || IsInRange(index, Transform.Children.Count);

    public static bool IsInRange(int value, int count) => value >= 0 && value < count;

    protected override void OnEnable()
    {
        ConvertFromSerialization(objectIndexSerialized, out objectIndex);
        for (var i = Transform.Children.Count - 1; i >= 0; i--)
            Switch(i, on: i == objectIndex);
    }

    protected override void OnLateFrame()
    {
        if (!ConvertFromSerialization(objectIndexSerialized, out var index) || index == objectIndex || !IsValidObjectIndex(index))
            return;
        ResolveObject(objectIndex, index);
        objectIndex = index;
    }

    void Switch(int index, bool on)
    {
        if (IsInRange(index, Transform.Children.Count))
            Transform.Children[index].SceneObject.IsOn = on;
    }
}
