/*
 * Opens and closes a window that shows a character and checks that one stands in it while it is
 * open and none afterwards.
 */
namespace Tervik.Town.Tests.Visitors;

public class WindowWithMobTests : TownRun
{
    [Fact]
    public void Each_character_stands_in_the_window_once_and_only_while_it_is_open()
    {
        Enter();
        var window = SceneObject.NewRect("chat", GUIManager.Canvas!.Transform).Add<ChatWindow>();
        window.Initialize();
        var place = SceneObject.NewRect("place", window.Transform);
        foreach (var name in new[] { "cottage", "bakery", "cottage" })
        {
            window.Show(name, place);
            Assert.Single(Shown());
            window.Close();
            Assert.Empty(Shown());
        }
        // Three rounds leave two children: the second cottage is the first one switched on again,
        // not a new copy.
        Assert.Equal(2, place.Transform.Children.Count);

        IEnumerable<Transform> Shown() => place.Transform.Children.Where(mob => mob.SceneObject.IsOn);
    }

    /// <summary>
    /// Sets the character and its parent in the base class before Open, which needs them there.
    /// </summary>
    sealed class ChatWindow : WindowWithMob
    {
        public void Show(string name, SceneObject place)
        {
            (mobEntityData, mobParent) = (EntityDatabase.Instance[name], place);
            Open(PlayerEntities.Current.GetEntities()[0]);
        }
    }
}
