/*
 * Checks that a visit to another town costs the player nothing and mixes nothing of the two towns.
 * BusyTown makes one save in which much is about to end; it serves both as the player's own game
 * and, through the base constructor, as the town of the twin. The main test does a deed, stays at
 * home for a day and harvests, then repeats that from a fresh start with a visit in place of the
 * stay, leaving at different moments. The two harvests must be equal.
 */
using System.Text;
using Tervik.Town.Tests.Playing;

namespace Tervik.Town.Tests.Friends;

/// <summary>Two towns in which much is going on: that of the player, and that of his twin.</summary>
public class TwoTownsTests() : TownRun(TwinTown())
{
    /// <summary>
    /// Day is in seconds; the other two are the indexes of the lands that BusyTown puts to work.
    /// </summary>
    const int Day = 86400, Cleared = 10, BeingCleared = 11;

    /// <summary>
    /// These are looked up at each use, because BeginDay and every journey home put new objects in
    /// place of the old ones.
    /// </summary>
    static EntityData Dinosaur => EntityDatabase.Instance["dino-monument"]!;
    static EntityDailyDefault Chest => PlayerEntities.Current.GetEntity<EntityDailyDefault>()!;

    /// <summary>
    /// The numbers are seconds of play between the deed and the departure, so that the player
    /// leaves before, during or after what the deed set going.
    /// </summary>
    [Theory]
    [InlineData(nameof(ComeHome), 0.0, 2.0)]
    [InlineData(nameof(PutTogether), 0.5, 1.5)]
    [InlineData(nameof(TapAround), 0.0, 0.5, 1.5)]
    public void Whenever_the_player_leaves_he_has_what_he_would_have_had_by_staying_at_home(string deed, params double[] moments)
    {
        Do();
        WindowBase.CanOpenGlobal += LeaveGifts;
        CloseWhatComes();
        Sleep();
        WindowBase.CanOpenGlobal -= LeaveGifts;
        var atHome = Harvest();
        foreach (var moment in moments)
        {
            Do();
            Play(moment);
            Visit();
            var had = Harvest();
            // Compared as sets of name and amount, so order does not matter, and the message names
            // what differs on either side.
            Assert.True(had.ToHashSet().SetEquals(atHome), $"After {moment} s: {string.Join(", ", had.Except(atHome))} instead of {string.Join(", ", atHome.Except(had))}");
        }

        void Do()
        {
            BeginDay();
            // The name from the test data picks the method, so a new deed must be added to this
            // array too. An unknown name finds nothing and throws.
            Array.Find<Action>([ComeHome, PutTogether, TapAround], one => one.Method.Name == deed)!();
        }
    }

    [Fact]
    public void A_chest_that_was_left_behind_stays_shut_until_the_saved_one_has_taken_its_place()
    {
        BeginDay();
        var left = Chest.GetData<ComponentMapObjectData>()!;
        Travel(() => Players.LoadFriend("twin", "Twin"));
        // Not wrapped in Travel, so no frame passes: the player is home, but the chest he left is
        // still the one to be tapped.
        Players.ReturnHome(check: true);
        Assert.True(Player.Active.IsCurrent());
        left.OnObjectSelect();
        Assert.False(GUIManager.IsWindowOpened<UIDailyBonus>());
    }

    /// <summary>Work is going on and waits, and so does land; and a new day has brought a gift.</summary>
    static Dictionary<string, string> BusyTown()
    {
        var town = ChangedSave.Grown;
        var now = Clocks.ToTime(ChangedSave.TimeOf(town));
        var land = JsonNode.Parse(town["zn"])!;
        // One land is done 3 seconds after the time of the save and the other after 43200, so the
        // day that Sleep adds is enough for both.
        foreach (var (index, end) in new[] { (Cleared, now + 3), (BeingCleared, now + Day / 2) })
            land["o"]!.AsArray().Add(new JsonObject { ["i"] = index, ["t"] = end, ["tc"] = Day, ["r"] = index - 1 });
        town["zn"] = land.ToJsonString();
        town["last"] = $"{long.Parse(town["last"]) - TimeSpan.TicksPerDay}";
        return town;
    }

    /// <summary>
    /// Static, because it is an argument of the base constructor and runs before there is an
    /// instance.
    /// </summary>
    static (string, byte[]) TwinTown() => ("twin.json", Encoding.UTF8.GetBytes(new JsonObject
    {
        ["type"] = "ShippedTown",
        ["owner"] = "twin",
        ["profile"] = new JsonObject(BusyTown().Select(section => KeyValuePair.Create(section.Key, (JsonNode?)section.Value))),
    }.ToJsonString()));

    void BeginDay()
    {
        StartAnew();
        ChangedSave.PutOn(this, BusyTown());
        Begin();
        WindowBase.CanOpenGlobal += window => window is not UILevelUpInterface;
        Enter(withLessons: true);
        // Waits until some citizen has a target but no view, which means he is inside a house, so
        // that the player can leave in that state. It gives up after 300 seconds.
        for (var second = 0; !EntityCitizen.Citizens.Exists(citizen => citizen is { Target: not null, ViewObject: null }); second++)
        {
            Assert.True(second < 300, "Nobody goes into a house.");
            EntityCitizen.Citizens.ForEach(citizen => citizen.TryRejectQuest());
            Play(1);
        }
        // Gifts are held back until here, so the chest is still full when the deed begins.
        WindowBase.CanOpenGlobal -= LeaveGifts;
        Assert.False(Chest.IsCollected);
        Assert.Contains(PlayerEntities.Current.GetEntities<EntityRuins>(), ruins => ruins.IsResearch);
    }

    void ComeHome()
    {
        Travel(() => Players.LoadFriend("twin", "Twin"));
        Travel(() => Players.ReturnHome(check: true));
    }

