/*
 * Plays the town's lessons as a player would and checks what is said, what is pointed at and what
 * is remembered when the game is closed. A test starts with Enter, EnterAsExpert or
 * EnterKnowingAllBut, alternates input with Play so that the town can react, and then looks at
 * texts, pointers and windows. The first theory leaves the playing to Pupil. Since the game's
 * state lives in shared singletons such as Player.Current, a step builds on those before it.
 */
namespace Tervik.Town.Tests.Lessons;

public class LessonTests : TownRun
{
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void Everybody_gets_through_all_lessons_however_often_the_game_is_closed(bool follows, bool closes)
    {
        using var pupil = new Pupil(seed: 1, follows, closes);
        // Learn returns once ten different lessons have ended and throws after more than 2500
        // deeds, so a lesson that locks the pupil in fails here instead of running on.
        pupil.Learn(10);
        Assert.Empty(pupil.TakeErrors());
        TestContext.Current.TestOutputHelper!.WriteLine($"closed at {pupil.Closed} stages\n{pupil.Diary}");
    }

    [Fact]
    public void The_first_sweep_is_explained_and_takes_every_ripe_field()
    {
        Enter(withLessons: true);
        Play(1);
        Click("Next");
        Play(2);
        // The pixels are worked out before the first click, and the sweep below reuses them, so
        // the camera must not move in between.
        var fields = PlayerEntities.Current.GetEntities<EntityFarm>().ConvertAll(field => PixelOf(field.ViewObjectWorldPosition));
        Click(fields[0]);
        Play(1);
        Assert.Contains("lesson_harvest_sweep".Localize(), TextsInSight());
        // The button stays down from here until Release, which makes the moves over the fields one
        // single drag.
        Press(UIProbe.PixelOf(UIFeedBase.CurrentFeedWindow!.GetInChildren<DragItemPrefab>()!.SceneObject));
        foreach (var field in fields)
        {
            Move(field);
            Play(0.5);
        }
        Release();
        Assert.All(PlayerEntities.Current.GetEntities<EntityFarm>(), field => Assert.False(field.GetData<ComponentJobQueueData>()!.GotDrop()));
    }

    [Fact]
    public void Whoever_is_interrupted_is_told_again_what_to_do()
    {
        Enter(withLessons: true);
        Play(1);
        Click("Next");
        Play(1);
        // The level-up window stands for an interruption: the text has to go while it is open and
        // return when it is closed. Tapping the ground, in contrast, dismisses the text.
        UILevelUpInterface.Show(2);
        Play(1);
        Assert.DoesNotContain("lesson_harvest_tap".Localize(), TextsInSight());
        WindowBase.Close<UILevelUpInterface>();
        Play(1);
        Assert.Contains("lesson_harvest_tap".Localize(), TextsInSight());
        TapGround();
        Play(1);
        Assert.DoesNotContain("lesson_harvest_tap".Localize(), TextsInSight());
    }

    [Fact]
    public void Sweeping_is_shown_while_the_wheat_grows_to_whoever_asks_for_it()
    {
        Enter(withLessons: true);
        Play(1);
        Click("Next");
        foreach (var field in PlayerEntities.Current.GetEntities<EntityFarm>().ConvertAll(field => field.GetData<ComponentJobQueueData>()!))
        {
            // The ripe crop has to be claimed before wheat is sown, as the field's queue is to
            // hold a growing job and no drop when the lesson speaks.
            field.ClaimDropAll(onlyAll: true, null, DisplayType.Hidden, ProcessMethod.NoCheck);
            Play(1);
            field.AddJob(ItemDatabase.Instance["wheat"]!);
        }
        // The harvest may have been what somebody asked for.
        Play(4);
        GUIManager.CloseAllWindows(forced: true);
        Play(4);
        Assert.Contains("lesson_sow_done".Localize(), TextsInSight());
        // Whoever has something else to do is left alone meanwhile.
        ShopWindow.Show();
        Play(3);
        Assert.False(GUIManager.IsWindowOpened<UITraningAnimation>());
        GUIManager.CloseAllWindows(forced: true);
        Play(2);
        Click("Next");
        Play(1);
        Assert.True(GUIManager.IsWindowOpened<UITraningAnimation>());
    }

