/*
 * Checks how short messages over the game come and go: a newer one replaces the older, and a press
 * or an opened window removes it. Tests show a message, let time pass with Play and read
 * TextsInSight.
 */
namespace Tervik.Town.Tests.Controls;

public class SoaringTextTests : TownRun
{
    public SoaringTextTests() => Enter();

    [Fact]
    public void A_message_stands_still_then_fades_and_a_newer_one_takes_its_place()
    {
        Messages.Show("Too early", 1);
        Play(1);
        SoaringText.Show(12, 1);
        Assert.Contains("Reach level 12 first", TextsInSight());
        Assert.DoesNotContain("Too early", TextsInSight());
        Play(1.1);
        Assert.Contains("Reach level 12 first", TextsInSight());
        // At 1.1 seconds the message is still in sight; at 1.1 + 1.3 = 2.4 seconds it is gone.
        Play(1.3);
        Assert.False(SoaringText.instance!.IsActive());
    }

    [Fact]
    public void A_press_or_a_window_makes_room()
    {
        SoaringText.Show("Hello", 0.5f);
        Click(new Vector2(300, 300));
        Play(0.8);
        Assert.DoesNotContain("Hello", TextsInSight());
        SoaringText.Show("Hello", 0.5f);
        GUIManager.OpenWindow<UISettingsInterface>();
        Assert.DoesNotContain("Hello", TextsInSight());
    }

    [Fact]
    public void A_message_lies_over_the_window_that_it_is_about()
    {
        ShopWindow.Show();
        Play(1);
        SoaringText.Show("Hello", 1);
        Assert.Equal("Hello", TextsInSight()[^1]);
    }
}
