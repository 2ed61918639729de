namespace Tervik.Engine.Tweens;

/// <summary>What a tween does when it arrives.</summary>
public enum TweenStyle { Once, Loop, PingPong }
