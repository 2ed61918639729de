namespace Tervik.SDK.Cameras;

/// <summary>Does nothing itself; runs routines that go on when others of the same object are stopped.</summary>
public sealed class MonoBase : Component;
