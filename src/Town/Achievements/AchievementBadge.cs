namespace Tervik.Town.Achievements;

/// <summary>Marks the book's button while a reward waits in it.</summary>
public sealed class AchievementBadge : Component
{
    [Designer] SceneObject badge = null!;

    protected override void OnEnable()
    {
        var book = AchievementManager.Current;
        book.OnAchievementReady += Refresh;
        Refresh(book.IsUnlocked ? book.GetDoneAchievementLevel() : -1);
    }

    protected override void OnDisable() => AchievementManager.Current?.OnAchievementReady -= Refresh;

    /// <param name="step">The highest of which a reward waits; -1 for none.</param>
    void Refresh(int step) => badge.IsOn = step >= 0;
}
