namespace Tervik.Town.Achievements;

/// <summary>Floats a medal over a building that holds a reward for the player, and lets the building pulse.</summary>
public sealed class AchievementBubble : Component
{
    const float PulseTime = 2;

    static readonly Vector3[] pulse = [Vector3.One, new(1.05f, 0.95f, 1.05f), new(0.95f, 1.05f, 0.95f), Vector3.One];

    [Designer] BubbleIcon bubblePrefab = null!;

    /// <summary>A medal for each level.</summary>
    [Designer] Sprite[] levelSprites = [];

    /// <summary>Over what the bubble floats; the object itself when not given.</summary>
    [Designer] Transform? bubbleNode;

    int currentShownLevel = -1;
    BubbleGroup? existing;

    /// <param name="level">Of the best achievement whose reward waits; -1 for none.</param>
    public void Refresh(int level)
    {
        TweenScaleSquash.Stop(SceneObject);
        if (level == currentShownLevel)
            return;
        currentShownLevel = level;
        Bubbles.Hide(existing, 0);
        existing = null;
        if (ExList.Get(levelSprites, level) is not { } medal || Bubbles.BPrefab(bubblePrefab) is not { } bubble)
            return;
        existing = Bubbles.ShowCustom(bubbleNode ?? Transform, null, bubble.Init(medal, SpriteMode.Normal));
        PopUpBuilding();
    }

    public void PopUpBuilding() => TweenScaleSquash.Begin(SceneObject, PulseTime, Vector3.One, pulse);

    protected override void OnEnable()
    {
        var book = AchievementManager.Current;
        book.OnAchievementReady += Refresh;
        if (Player.IsCurrent(Player.Active) && book.IsUnlocked)
            Refresh(book.GetDoneAchievementLevel());
    }

    protected override void OnDisable() => AchievementManager.Current?.OnAchievementReady -= Refresh;
}