    /// <summary>A moment later the monument is shown, and after that the shop.</summary>
    void PutTogether()
    {
        foreach (var piece in ((EntityCollectionDecor)Dinosaur.SerializedBahaviour).Elements)
            PlayerItems.Current.AddItem(piece.ID, 1, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        var collections = GUIManager.GetWindow<UICollections>()!;
        collections.Open(EntityLaboratory.Current!);
        collections.Refresh(Dinosaur);
        Play(1);
        Click("Put together");
    }

    /// <summary>Begins all that ends only a little later.</summary>
    void TapAround()
    {
        var town = PlayerEntities.Current;
        var monument = EntityBase.Create(Dinosaur, AreaManager.GetVisiblePoint())!;
        var building = EntityDatabase.Instance.First(thing => thing.GetData<ComponentShopData>()?.GetPack(Player.Current) is { time: > 0 });
        var tent = EntityBuilder.CreateStatic(building, AreaManager.GetVisiblePoint(), true)!;
        Play(1);
        Assert.True(town.GetEntities<EntityProducer>().Count(producer => producer.TryCollect(null)) > 0);
        // Assert.Contains stops at the first match, so one piece of debris is collected and the
        // rest stays. The Count above, in contrast, tries every producer.
        Assert.Contains(town.GetEntities<EntityCollectable>(), debris => debris.Collect(forced: true) == CollectResult.Success);
        Assert.Contains(ClickerObject.Existing.ToList(), find => find.Collect());
        AreaManager.SelectArea(AreaManager.GetArea(Cleared)!);
        Tap(tent);
        Tap(monument);
        QuestsInterface.Show(Scenes.FindAll<UiActiveQuestButton>().First(button => button.IsActive).QuestActionsOrder, true);
    }

    /// <summary>Taps all that the twin has and stays over night, without his gift.</summary>
    void Visit()
    {
        var intruders = new SortedSet<string>();
        // Listening begins before the journey, so what shows up on the way is caught. It ends
        // before the way home, where the player's own things rightly appear again.
        GUIManager.OnWindowOpened += NoteWindow;
        EntityBase.OnEntityVisibility += NoteThing;
        Travel(() => Players.LoadFriend("twin", "Twin"));
        // Windows that opened at home were ignored then, so those still open on arrival are noted
        // now.
        WindowBase.Opened.ForEach(NoteWindow);
        CloseWhatComes();
        TapAll();
        Sleep();
        TapAll();
        GUIManager.OnWindowOpened -= NoteWindow;
        EntityBase.OnEntityVisibility -= NoteThing;
        Assert.True(intruders.Count == 0, $"In the town of the twin: {string.Join(", ", intruders)}");
        Travel(() => Players.ReturnHome(check: true));

        void NoteWindow(WindowBase window)
        {
            if (!Player.Active.IsCurrent() && window is not (UILikeInterface or ItemDropInterface))
                intruders.Add(window.GetType().Name);
        }

        void NoteThing(EntityView view, bool isShown)
        {
            if (isShown && view.Entity!.Player != Player.Active)
                intruders.Add(view.Entity.name);
        }
    }

    static void TapAll()
    {
        var bubbles = Scenes.FindAll<Bubble>().Where(bubble => bubble.IsActive && bubble is not BubbleBounded).ToList();
        // Makes sure the twin really has work under way there; otherwise the taps would prove
        // little.
        Assert.Contains(bubbles, bubble => bubble.Transform.IsUnder(AreaManager.GetArea(BeingCleared)!.Transform));
        bubbles.ForEach(bubble => bubble.OnTap());
        PlayerEntities.Active.GetEntities<EntityBase>().ForEach(Tap);
    }

    static void Tap(EntityBase thing) => thing.GetViewComponent<MapObject>()?.OnTap();

    /// <summary>
    /// Plays single frames, so the caller goes on right after the arrival and the moments of the
    /// test stay exact.
    /// </summary>
    void Travel(Action leave)
    {
        leave();
        while (PlayerEntities.IsArriving)
            Play(1 / 60.0);
    }

    /// <summary>
    /// Closing a window can let the next one come, hence six rounds of a second each. The stay at
    /// home and the visit both call this, which keeps their time alike.
    /// </summary>
    void CloseWhatComes()
    {
        for (var second = 0; second < 6; second++)
        {
            Play(1);
            GUIManager.CloseAllWindows(forced: true);
        }
        Play(1);
    }

    /// <summary>
    /// The clock jumps a day at once, and the 20 seconds of play let the town catch up before it is
    /// saved.
    /// </summary>
    void Sleep()
    {
        Clock.Advance(Day);
        Play(20);
        Player.Current.Save(forced: true);
    }

    /// <summary>Takes what waits at home, and tells all that the player has then.</summary>
    Dictionary<string, double> Harvest()
    {
        Play(1);
        GUIManager.CloseAllWindows(forced: true);
        AreaManager.Instance.AreasInProgress.ForEach(AreaManager.SelectArea);
        PlayerEntities.Current.GetEntities<EntityBuilder>().ForEach(Tap);
        Tap(Chest);
        Play(3);
        GUIManager.CloseAllWindows(forced: true);
        Assert.True(Chest.IsCollected);
        var owned = ChangedSave.Owned();
        foreach (var (place, achievement) in AchievementManager.Instance!.Achivements.Index())
            owned[$"achievement {place}"] = achievement.progress;
        Player.Current.Save(forced: true);
        // The state of the quests is text, so it goes into the key with a fixed value; any
        // difference then shows as a missing entry. The save just before brings Player.param up to
        // date.
        owned[$"quests {Player.param[QuestManager.NameShort]}"] = 1;
        return owned;
    }
}
