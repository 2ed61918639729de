/*
 * Lifts the player to the level the window requires, gives the achievements varied progress (0, 3,
 * 6, 9, 12, 1 for the first six) and opens the book.
 */
namespace Tervik.Town.Achievements;

sealed class AchievementWindow : Showcase
{
    public override void Open()
    {
        var book = AchievementManager.Instance!;
        Player.Current.level = Math.Max(Player.Current.level, book.appearLevel);
        foreach (var (place, achievement) in book.Achivements.Index())
            achievement.SubmitProgress(place * 3 % 14);
        GUIManager.OpenWindow<UIAchievementInterface>();
    }
}
