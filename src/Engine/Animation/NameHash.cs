namespace Tervik.Engine.Animation;

/// <summary>The number that stands for a name wherever names are compared often: the same in every run and on every machine.</summary>
public static class NameHash
{
    /// <summary>The name's FNV-1a hash; 0 for no name.</summary>
    public static int Of(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return 0;
        var hash = 2166136261;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }
}
