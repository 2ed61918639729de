/*
 * Checks GUIList, which keeps its rows and uses them again, and the sound, animation delay and
 * colours of GUIItem. The constructor builds a row template and a list on the canvas, and collects
 * the sounds that are requested. Tests mostly go through Fill, which clears the list and then asks
 * for rows by index and initialises them.
 */
namespace Tervik.SDK.Tests.Lists;

public class GUIListTests : CanvasRun
{
    readonly GUIList list;
    readonly List<string> sounds = [];

    public GUIListTests()
    {
        var row = SceneObject.NewTemplate("row", isRect: true);
        row.Add<GUIItem>().SoundOnAppear = "pop";
        row.Add<Animator>();
        row.Add<GUIItemAnimDelay>();
        list = Put<GUIList>("list", new(0, 0, 200, 400));
        list.prefab = row.Transform;
        AudioController.OnAudioRequested2D += (id, _) => sounds.Add(id);
    }

    [Fact]
    public void A_list_filled_with_fewer_rows_hides_the_rest_and_uses_them_again()
    {
        Fill(3);
        var rows = list.ToList();
        Fill(1);
        Assert.Equal([rows[0]], list);
        // The three old rows must come back in their old order before a fourth is made.
        Fill(4);
        Assert.Equal(rows, list.Take(3));
        Assert.Equal((4, 4), (list.Count, list.Count()));
        list.Clear();
        Assert.Empty(list);
    }

    [Fact]
    public void Rows_are_found_by_number_or_the_first_free_one()
    {
        Fill(2);
        Assert.Null(list.GetItem(5, false));
        // Asking for index 5 makes one row with that index and does not fill the gap, so two rows
        // become three.
        Assert.Equal((5, 3), (list.getElement(5).index, list.Count));
        list[1]!.SceneObject.IsOn = false;
        // The first call finds the row that was switched off and takes it into use, so the same
        // call finds nothing the second time.
        Assert.Same(list[1], list.GetItem(null, false));
        Assert.Null(list.GetItem(null, false));
        Assert.NotNull(list.GetItem(null, true));
        Assert.Equal(4, list.Count);
        list.Clear(2, false);
        Assert.Equal(2, list.Count());
    }

    [Fact]
    public void A_row_is_heard_when_it_appears_and_not_when_it_is_filled_again()
    {
        Fill(1);
        // Initialising a row that is already shown makes no sound; it has to be cleared away and
        // shown again.
        list[0]!.Init();
        Assert.Equal(["pop"], sounds);
        list.Clear();
        Fill(1);
        Assert.Equal(["pop", "pop"], sounds);
    }

    [Fact]
    public void Rows_appear_one_after_the_other()
    {
        Fill(3);
        var moving = new List<int>();
        for (var i = 0; i < 30; i++)
        {
            Frames(1, 0.01f);
            moving.Add(list.Count(row => row.Get<Animator>()!.Speed == 1));
        }
        // A row's animator runs once its speed is 1. With frames of 0.01 seconds, the second row
        // starts after about 0.12 seconds and the third about 0.09 later, so the steps get shorter
        // down the list.
        Assert.Equal([1, 2, 3], moving.Distinct());
        Assert.InRange(moving.IndexOf(2), 11, 13);
        Assert.InRange(moving.IndexOf(3), 20, 22);
        Assert.True(GUIItemAnimDelay.GetDelayForIndex(100) < 0);
    }

    [Fact]
    public void The_outline_of_a_text_goes_with_its_colour()
    {
        var text = Put<Text>("text", default);
        var outline = text.SceneObject.Add<Outline>();
        GUIItem.ExtendedChangeColor(GUIItem.BadColor, text);
        Assert.Equal((GUIItem.BadColor, GUIItem.BadOutlineColor), (text.Color, outline.Color));
        // The outline turned to the bad colour before, so this also checks that another colour
        // sets it back to the standard one.
        GUIItem.ExtendedChangeColor(GUIItem.WarningColor, text);
        Assert.Equal((GUIItem.WarningColor, GUIItem.StandartOutlineColor), (text.Color, outline.Color));
    }

    void Fill(int count)
    {
        list.Clear();
        for (var i = 0; i < count; i++)
            list.getElement(i).Init();
    }
}
