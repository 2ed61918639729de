namespace Tervik.Engine.Animation;

/// <summary>A moment of a clip at which a method of the animated object's components is called.</summary>
public sealed class ClipEvent
{
    [Designer] public float At { get; set; }

    /// <summary>The method's name.</summary>
    [Designer] public string Call { get; set; } = "";

    /// <summary>What the method is given: texts that are read as it needs them.</summary>
    [Designer] public string[] With { get; set; } = [];
}
