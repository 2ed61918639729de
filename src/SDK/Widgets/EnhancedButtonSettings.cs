namespace Tervik.SDK.Widgets;

/// <summary>The ways in which buttons of a scene answer to a press.</summary>
public sealed class EnhancedButtonSettings : MiniDatabase<EnhancedButtonSettings.Settings>
{
    public sealed class Settings : MiniDatabaseSettings
    {
        /// <summary>Seconds for which the button shrinks and lights up.</summary>
        [Designer] public float Duration { get; set; } = 0.1f;

        /// <summary>What remains of the size while the button is pressed.</summary>
        [Designer] public Vector3 PressedSize { get; set; } = new(0.9f);

        /// <summary>What remains of the colour when the button is touched.</summary>
        [Designer] public Color PressedStartColor { get; set; } = Color.Black;

        /// <summary>And what while it is held.</summary>
        [Designer] public Color PressedColor { get; set; } = new(0.37f, 0.37f, 0.37f);

        [Designer] public SpriteMode Mode { get; set; } = SpriteMode.Additive;
        [Designer(Names = typeof(AudioClip))] public string PressSound { get; set; } = AudioController.SoundUITap;
    }
}
