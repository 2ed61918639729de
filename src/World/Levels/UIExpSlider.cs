using System.Globalization;

namespace Tervik.SDK.GUI;

/// <summary>The way to the next level. After a large gain it runs through the levels one by one, and announces each.</summary>
public sealed class UIExpSlider : UIValueSlider
{
    static UIExpSlider instance = null!;

    [Designer] Text levelText = null!;

    /// <summary>Shown in the place of the number when the bar is full.</summary>
    [Designer] SceneObject? maxText;

    /// <summary>The level that is shown, which may lag behind the player's.</summary>
    int level;

    static UIExpSlider() => Statics.OnReset(() => (instance, OnAnimationEnd) = (null!, null));

    /// <summary>The bar has caught up with the player.</summary>
    public static event Action? OnAnimationEnd;

    public static bool IsMaxed => instance.IsFull;
    public static bool IsUpdating => instance.IsAlive() && instance.isUpdating;

    /// <summary>Whether it runs at all: hidden it waits.</summary>
    public static bool IsShown => instance.IsAlive() && instance.IsActive;

    bool IsFull => maxValue <= valueCurrent;

    /// <summary>Goes on to the next level, if the player has one more.</summary>
    public static void Refresh() => instance.OrNull()?.LevelUp();

    public override void Init(double _value)
    {
        StopRoutines();
        var player = Player.Current;
        (level, valueCurrent) = (player?.level ?? 1, 0);
        Set(_value, player == null ? -1 : PlayerExperience.MaxExp, true);
        RefreshMaxIndicator();
    }

    /// <summary>
    /// The target follows from what the player holds and the levels that are still to be shown. The bar never runs back: what a level takes is gone before
    /// the player has that level.
    /// </summary>
    public override void SetTargetValue(double _targetValue) =>
        base.SetTargetValue(Player.Current is { } player ? Math.Max(valueCurrent, Held + PlayerExperience.ExpBetweenLevels(level, player.level)) : _targetValue);

    public override void SetValue(double _value)
    {
        base.SetValue(_value);
        if (maxValue >= 0 && _value >= maxValue)
            LevelUp();
    }

    public void LevelUp()
    {
        if (Player.Current is { } player && level < player.level)
        {
            valueCurrent = 0;
            level++;
            Set(Held, PlayerExperience.ExpAtLevel(level), false);
            RefreshMaxIndicator();
            PlayerExperience.LevelUpAnimationFinished();
        }
        else
            RefreshMaxIndicator();
    }

    public void RefreshMaxIndicator()
    {
        maxText?.SetActive(IsFull);
        SetActiveCount(!IsFull || maxText == null);
        levelText.Value = level.ToString(CultureInfo.InvariantCulture);
    }

    protected override void AnimationFinish()
    {
        base.AnimationFinish();
        if (level == Player.Current?.level)
            OnAnimationEnd.Execute();
    }

    protected override void OnWake() => instance = this;

    static double Held => PlayerItems.Current?.Experience.Count ?? 0;
}