    [Fact]
    public void Nobody_is_shown_how_to_harvest_with_an_axe()
    {
        Enter(withLessons: true);
        Play(1);
        Click("Next");
        Play(0.5);
        Thing("oak").OnTap();
        Play(1.5);
        Assert.NotNull(UIFeedBase.CurrentFeedWindow);
        // Single also fails if the tap on the oak brought up a second pointer; the one that
        // remains must still mean the field.
        Assert.Equal("field", Scenes.FindAll<FloatingElement>().Single().Target!.Name);
    }

    [Fact]
    public void Whoever_knows_the_town_is_taught_nothing()
    {
        EnterAsExpert();
        Play(20);
        Assert.False(UITutorialInterface.IsOpen());
        Assert.Empty(Scenes.FindAll<FloatingElement>());
    }

    [Fact]
    public void Closing_the_game_in_the_scene_of_the_first_new_land_locks_nobody_in()
    {
        EnterAsExpert();
        Play(5);
        PlayerItems.Current.AddItem(Item.CoinID, 500, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        AreaManager.GetArea(7)!.TryUnlock();
        Play(4);
        // The game has to be closed while the scene runs, otherwise the rest of the test would
        // pass without trying anything.
        Assert.True(IsPlaying());
        ComeBack(withLessons: true);
        Play(25);
        Assert.False(IsPlaying());
        // A tap that opens a window shows that input works again after the return.
        Thing("oak").OnTap();
        Play(1);
        Assert.NotNull(UIFeedBase.CurrentFeedWindow);

        static bool IsPlaying() => Scenes.FindAll<Director>().Exists(scene => scene.IsPlaying);
    }

    [Theory]
    [InlineData(10, "harbour", "lesson_quay")]
    [InlineData(11, "mine", "lesson_mine")]
    [InlineData(13, "railway", "lesson_freight")]
    [InlineData(15, "parcel-office", "lesson_parcels")]
    public void What_opens_with_a_level_is_told_and_shown_once(int level, string place, string line)
    {
        // One level below, the place isn't open yet. The four rounds click away whatever earlier
        // lessons still have to say, and the line must not be among it.
        EnterAsExpert(level - 1);
        for (var i = 0; i < 4; i++)
        {
            // What opened before.
            Play(5);
            Assert.DoesNotContain(line.Localize(), TextsInSight());
            if (UITutorialInterface.IsOpen())
                Click("Next");
        }
        TapGround();
        // Whoever closes the game in the middle hears it again.
        EnterAsExpert(level);
        // The line is heard but not confirmed with Next, so entering anew has to bring it again.
        Hear();
        EnterAsExpert(level);
        Hear();
        Click("Next");
        Play(5);
        var arrow = Scenes.FindAll<FloatingElement>().Single(pointer => pointer.IsActive);
        Assert.Equal(Thing(place).Transform, arrow.Target);
        // An arrow may have the right target and still be drawn outside the window, where nobody
        // would see it.
        Assert.True(new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(UIProbe.PixelOf(arrow.SceneObject)));
        TapGround();
        Play(1);
        Assert.Empty(Scenes.FindAll<FloatingElement>());
        // By now the line was confirmed and the arrow dismissed, so twenty seconds at the same
        // level must stay silent.
        EnterAsExpert(level);
        Play(20);
        Assert.False(UITutorialInterface.IsOpen());

        void Hear()
        {
            // Waits up to 60 seconds, one at a time, and stops at the first text. If none comes,
            // the check below fails.
            for (var i = 0; i < 60 && !UITutorialInterface.IsOpen(); i++)
                Play(1);
            Assert.Contains(line.Localize(), TextsInSight());
        }
    }

    [Fact]
    public void Who_has_grown_without_the_train_isn_t_told_of_it_while_he_looks_at_the_parcel_office()
    {
        // Entering at 15 jumps over 13, the level at which the freight line is due. Looking once a
        // second also catches a text that Next would clear away.
        EnterAsExpert(15);
        for (var i = 0; i < 30; i++)
        {
            Play(1);
            Assert.DoesNotContain("lesson_freight".Localize(), TextsInSight());
            if (UITutorialInterface.IsOpen())
                Click("Next");
        }
    }

    [Fact]
    public void The_wagon_brings_presents_when_it_comes_for_the_first_time()
    {
        EnterAsExpert(2);
        // The level rises in the running game, not through a save, as the presents have to arrive
        // at that very moment.
        Player.Current.level = 3;
        Play(0.2);
        Assert.True(Board().GotRewards);
        // Whoever closes the game now gets them once.
        EnterAsExpert(3);
        Play(15);
        // The whole list is compared, so presents that were lost, or given again after the return,
        // would show up as a difference.
        Assert.Equal(["coin 40", "gem 1"], Board().Rewards.Select(gift => $"{gift.Name} {gift.Count}"));

        static EntityBoard Board() => PlayerEntities.Current.GetEntities<EntityBoard>()[0];
    }

    [Fact]
    public void Nobody_talks_of_the_fields_over_the_window_of_a_quest()
    {
        Enter(withLessons: true);
        Play(2);
        Assert.Contains("lesson_hello".Localize(), TextsInSight());
        LookAtQuest();
        // The greeting was interrupted, yet the lesson has moved on to the fields instead of
        // greeting again.
        Assert.Contains("lesson_harvest_tap".Localize(), TextsInSight());
    }

    [Fact]
    public void Whoever_looks_at_a_quest_first_hears_of_the_wagon_again()
    {
        EnterKnowingAllBut("order", "wagon");
        Player.Current.level = 3;
        Play(10);
        Assert.Contains("lesson_wagon".Localize(), TextsInSight());
        LookAtQuest();
        // Unlike the greeting, this line has to be repeated after the interruption.
        Assert.Contains("lesson_wagon".Localize(), TextsInSight());
    }

    [Fact]
    public void New_land_is_pointed_at_until_somebody_buys_it()
    {
        EnterKnowingAllBut("land");
        Play(8);
        Assert.Contains("lesson_land_tap".Localize(), TextsInSight());
        TapGround();
        Play(1);
        Assert.False(UITutorialInterface.IsOpen());
        // Tapping the ground closes the text but not the lesson: the arrow stays until the land is
        // bought.
        Assert.Single(Scenes.FindAll<FloatingElement>(), pointer => pointer.IsActive);
        AreaManager.GetArea(7)!.TryUnlock();
        Play(5);
        Assert.DoesNotContain(Scenes.FindAll<FloatingElement>(), pointer => pointer.IsActive);
    }

    [Fact]
    public void A_lesson_that_new_land_interrupts_goes_on_after_its_scene()
    {
        EnterKnowingAllBut("move", "new-land");
        EntityBuilder.CreateStatic(EntityDatabase.Instance["bakery"]!, new(9, 0, 8), doSnap: false)!.Build();
        Play(10);
        Assert.Contains("lesson_move".Localize(), TextsInSight());
        Open(7);
        // Open has already played four seconds, so the scene must last longer than that for this
        // to hold. The interrupted lesson keeps quiet meanwhile.
        Assert.True(Scenes.FindAll<Director>().Exists(scene => scene.IsPlaying));
        Assert.DoesNotContain("lesson_move".Localize(), TextsInSight());
        Play(8);
        Assert.Contains("lesson_land_done".Localize(), TextsInSight());
        TapGround();
        Play(2);
        Assert.Contains("lesson_move".Localize(), TextsInSight());
    }

    [Fact]
    public void Raking_is_shown_until_a_heap_is_gone()
    {
        EnterAsExpert();
        Play(5);
        // Runs twice, with 2 and with 6, since 6 + 4 is past the limit. After two pieces the
        // lesson has to appear again at the next opening; after six it counts as learned, which
        // the last OpenHeap checks.
        for (var heaps = 2; heaps <= 6; heaps += 4)
        {
            OpenHeap();
            Assert.IsType<TutorialHand>(Scenes.FindAll<FloatingElement>().Single(pointer => pointer.IsActive));
            Assert.Contains("lesson_rake".Localize(), TextsInSight());
            Rub(heaps);
            Assert.DoesNotContain("lesson_rake".Localize(), TextsInSight());
            Assert.Empty(Scenes.FindAll<FloatingElement>());
        }
        OpenHeap();
        Assert.Empty(Scenes.FindAll<FloatingElement>());

        void OpenHeap()
        {
            var heap = Thing("leaf-pile");
            GameCamera.Instance.ShowInstant(heap.Transform.Position, false);
            // Somebody may just stand there.
            heap.OnTap();
            Play(1);
        }

        void Rub(int heaps)
        {
            // The pieces are looked up anew for each rub, because those raked away before are not
            // to be used again.
            var pieces = Thing("leaf-pile").SceneObject.GetAllInChildren<ClearableObjectItem>();
            Press(UIProbe.PixelOf(UIFeedBase.GetItemObject(null, false)!));
            foreach (var piece in pieces.Take(heaps))
            {
                Move(PixelOf(piece.Transform.Position + new Vector3(0, 0.15f, 0)));
                // The rake rests on a piece for 1.1 seconds before it moves on; a shorter stay may
                // leave the piece uncleared.
                Play(1.1);
            }
            Release();
            GUIManager.CloseAllWindows(forced: true);
            Play(1);
        }
    }

    [Fact]
    public void Basil_waters_only_the_first_new_land()
    {
        EnterAsExpert();
        Play(5);
        Open(7);
        // During the scene a second figure of that name does the watering beside the usual one; it
        // has to be gone once the scene is over.
        Assert.Equal(2, Basils());
        Play(20);
        Assert.Equal(1, Basils());
        // Saves what has been played so far, so that the town after the return knows that its
        // first land is already open.
        Player.Current.Save(forced: true);
        ComeBack(withLessons: true);
        Open(6);
        Assert.Equal(1, Basils());

        static int Basils() => Scenes.FindAll<ModelRenderer>().Count(figure => figure.SceneObject.Name == "Basil");
    }

    [Theory]
    [InlineData(2)]
    [InlineData(6)]
    public void Basil_plants_no_flowers_on_the_road(int land)
    {
        EnterAsExpert();
        Play(5);
        Open(land);
        // Single relies on just one piece of land having been opened. A flower on a node with any
        // tag but Normal fails, and so does one outside the map.
        Assert.All(Scenes.FindAll<DynamicTarget>().Single(target => target.Name == "fresh land").SceneObject.Find("Flowers")!.Transform.Children, flower =>
            Assert.Equal(Node.Tag.Normal, Map.Instance[flower.Position]!.Tags));
    }

    /// <summary>Nobody talks over its window meanwhile.</summary>
    void LookAtQuest()
    {
        Click(UIProbe.PixelOf(Scenes.FindAll<UiActiveQuestButton>()[0].SceneObject));
        Play(1);
        Assert.True(GUIManager.GetWindow<QuestsInterface>()!.IsOpened);
        Assert.False(UITutorialInterface.IsOpen());
        Press(Key.Escape);
        Play(1);
    }

    /// <summary>
    /// The place is given in pixels, so the camera must show bare ground there.
    /// </summary>
    static void TapGround() => Click(new Vector2(640, 700));

    /// <summary>
    /// Hands over the exact price and unlocks the land. Where that only starts the clearing, the
    /// finish time is set to now and a second TryUnlock completes it. The four seconds let the
    /// scene of the new land begin, which callers rely on.
    /// </summary>
    void Open(int land)
    {
        var area = AreaManager.GetArea(land)!;
        PlayerItems.Current.AddItems(area.Price, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        area.TryUnlock();
        if (area.IsClearing)
        {
            area.UnlockFinishTime = Clocks.time;
            area.TryUnlock();
        }
        Play(4);
        Assert.True(area.Unlocked);
    }

    /// <summary>
    /// The level is set and saved in one session and takes effect in the next, so the lessons meet
    /// a player who already had it when the town was loaded.
    /// </summary>
    void EnterAsExpert(int level = 12)
    {
        Enter(withLessons: true);
        Player.Current.level = level;
        Player.Current.Save(forced: true);
        ComeBack(withLessons: true);
    }

    /// <summary>
    /// Stops the lessons that aren't named and marks them as played once, so that they neither talk
    /// in between nor start later. The names are savegame keys, and a misspelt one silences the
    /// very lesson that is to be tested.
    /// </summary>
    void EnterKnowingAllBut(params string[] lessons)
    {
        Enter(withLessons: true);
        foreach (var lesson in Scenes.FindAll<Tutorial>().Where(lesson => !lessons.Contains(lesson.SavegameKey)))
        {
            lesson.Stop();
            Tutorials.PlayeCountSet(lesson, 1);
        }
    }
}
