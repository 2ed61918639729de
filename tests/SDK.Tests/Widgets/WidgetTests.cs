/*
 * Covers small widgets that have no test class of their own: an icon, a tab, a held button and the
 * tiled layout parts. The first two are built from templates, because their fields refer to other
 * components by path; the button and the rows are put on the canvas directly. Layout rows need a
 * frame before their children have sizes.
 */
namespace Tervik.SDK.Tests.Widgets;

public class WidgetTests : CanvasRun
{
    [Fact]
    public void An_icon_without_its_thing_is_a_grey_question()
    {
        TestContent.Open(
            ("gray", """{"type": "Material", "tone": "gray"}"""),
            ("looks", """{"type": "Template", "components": [{"type": "Materials", "list": [null, "gray"]}]}"""),
            ("icon", """
                {
                    "type": "Template", "rect": {}, "components": [{"type": "IconPrefab", "image": ".", "text": "Text"}, {"type": "Image"}],
                    "children": [{"name": "Text", "rect": {}, "components": [{"type": "Text"}]}]
                }
                """));
        // The Materials list must be in the scene, as the icon takes its grey from there.
        Assets.Get<Template>("looks").Copy();
        var icon = Assets.Get<Template>("icon").Copy<IconPrefab>(Canvas.Transform);
        icon.Init(null, false, true);
        // Without a thing and without a text of its own, the icon falls back to the question mark.
        Assert.Equal(("?", Assets.Get<Material>("gray")), (icon.Text!.Value, icon.Image.Material));
        icon.Init(null, "", false);
        icon.Active = true;
        // An empty text switches the label off, and the earlier grey must not stick to the
        // picture.
        Assert.Equal((false, Material.Default), (icon.Text.IsActive, icon.Image.Material));
        icon.Init(null, "5", true);
        // The same label has to come back with its standard colour after it was switched off.
        Assert.Equal((true, GUIItem.StandartColor), (icon.Text.IsActive, icon.Text.Color));
    }

    [Fact]
    public void A_tab_tells_which_one_was_chosen_and_what_is_new_there()
    {
        // The count lies inside "Badge", and it is this parent that appears and disappears, not
        // just the number.
        TestContent.Open(("tab", """
            {
                "type": "Template", "rect": {}, "components": [
                    {"type": "TabItem", "icon": ".", "tabImage": ".", "countOfNew": "Badge/Count", "myButton": ".", "animsNew": "."},
                    {"type": "Image"}, {"type": "Button"}, {"type": "Animator"}],
                "children": [{"name": "Badge", "rect": {}, "children": [{"name": "Count", "rect": {}, "components": [{"type": "Text"}]}]}]
            }
            """));
        var tab = Assets.Get<Template>("tab").Copy<TabItem>(Canvas.Transform);
        var (chosen, badge) = (0, tab.SceneObject.Find("Badge")!);
        tab.Init(null, 3, true, 7, number => chosen = number, "Farm");
        Assert.Equal((true, "3", true), (badge.IsOn, badge.Find("Count")!.Get<Text>()!.Value, IsSelected()));
        tab.Get<Button>()!.Click();
        // A click hands back the number given to Init, so one handler can serve several tabs.
        Assert.Equal(7, chosen);

        tab.Reset(false, -1);
        // A count of -1 leaves the badge as it was; 0, further down, hides it.
        Assert.Equal((true, false), (badge.IsOn, IsSelected()));
        tab.Reset(true, 0);
        Assert.False(badge.IsOn);
        tab.SceneObject.IsOn = false;
        tab.SceneObject.IsOn = true;
        // After being switched off and on the animator reads unselected, although the last Reset
        // was given true.
        Assert.False(IsSelected());

        bool IsSelected() => tab.Get<Animator>()!.GetBool("IsSelected");
    }

    [Fact]
    public void A_held_button_tells_when_it_is_pressed_and_let_go()
    {
        var button = Put<Image>("button", new(0, 0, 100, 100)).SceneObject.Add<HoldableButton>();
        var heard = "";
        button.onPress.Raised += () => heard += "down ";
        button.onRelease.Raised += () => heard += "up ";
        button.Clicked.Raised += () => heard += "click";
        Click("button");
        // The release is told before the click, so a listener of the click can count on the button
        // being up.
        Assert.Equal("down up click", heard);
    }

    [Theory]
    [InlineData(200, 180)]
    [InlineData(0, 180)]
    [InlineData(211, 210)]
    public void A_tiled_part_is_as_wide_as_whole_tiles(float width, float expected)
    {
        TestContent.Open(("frame", """
            {"type": "Template", "rect": {"size": [200, 50]}, "children": [
                {"name": "Part", "components": [{"type": "TiledLayoutElement", "parent": "..", "flexibleWidth": 1}]}]}
            """));
        var frame = Assets.Get<Template>("frame").Copy(Canvas.Transform).Rect!;
        var part = frame.SceneObject.GetInChildren<TiledLayoutElement>()!;
        // Read once before the resize, so that a width kept from this first reading would be
        // noticed below.
        Assert.Equal(180, part.MinWidth);
        frame.Size = new(width, 50);
        // Tiles here are 30 wide: 200 holds six, 180, and 211 holds seven, 210. A parent without
        // width leaves the 180 as it is.
        Assert.Equal(expected, part.MinWidth);
    }

    [Theory]
    [InlineData(TiledLayoutGroup.PreferedRounding.Floor, 90)]
    [InlineData(TiledLayoutGroup.PreferedRounding.Ceil, 135)]
    public void The_stretching_child_of_a_tiled_row_spans_whole_tiles(TiledLayoutGroup.PreferedRounding rounding, float expected)
    {
        var row = Put<TiledLayoutGroup>("row", new(0, 0, 150, 40));
        row.Rounding = rounding;
        // A least width of 0 lets this child give way when the middle one is rounded up.
        var end = Put<LayoutElement>("end", new(0, 0, 10, 40), row.Transform);
        (end.MinWidth, end.PreferredWidth) = (0, 50);
        var middle = Put<LayoutElement>("middle", new(0, 0, 10, 40), row.Transform);
        middle.FlexibleWidth = 1;
        Frames(1);
        // The middle child has 150 - 50 = 100 to fill, a little over two tiles of 45. Floor gives
        // 2 × 45 = 90 and Ceil 3 × 45 = 135, and the end child takes what is left, 60 or 15.
        Assert.Equal(expected, middle.SceneObject.Rect!.Size.X);
        Assert.Equal(150 - expected, end.SceneObject.Rect!.Size.X, 0.001f);
    }

    [Fact]
    public void An_empty_tiled_row_of_flexible_parts_stays_sound()
    {
        var row = Put<TiledLayoutGroup>("row", new(0, 0, 150, 40));
        var part = Put<LayoutElement>("part", new(0, 0, 10, 40), row.Transform);
        part.FlexibleWidth = 1;
        Frames(1);
        // No child asks for a preferred width, so the whole 150 is shared out: three tiles of 45
        // fit, 135.
        Assert.Equal(135, part.SceneObject.Rect!.Size.X);
    }
}
