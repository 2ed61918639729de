namespace Tervik.Engine.Content;

/// <summary>What a designer wrote about one asset.</summary>
sealed record AssetText(Type Type, string Id, Entry Entry);
