namespace Tervik.SDK.Tutorial;

/// <summary>Names a kind of stage, and those derived from it, by a path such as "Misc/Wait".</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StageNameAttribute(string path) : Attribute
{
    public string Path => path;
}
