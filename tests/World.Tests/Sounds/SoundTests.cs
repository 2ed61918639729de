/*
 * Checks how sounds are chosen, limited, chained, stopped and muted, from single plays up to the
 * music and scripted scenes. Begin opens a game with clips of one second and a sound "test" whose
 * definition the test supplies, and then starts listening. After that a test plays something, lets
 * time pass with Frames or Play, and looks at Heard or AudioObject.All. As the clips last a
 * second, the times passed tell which part of a sequence has to be heard.
 */
namespace Tervik.World.Tests.Sounds;

public class SoundTests : Hamlet
{
    /// <summary>A clip of a second.</summary>
    const string Clip = """{ "tracks": [{ "play": [{}], "notes": "C4" }] }""";

    /// <summary>
    /// A piece of JSON without braces, to be pasted into the definition of "test", alone or after
    /// other settings.
    /// </summary>
    const string ThreeVariants = """ "subItems": [{ "clip": "a" }, { "clip": "b" }, { "clip": "c" }] """;

    /// <summary>Starts a game with some clips, a song, and a sound named "test".</summary>
    void Begin(string definition = ThreeVariants)
    {
        // The clips a, b and c have no entry in the SoundDatabase; there, just "test" and "song"
        // are defined. The templates "leaver" and "manager" do nothing until a test copies them.
        Open("",
            ("DataManager", """{ "type": "DataManager", "allAssets": ["ItemDatabase", "EntityDatabase", "PlayerExperience", "QuestDatabase", "TaskDatabase", "SoundDatabase"] }"""),
            ("sounds/a", Clip), ("sounds/b", Clip), ("sounds/c", Clip), ("sounds/tune", Clip),
            ("speaker", """{ "type": "Template", "components": [{ "type": "AudioSource" }] }"""),
            ("SoundDatabase", """
                {
                  "type": "SoundDatabase",
                  "folders": [
                    { "name": "SFX", "settings": { "audioObjectPrefab": "@speaker" }, "entries": ["test"] },
                    { "name": "Music", "settings": { "audioObjectPrefab": "@speaker" }, "entries": ["song"] }
                  ]
                }
                """),
            ("test", $$"""{ "type": "Sound", {{definition}} }"""),
            ("song", """{ "type": "Sound", "loop": "LoopSubitem", "subItems": [{ "clip": "tune" }] }"""),
            ("cutscene", """
                {
                  "type": "Timeline", "length": 3,
                  "tracks": [
                    { "type": "TimelineBGMVolumeTrack", "clips": [{ "start": 1, "length": 1, "volume": 0.3 }] },
                    { "type": "AudioFXTrack", "clips": [{ "start": 1, "settings": { "sound": "test", "position": [2, 0, 0] } }] }
                  ]
                }
                """),
            ("leaver", """{ "type": "Template", "components": [{ "type": "PlaySoundOnStart", "audioID": "a", "playOnDisable": true, "stopOnDisable": true }] }"""),
            ("manager", """{ "type": "Template", "components": [{ "type": "SoundManager", "congrats": "c", "soundsOnSpend": [{ "item": "coin", "soundID": "a" }, { "item": "coin", "soundID": "b" }] }] }"""));
        new SceneObject("ears").Add<AudioListener>();
        Sound.Listen();
    }

    /// <summary>
    /// Objects that exist but don't play, such as those waiting for their time, are left out.
    /// </summary>
    static IEnumerable<string> Heard => AudioObject.All.Where(one => one.IsPlaying).Select(one => one.SubItem.Clip!.Name);

    [Fact]
    public void Writing_a_clip_is_enough_to_have_it_played_by_whoever_asks()
    {
        Begin();
        // No sound named "b" is defined, so the name has to lead to the clip itself.
        AudioController.Play("b", 1);
        Assert.Equal(["b"], Heard);
        Play(2);
        Assert.Empty(AudioObject.All);
    }

