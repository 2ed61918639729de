/*
 * Takes fields through harvest and sowing by means of the strip that a tap on a field opens, and
 * checks the stock, the fields and the windows. The usual way is a tap on one field and then a
 * sweep across one or more: null stands for the basket, which harvests, and a seed sows. The
 * fields start out ripe, so tests about seeds call ClearDrop first. Adding or spending items
 * directly brings about a full barn or missing seeds.
 */
namespace Tervik.Town.Tests.Fields;

public class FieldTests : SweepRun
{
    readonly List<EntityFarm> fields;

    /// <summary>
    /// The sweeps follow the order of this reversed list, so fields[0] is the one that is reached
    /// first.
    /// </summary>
    public FieldTests() => fields = [.. All("field").AsEnumerable().Reverse().Cast<EntityFarm>()];

    [Fact]
    public void One_sweep_harvests_every_field_and_another_one_sows_them()
    {
        var wheat = Count("wheat");
        Tap(fields[0]);
        Sweep(null, fields);
        Assert.Equal(wheat + 6, Count("wheat"));

        Tap(fields[0]);
        Sweep(The("wheat"), fields);
        // Three fields gave 2 wheat each and sowing took 1 for each, so 6 - 3 = 3 are left above
        // the start.
        Assert.Equal(wheat + 3, Count("wheat"));
        Assert.All(fields, field => Assert.True(field.IsWorking()));

        Play(17);
        Assert.All(fields, field => Assert.True(field.IsReady()));
    }

    [Fact]
    public void The_strip_that_stays_open_for_the_next_field_counts_the_seed_that_was_sown_last()
    {
        // A field that still holds its harvest would offer the basket, so it is emptied to have
        // the strip show seeds.
        fields.ForEach(field => field.jobs.ClearDrop());
        Tap(fields[0]);
        var icon = UIProbe.PixelOf(UIFeedBase.GetItemObject(The("wheat"), false)!);
        Press(icon);
        Move(icon + new Vector2(0, 60));
        Move(Pixel(fields[0]));
        Release();
        Play(0.1);
        Assert.True(fields[0].IsWorking());
        // Count is read after the sowing, so the strip has to show the reduced number and not the
        // one it was opened with.
        Assert.Contains($"{Count("wheat")}", UIFeedBase.GetItemObject(The("wheat"), false)!.GetAllInChildren<Text>().Select(text => text.Value));
    }

