namespace Tervik.World.MapObjects;

/// <summary>Keeps the targets from being tapped until the script ends, whoever else would allow it.</summary>
[StageName("Entities/Block")]
public sealed class TutorialActionBlockEntity : TutorialActionAtOnce
{
    /// <summary>In the order of <see cref="TutorialActionSetClickable.ClickType"/>.</summary>
    public enum Mode { Block, Unblock, Clear }

    const byte Priority = 25;

    [Designer] Mode BlockMode { get; set; }

    protected override void Act() => TutorialActionSetClickable.Vote(this, (TutorialActionSetClickable.ClickType)BlockMode, Priority);
}