    [Fact]
    public void The_same_sound_is_not_heard_twice_at_once_unless_it_was_planned()
    {
        Begin();
        Frames(1);
        Assert.NotNull(Sound.Play("test"));
        Frames(1, 0.05f);
        // Only 0.05 seconds have passed since the last play, which is too soon for Play, and it
        // returns null. PlayScheduled isn't held back by that. Tests that play in quick succession
        // set "minTimeBetweenPlayCalls" to 0 for this reason.
        Assert.Null(Sound.Play("test"));
        Assert.NotNull(Sound.PlayScheduled("test", Audio.Now + 0.01, Vector3.Zero));
        Frames(2);
        Assert.NotNull(Sound.Play("test"));
    }

    [Fact]
    public void The_oldest_of_too_many_makes_room_for_the_next()
    {
        Begin($""" "maxInstanceCount": 2, "minTimeBetweenPlayCalls": 0, {ThreeVariants} """);
        var all = new List<AudioObject>();
        for (var i = 0; i < 3; i++)
        {
            all.Add(Sound.Play("test")!);
            Frames(1, 0.05f);
        }
        // The third play exceeds the limit of two, so the first begins to fade. It still exists at
        // this point and has stopped playing three frames later.
        Assert.Equal([true, false, false], all.Select(one => one.IsFadingOut));
        Frames(3);
        Assert.Equal([false, true, true], all.Select(one => one.IsPlaying));
    }

    [Theory]
    [InlineData("Sequence", "abcab")]
    [InlineData("Disabled", "")]
    public void Variants_come_as_their_definition_says(string mode, string expected)
    {
        Begin($""" "minTimeBetweenPlayCalls": 0, "subItemPickMode": "{mode}", {ThreeVariants} """);
        // Five plays of three variants in sequence give a, b, c, a, b. When disabled, Play returns
        // null each time, and Concat turns the nulls into an empty string.
        Assert.Equal(expected, string.Concat(Enumerable.Range(0, 5).Select(_ => Sound.Play("test")?.SubItem.Clip!.Name)));
    }

