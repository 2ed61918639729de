namespace Tervik.Engine.Content;

/// <summary>A piece of content that many may share and that copies leave as it is.</summary>
public abstract class Asset
{
    public string Id { get; set; } = "";

    public override string ToString() => Id;
}
