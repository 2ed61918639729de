namespace Tervik.SDK.Looks;

/// <summary>How a picture shows the state of its thing: plain, glowing or greyed out.</summary>
public enum SpriteMode { Normal, Additive, Grayscale }