    [Theory]
    [InlineData("RandomNotSameTwice")]
    [InlineData("RandomNotSameTwiceOddsEvens")]
    public void No_variant_comes_twice_in_a_row(string mode)
    {
        Begin($""" "minTimeBetweenPlayCalls": 0, "subItemPickMode": "{mode}", {ThreeVariants} """);
        // Fifty plays give all three variants ample chance to turn up. Zipping the list with
        // itself shifted by one yields 49 pairs of neighbours.
        var heard = Enumerable.Range(0, 50).Select(_ => Sound.Play("test")!.SubItem.SubItemId).ToList();
        Assert.Equal(3, heard.Distinct().Count());
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void A_variant_marked_as_the_only_one_keeps_the_others_out()
    {
        Begin(""" "minTimeBetweenPlayCalls": 0, "subItems": [{ "clip": "a" }, { "clip": "b", "disableOtherSubitems": true }] """);
        Assert.All(Enumerable.Range(0, 10), _ => Assert.Equal("b", Sound.Play("test")!.SubItem.Clip!.Name));
    }

    [Fact]
    public void Sounds_that_stand_for_each_other_in_a_ring_are_told_and_not_played()
    {
        Begin(""" "minTimeBetweenPlayCalls": 0, "subItems": [{ "subItemType": "Item", "itemModeAudioID": "a" }] """);
        var other = Sound.GetAudioItem("a")!;
        (other.MinTimeBetweenPlayCalls, other.SubItems) = (0, [new() { SubItemType = Sound.AudioSubItem.Type.Item, ItemModeAudioID = "test" }]);
        other.Init();
        Assert.Null(Sound.Play("test"));
        Assert.Contains("leads back to itself", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_sequence_goes_on_by_itself_until_it_is_stopped()
    {
        Begin($""" "loop": "LoopSequence", "subItemPickMode": "Sequence", {ThreeVariants} """);
        var playing = Sound.Play("test")!;
        var heard = new List<string>();
        for (var i = 0; i < 5; i++)
        {
            // One step is as long as one clip, so each round meets the next part. Single also
            // makes sure that finished parts don't pile up.
            heard.Add(Assert.Single(AudioObject.All).SubItem.Clip!.Name);
            Play(1);
        }
        Assert.Equal(3, heard.Distinct().Count());
        Assert.True(Sound.Stop("test"));
        Play(0.5);
        Assert.False(playing.IsPlaying);
        Assert.Empty(AudioObject.All);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_part_of_a_sequence_is_as_loud_as_it_is_written_also_after_a_silence(bool isHeldSilent)
    {
        Begin(""" "loop": "LoopSequence", "subItemPickMode": "Sequence", "subItems": [{ "clip": "a", "volume": 0.2 }, { "clip": "b", "volume": 0.5 }, { "clip": "c", "volume": 0.9 }] """);
        var playing = Sound.Play("test")!;
        playing.Volume = isHeldSilent ? 0 : 1;
        // Three parts of a second are over and "a" is half through its second turn, so the loop
        // below meets a, b and c in the middle of each.
        Play(3.5);
        playing.Volume = 1;
        foreach (var part in new[] { ("a", 0.2f), ("b", 0.5f), ("c", 0.9f) })
        {
            // A frame in which no time passes lets the volume set just before reach the voice
            // without moving on in the clip.
            Frames(1, 0);
            // The condition on the time passes over a voice that is at its very beginning, so that
            // a single one remains.
            var voice = Scenes.FindAll<AudioSource>().Select(source => source.Voice).Single(voice => voice is { IsPlaying: true, Time: > 0 })!;
            Assert.Equal(part, (voice.Clip.Name, voice.Volume));
            Play(1);
        }
    }

    [Fact]
    public void What_is_heard_at_the_end_can_be_another_sound()
    {
        Begin(""" "loop": "IntroLoopOutroSequence", "subItemPickMode": "Sequence", "subItems": [{ "clip": "a" }, { "clip": "b" }, { "subItemType": "Item", "itemModeAudioID": "c" }] """);
        Sound.Play("test");
        // The intro "a" takes the first second; "b" then repeats until Stop, which brings on the
        // outro "c" at once.
        Play(2);
        Assert.Equal(["b"], Heard);
        Sound.Stop("test");
        Assert.Equal(["c"], Heard);
        Play(2);
        Assert.Empty(AudioObject.All);
    }

    [Fact]
    public void Sequences_that_begin_together_go_on_one_by_one()
    {
        Begin($""" "loop": "LoopSequence", "subItemPickMode": "TwoSimultaneously", {ThreeVariants} """);
        Sound.Play("test");
        // Let the start settle first, so that what it allocates isn't counted below.
        Frames(2);
        // Each part that leads to two would fill the memory soon.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Frames(10, 0.02f);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
    }

    [Fact]
    public void What_follows_a_thing_ends_with_it_and_leaves_later_sounds_alone()
    {
        Begin();
        var thing = new SceneObject("thing");
        var gone = Sound.Play("test", thing.Transform)!;
        thing.DestroyNow();
        Frames(2);
        Assert.Empty(AudioObject.All);
        var next = Sound.Play("a")!;
        // This handle belongs to a sound that has already ended. Stopping it must not reach the
        // sound that began afterwards.
        gone.Stop(0);
        Frames(1, 0.02f);
        Assert.True(next.IsPlaying);
    }

    [Fact]
    public void What_sounds_and_stops_when_a_thing_goes_fades_away_for_a_second()
    {
        Begin();
        // Looped, so that the clip doesn't end by itself after a second. The silence after 1.2
        // seconds then has to come from the fade, which still sounds at 0.8.
        Sound.GetAudioItem("a")!.Loop = Sound.LoopMode.LoopSubitem;
        var thing = Assets.Get<Template>("leaver").Copy();
        thing.IsOn = false;
        Play(0.8);
        Assert.Equal(["a"], Heard);
        Play(0.4);
        Assert.Empty(AudioObject.All);
    }

    [Fact]
    public void What_is_stopped_before_its_time_has_come_is_never_heard()
    {
        Begin();
        // The sound would begin after half a second. Stopped now, it is gone after one frame,
        // although Stop is given a 2.
        Sound.Play("test", delay: 0.5f)!.Stop(2);
        Frames(1);
        Assert.Empty(AudioObject.All);
    }

    [Fact]
    public void Silent_categories_begin_no_sounds_and_tiny_changes_of_the_volume_are_ignored()
    {
        Begin();
        Sound.SetCategoryVolume("SFX", 0);
        Assert.Null(Sound.Play("a"));
        Sound.SetCategoryVolume("SFX", 1);
        Frames(2);
        Assert.NotNull(Sound.Play("a"));
        // Differs by 0.005 from the current value, so the old one stays.
        Sound.MasterVolume = 0.995f;
        Assert.Equal(1, Sound.MasterVolume);
    }

    [Fact]
    public void The_players_switches_last_and_begin_switched_on()
    {
        Begin();
        Assets.Get<Template>("manager").Copy();
        // Copying the manager is enough to start the song; no test plays it by name.
        Assert.Equal(["tune"], Heard);
        Assert.Equal((1, 1), (Preferences.GetInt("SFX"), Preferences.GetInt("Music")));
        SoundManager.ToggleSound(false);
        SoundManager.ToggleMusic(false);
        Assert.Null(Sound.Play("a"));

        Restart();
        Begin();
        Assets.Get<Template>("manager").Copy();
        Assert.Empty(Heard);
        Assert.False(SoundManager.sfx || SoundManager.music);
        // Lifting the forced mute has to lead back to the player's own switch, which is off, and
        // not to full volume.
        SoundManager.ForceMute(true);
        SoundManager.ForceMute(false);
        Assert.Equal(0, Sound.GetCategoryVolume("SFX"));
    }

    [Fact]
    public void Music_that_is_switched_off_and_on_again_is_heard()
    {
        Begin();
        Assets.Get<Template>("manager").Copy();
        Play(0.5);
        SoundManager.ToggleMusic(false);
        Play(0.5);
        SoundManager.ToggleMusic(true);
        // Longer than the clip, so the tune also has to go on looping after it was switched on
        // again.
        Play(2);
        Assert.Equal(["tune"], Heard);
        Assert.Equal(1, Sound.GetCategoryVolume("Music"));
    }

    [Fact]
    public void Spending_plays_every_sound_of_the_item()
    {
        Begin();
        Assets.Get<Template>("manager").Copy();
        Give(Coin, 5);
        Assert.Equal(["tune"], Heard);
        Inventory.RemoveItem(Coin, 3, null, DisplayType.Hidden);
        // Both entries for the coin are played, and once each, though three coins are spent.
        // Receiving them before was silent.
        Assert.Equal(["tune", "a", "b"], Heard);
    }

    [Fact]
    public void A_scripted_scene_plays_sounds_and_lowers_the_music_for_a_while()
    {
        Begin();
        Assets.Get<Template>("manager").Copy();
        var director = new SceneObject("stage").Add<Director>();
        // Mirrors the stage, so the sound placed at x 2 in the timeline has to be heard at -2 in
        // the world.
        director.Transform.LocalScale = new(-1, 1, 1);
        director.Play(Assets.Get<Timeline>("cutscene"));
        Play(0.5);
        Assert.Equal((1, 1), (SoundManager.GetCurrentMusic()!.Volume, AudioObject.All.Count));
        // Now at 1.5 seconds, within both clips, which run from 1 to 2. The last step leads to
        // 2.5, where the music must be back at 1.
        Play(1);
        Assert.Equal(0.3f, SoundManager.GetCurrentMusic()!.Volume, 0.001f);
        Assert.Equal(new Vector3(-2, 0, 0), AudioObject.All[^1].Transform.Position);
        Play(1);
        Assert.Equal(1, SoundManager.GetCurrentMusic()!.Volume);
    }

    [Fact]
    public void A_handler_can_end_only_its_own_sound()
    {
        Begin();
        Assets.Get<Template>("manager").Copy();
        var handler = new SceneObject("button").Add<SoundEventHandler>();
        handler.playSound("a");
        Assert.Equal(["tune", "a"], Heard);
        // Long enough for "a" to end by itself. The handler then has nothing left to stop and must
        // leave "b" and the tune alone.
        Play(1.5);
        Sound.Play("b");
        handler.stopSound(0);
        Frames(1, 0.02f);
        Assert.Equal(["tune", "b"], Heard);
    }
}
