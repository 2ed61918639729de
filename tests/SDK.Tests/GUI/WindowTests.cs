/*
 * Follows single windows through opening and closing: the animation, the shade behind them, taps
 * beside them, refusals and the effect on other windows. The tests call a window or click, let a
 * counted number of frames pass and then look. The counts are matched to animations of 0.4
 * seconds, so that a check falls either in the middle of one or after its end. Shop is the
 * animated window, Note a popup that leaves others open, and Bank the one that other windows don't
 * close.
 */
namespace Tervik.SDK.Tests.GUI;

public class WindowTests : WindowRun
{
    [Fact]
    public void A_window_opens_over_its_shade_and_closes_with_its_animation()
    {
        var sounds = new List<string>();
        AudioController.OnAudioRequested2D += (id, _) => sounds.Add(id);
        Assert.Equal((false, false), (Shop.SceneObject.IsActive, Solid.IsEnabled));

        Assert.Same(Shop, GUIManager.OpenWindow<Shop>());
        Frames(1);
        // After one frame the scale must have left 0.6 and not yet reached 1, which proves that
        // the animation is really playing.
        Assert.InRange(Shop.Transform.LocalScale.X, 0.61f, 0.99f);
        Frames(6);
        Assert.Equal((1, 0.5f), (Shop.Transform.LocalScale.X, MathF.Round(Solid.Color.A, 2)));

        Click("Close");
        // A window no longer counts as opened as soon as it begins to close, but its object stays
        // active until the Hide animation has ended.
        Assert.Equal((true, false), (Shop.isClosing, Shop.IsOpened));
        Frames(2);
        Assert.True(Shop.SceneObject.IsActive);
        Frames(4);
        Assert.Equal((false, false), (Shop.SceneObject.IsActive, Solid.IsEnabled));
        Assert.Equal(["open", "close", "after close", "gone"], Shop.Told);
        Assert.Equal(["close"], sounds);
    }

    [Fact]
    public void The_shade_lies_directly_behind_its_window_wherever_it_was()
    {
        Assert.Equal(["Note", "Shop", "Shade", "Bank"], Order);
        Shop.Open();
        // Opening moves the shade and not Shop, which still lies behind Bank in the canvas.
        Assert.Equal(["Note", "Shade", "Shop", "Bank"], Order);
        Bank.Open();
        Assert.Equal(["Note", "Shop", "Shade", "Bank"], Order);
        Bank.Close();
        Shop.Open();
        Shop.Transform.ToBack();
        // ToBack moves the window alone, which leaves Shop, Note, Shade, Bank. The refresh then
        // puts the shade behind Shop again.
        Shop.RefreshWindowBackground();
        Assert.Equal(["Shade", "Shop", "Note", "Bank"], Order);
    }

    [Fact]
    public void A_window_that_leaves_others_open_lies_in_front_of_them()
    {
        Shop.Open();
        Note.Open();
        Assert.True(Shop.IsOpened);
        // Note is the first child when the town is loaded, so it can only be last if opening moved
        // it.
        Assert.Equal("Note", Order.Last());
    }

    [Fact]
    public void A_tap_beside_the_windows_closes_the_one_in_front()
    {
        var taps = new List<Vector2>();
        WindowBackground.Instance!.OnClick += taps.Add;
        Bank.Open();
        Shop.Open();
        Frames(1);
        Click(Beside);
        // The place in the canvas decides which window is in front, not the order of opening: Bank
        // lies after Shop and goes first, although Shop was opened later. A tap also closes a
        // window that is set to ManualCloseOnly.
        Assert.Equal((true, false), (Shop.IsOpened, Bank.IsOpened));
        Click(Beside);
        Assert.False(Shop.IsOpened);
        Click(Beside);
        // The third click finds no window open and is not reported as a tap.
        Assert.Equal([Beside, Beside], taps);
    }

