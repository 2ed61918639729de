namespace Tervik.Town.Gallery;

/// <summary>Lets a scene play with a player of its own, of whom nothing is kept, instead of the real one.</summary>
public sealed class Sandbox : Component
{
    protected override void OnWake() => Preferences.Open(new MemoryStore());
}