    [Fact]
    public void A_tap_on_the_basket_harvests_the_chosen_field_and_one_beside_the_strip_only_closes_that()
    {
        // This is the first field in the order of All, which is the last one in the reversed list.
        var (field, wheat) = (All("field")[0], Count("wheat"));
        Tap(field);
        Click(UIProbe.PixelOf(UIFeedBase.GetItemObject(null, false)!));
        Play(1);
        Assert.Equal(wheat + 2, Count("wheat"));
        // The strip is still open after the harvest. That matters for the next step, where the
        // first click on the ground may only close it and the second has to reach the land.
        Assert.NotNull(UIFeedBase.CurrentFeedWindow);
        // Bare ground of land that is for sale.
        var ground = AreaManager.Instance.AllAreas.Where(area => area.EnabledForOpen).SelectMany(area => area.Nodes).First(node => node.Count == 0 && Playing.Sight.IsFree(PixelOf(node.WorldPosition)));
        Click(PixelOf(ground.WorldPosition));
        Play(1);
        Assert.Empty(WindowBase.Opened);
        Click(PixelOf(ground.WorldPosition));
        Play(1);
        Assert.Contains("Land for sale", TextsInSight());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Recipes_carry_the_sign_of_the_club_for_its_members(bool isMember)
    {
        // A member is made by buying the first bundle that carries the subscription booster; the
        // other case buys nothing and must not find the sign.
        if (isMember)
            VirtualGood.Purchase(BankBundles.list!.Find(good => good.GotBooster(VIP.BoosterType.Subscribtion))!.ShopTag);
        fields[0].jobs.ClearDrop();
        Tap(fields[0]);
        Assert.Equal(isMember, UIProbe.Find("Club") != null);
    }

    [Fact]
    public void One_tap_turns_from_a_field_to_a_visitor_and_one_back()
    {
        Player.Current.level = 3;
        // Leaves time for a visitor to come who waits for a quest; without one Find gives null and
        // the tap has no target.
        Play(40);
        Tap(fields[0]);
        Assert.Equal(fields[0], UIFeedBase.CurrentFeedWindow?.target);
        Tap(EntityCustomer.Customers.Find(customer => customer.IsWaitingForQuest)!);
        Assert.True(GUIManager.GetWindow<UIMobsInterface>()!.IsOpened);
        // Wherever the visitor stands, his window doesn't lie over the middle.
        GameCamera.Instance.ShowInstant(fields[0].ViewObjectWorldPosition, false);
        Play(0.5);
        Tap(fields[0]);
        Assert.Equal(fields[0], UIFeedBase.CurrentFeedWindow?.target);
    }

    [Fact]
    public void Who_has_no_seeds_left_gets_one()
    {
        foreach (var field in fields)
            field.jobs.ClearDrop();
        Spend("wheat");
        Tap(fields[0]);
        Sweep(The("wheat"), fields[0]);
        Assert.True(fields[0].IsWorking());
        // The stock was emptied before, so the seed that was given must have gone into the field:
        // one came, one was sown and 0 remain.
        Assert.Equal(0, Count("wheat"));
    }

    [Fact]
    public void Seeds_that_are_missing_can_be_bought_for_all_fields_at_once()
    {
        foreach (var field in fields)
            field.jobs.ClearDrop();
        Spend("wheat");
        PlayerItems.Current.AddItem(The("wheat").ID, 1, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Tap(fields[0]);
        Sweep(The("wheat"), fields);
        // The single seed goes to the first field of the sweep. The other two stay empty until the
        // purchase, which has to sow them without another sweep.
        Assert.Equal([true, false, false], fields.Select(field => field.IsWorking()));
        Play(0.5);
        Click("Buy");
        Play(0.5);
        Assert.All(fields, field => Assert.True(field.IsWorking()));
    }

    [Fact]
    public void A_drag_that_the_window_s_new_size_ends_counts_for_the_fields_that_it_has_reached()
    {
        foreach (var field in fields)
            field.jobs.ClearDrop();
        Tap(fields[0]);
        Press(UIProbe.PixelOf(UIFeedBase.GetItemObject(The("wheat"), false)!));
        Move(Pixel(fields[0]));
        // The seeds run out in the middle of the drag, so the first field is reached with seeds in
        // stock and the second without.
        Spend("wheat");
        Move(Pixel(fields[1]));
        // No Release follows: the new size alone has to end the drag. The offer to buy must come
        // up all the same, and neither a dragged icon nor the bubble on the second field may be
        // left behind.
        Screen.SetSize(new(600, 900));
        Play(0.5);
        Assert.Contains("Buy", TextsInSight());
        Assert.DoesNotContain(Scenes.FindAll<DragItemPrefab>(), icon => icon.IsDragging);
        Assert.Null(Bubbles.Get(fields[1].BubbleNode, "start"));
    }

    [Fact]
    public void A_harvest_without_room_stays_on_the_field()
    {
        // The corn takes up the room that the harvest would need, so the wheat stays at 12 and no
        // field may lose its crop.
        PlayerItems.Current.AddItem(The("corn").ID, 88, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Tap(fields[0]);
        Sweep(null, fields);
        Assert.Equal(12, Count("wheat"));
        Assert.All(fields, field => Assert.True(field.IsReady()));
    }

    [Fact]
    public void What_was_harvested_is_gone_the_next_time()
    {
        Tap(fields[0]);
        Sweep(null, fields);
        Player.Current.Save(forced: true);
        ComeBack();
        // Idle means more than not ready here: the fields must come back neither ripe again nor at
        // work.
        Assert.All(All("field"), field => Assert.True(((EntityFarm)field).IsIdle()));
    }

    [Theory]
    [InlineData("wheat")]
    [InlineData("corn")]
    [InlineData("carrot")]
    [InlineData("tomato")]
    [InlineData("strawberry")]
    [InlineData("pumpkin")]
    public void Every_crop_flies_from_its_field_with_a_sound_of_its_own(string crop)
    {
        var field = fields[0];
        // Starts at infinity so that the range check below fails too if no animation ever begins
        // for this crop.
        var beginning = float.PositiveInfinity;
        AttractedParticles.OnAnimationBegin += goods =>
        {
            if (goods.Item == The(crop))
                beginning = Vector2.Distance(UIProbe.PixelOf(goods.SceneObject), PixelOf(field.ViewObjectWorldPosition));
        };
        List<string> heard = [];
        // Notes the names of the sounds that exist at the moment the stock has been updated.
        PlayerItems.ItemUpdatedEventEndGlobal += (_, _, _, _, _, _) => heard.AddRange(AudioObject.All.Select(one => one.Sound.Name));
        // Lays the crop's own recipe on the field as a finished harvest, so no crop has to be sown
        // and grown first.
        field.jobs.SetDrop([new(field.EntityData.GetRecipe(The(crop))!)]);
        Tap(field);
        Sweep(null, field);
        // No farther from the soil than ears are high.
        Assert.InRange(beginning, 0, 60);
        Assert.Contains(crop, heard);
    }
}