    [Fact]
    public void The_second_click_of_a_double_click_doesn_t_close_what_the_first_opened()
    {
        Shop.Open();
        Shop.Close();
        Frames(10);
        Click(Beside);
        Shop.Open();
        Frames(1);
        // Comes one frame after the opening and still belongs to the click before it, so it is
        // ignored. Five frames later the same click closes the window.
        Click(Beside);
        Assert.True(Shop.IsOpened);
        Frames(5);
        Click(Beside);
        Assert.False(Shop.IsOpened);
    }

    [Fact]
    public void A_window_that_is_closing_ignores_a_second_close()
    {
        Shop.Open();
        Frames(5);
        Shop.Close();
        Shop.Close();
        Frames(1);
        Assert.True(Shop.SceneObject.IsActive);
        // The second Close must neither run the callbacks again nor cut the animation short.
        // CloseNow does cut it short.
        Assert.Single(Shop.Told, "close");
        Shop.CloseNow();
        Assert.False(Shop.SceneObject.IsActive);
    }

    [Fact]
    public void A_window_called_back_on_its_way_out_turns_round()
    {
        Shop.Open();
        Frames(5);
        Shop.Close();
        Frames(1);
        var size = Shop.Transform.LocalScale.X;
        Assert.True(Shop.Open());
        // The window grows on from the size it had shrunk to and doesn't jump back to 0.6. As Hide
        // never reaches its end, "gone" is not told.
        Assert.Equal(size, Shop.Transform.LocalScale.X, 0.05f);
        Frames(8);
        Assert.Equal((true, 1), (Shop.SceneObject.IsActive, Shop.Transform.LocalScale.X));
        Assert.DoesNotContain("gone", Shop.Told);
    }

    [Fact]
    public void A_window_without_a_closing_animation_closes_at_once()
    {
        Note.Open();
        Note.Close();
        Assert.False(Note.SceneObject.IsActive);
        // Shop now has an Animator whose controller knows no Hide state, a different case from
        // Note, which has no Animator at all.
        Shop.Get<Animator>()!.Controller = new() { States = { ["Show"] = new() } };
        Shop.Open();
        Shop.Close();
        Assert.False(Shop.SceneObject.IsActive);
    }

    [Fact]
    public void A_window_hidden_with_the_canvas_while_it_closes_does_not_come_back()
    {
        Shop.Open();
        Frames(5);
        Shop.Close();
        // Switches the canvas off in the middle of Hide. The window must still end up closed and
        // tell "gone", or it would reappear half closed together with the canvas.
        GUIManager.Canvas!.SceneObject.IsOn = false;
        Frames(1);
        GUIManager.Canvas.SceneObject.IsOn = true;
        Frames(1);
        Assert.Equal((false, false), (Shop.SceneObject.IsActive, Shop.isClosing));
        Assert.Contains("gone", Shop.Told);
    }

    [Fact]
    public void A_window_opens_and_closes_only_when_nothing_is_against_it_or_by_force()
    {
        Shop.Refuses = true;
        Assert.False(Shop.Open());
        Assert.True(Shop.OpenForced());
        Shop.Close();
        Assert.True(Shop.IsOpened);
        Shop.Close(forced: true);
        Assert.False(Shop.IsOpened);

        Shop.Refuses = false;
        WindowBase.CanOpenGlobal += window => window != Shop;
        Assert.Equal((false, true), (Shop.Open(), Bank.Open()));
        // The global handler still refuses Shop, but it is left out of this question, and TryOpen
        // agrees by now.
        Assert.True(Shop.CanBeOpened(checkTryOpen: true, checkCanOpen: false));
    }

    [Fact]
    public void Opening_a_window_closes_the_others_but_those_that_close_only_by_hand()
    {
        Shop.Open();
        Note.Open();
        Assert.True(Shop.IsOpened);
        Bank.Open();
        Assert.Equal([Note, Bank], WindowBase.Opened);
        Shop.Open();
        // The list keeps the order of opening. Shop was closed when Bank opened, so it now stands
        // last, while Note and Bank stay open beside it.
        Assert.Equal([Note, Bank, Shop], WindowBase.Opened);
        Assert.False(Shop.Open());
    }
}
