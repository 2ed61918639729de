namespace Tervik.Engine.Objects;

/// <summary>A piece of content that many may share and that copies leave as it is.</summary>
public abstract class Asset
{
    public string Id { get; set; } = "";

    /// <summary>The last part of the id.</summary>
    public string Name => Id[(Id.LastIndexOf('/') + 1)..];

    /// <summary>Called once, when content has filled in this asset and everything that it refers to.</summary>
    public virtual void OnLoad() { }

    public override string ToString() => Id;
}
