/*
 * Shows the level and how far experience has filled the way to the next. Loading sets the bar
 * instantly, while gained experience moves it without the instant flag. Both go through Refresh,
 * which also carries out a level-up when the goal is reached.
 */
namespace Tervik.Town.HUD;

/// <summary>The player's level and the way to the next one, which experience fills.</summary>
public sealed class LevelBar : Component
{
    /// <summary>What level L takes.</summary>
    [Designer] Expression needed = new("50 * L");
    [Designer] UIValueSlider bar = null!;
    [Designer] Text level = null!;

    protected override void OnEnable()
    {
        Player.OnAfterLoaded += OnLoaded;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
    }

    protected override void OnDisable()
    {
        Player.OnAfterLoaded -= OnLoaded;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
    }

    void OnLoaded(Player player, bool isFirst) => Refresh(isInstant: true);

    void OnItemsUpdate(int id, double count, SceneObject? source)
    {
        // Losses are ignored, among them a negative change from the experience that Refresh takes
        // away.
        if (id == Item.ExperienceID && count > 0)
            Refresh(isInstant: false);
    }

    void Refresh(bool isInstant)
    {
        var player = Player.Current;
        var goal = Goal(player.level);
        if (PlayerItems.Current.Experience.Count >= goal)
        {
            // With "50 * L", level 3 and 170 experience, the goal is 150: the level becomes 4, 20
            // experience stays, and the bar shows 20 of 200.
            player.level++;
            PlayerItems.Current.RemoveItem(Item.ExperienceID, goal, SceneObject, DisplayType.DoNotShow);
            AudioController.Play("levelup", 1);
            Effects.Play(GameCamera.PointCamera() + 2 * Vector3.UnitY, "Confetti");
            PopOnEnable.DoScaling(level.Transform.Parent);
            goal = Goal(player.level);
        }
        level.Value = $"{player.level}";
        bar.Set(PlayerItems.Current.Experience.Count, goal, isInstant);
    }

    double Goal(int level) => needed.Evaluate(new Expression.Arg("L", level));
}
