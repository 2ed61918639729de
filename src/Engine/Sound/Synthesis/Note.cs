namespace Tervik.Engine.Sound.Synthesis;

/// <summary>A note in a track: when it begins and how long it is held, both in beats, its pitches and its strength.</summary>
sealed record Note(float Start, float Length, float[] Hertz, float Strength);
