/*
 * Checks which sources play, and with what clip, pitch, volume and position, after events, screen
 * changes and races. The tests open a HeadlessGame, or Races.Open where they need a race, then
 * send codes through the global EventRouter or hold keys, let time pass, and read the AudioSource
 * objects found by name or through FrontEndAudio. Much of the sound follows in the game's frames,
 * so many checks need a Frame or Run between cause and assertion. Places in a tune are reckoned in
 * bars, a fortieth of the clip's length.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class GameAudioTests
{
    [Fact]
    public void Events_play_their_sounds_and_every_sound_is_there()
    {
        using var game = HeadlessGame.Open();
        var sounds = game.Find<FrontEndAudio>();
        // These three sources may be without a clip here; any other source without one means a
        // sound that wasn't found.
        Assert.All(game.World.FindAll<AudioSource>(), source => Assert.True(((AudioSource)source).Clip != null || source.Owner.Name is "Music" or "Results music" or "Ambience"));

        EventRouter.Global.RouteEvent(AudioEventCode.GiftOpens);
        EventRouter.Global.RouteEvent(AudioEventCode.RaceWon);
        // The router is put on the InGameAudio object and gets its event as a bare number. Only
        // one source below that object may play then, and it must hold the out-of-fuel clip.
        game.World.FindObject("InGameAudio")!.Add<AnimAudioEventRouter>().RouteAudioEvent(8);
        Assert.Equal([false, true, true], new[] { sounds.RaceLost, sounds.RaceWon, sounds.CollectGiftStart }.Select(source => source.IsPlaying));
        var playing = game.World.FindObject("InGameAudio")!.FindAllBelow<AudioSource>().Where(source => source.IsPlaying);
        Assert.Same(game.World.Resources.Find<AudioClip>("sounds/out-of-fuel"), Assert.Single(playing).Clip);
        // An exception that ends up in the log would otherwise go unnoticed, since the checks
        // above look only at sources.
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("StuntBackFlip", "stunt")]
    [InlineData("StuntWheelie", "stunt-wheelie")]
    [InlineData("StuntEndo", "stunt-wheelie")]
    [InlineData("", "stunt-big-air")]
    public void Every_stunt_has_its_fanfare(string stunt, string sound)
    {
        using var game = Races.Open();
        // The empty name stands for the jump, which has an event of its own without a stunt's
        // name.
        if (stunt == "") EventRouter.Global.RouteEvent(UIEventCode.StuntAirStart);
        else EventRouter.Global.RouteEvent(UIEventCode.StuntStart, stunt);
        var playing = game.World.FindObject("InGameAudio")!.FindAllBelow<AudioSource>().Where(source => source.IsPlaying);
        // The clip may be in any of the three keys, depending on the music at that moment, so the
        // test accepts them all.
        Assert.Contains(Assert.Single(playing).Clip, InAllKeys(game.World, sound));
    }

    [Fact]
    public void A_jingle_takes_the_key_of_the_chord_that_plays_and_keeps_it_to_its_end()
    {
        using var game = Races.Open();
        var music = game.World.FindObject("Music")!.Require<AudioSource>();
        var record = game.Find<FrontEndAudio>().NewRecord;
        var keys = InAllKeys(game.World, "record");
        // The forest's tune begins with a chord of D. In its third bar, there is a chord of C.
        foreach (var (bar, key) in new[] { (0, 2), (2, 1) })
        {
            music.Position = bar / 40f * music.Clip!.Seconds;
            game.World.Frame();
            Assert.Same(keys[key], record.Clip);
        }
        // The record now plays in C, the key left by the last round. Position 0 calls for D, but a
        // change of clip would cut the jingle off, so it has to stay in C.
        record.Play();
        music.Position = 0;
        game.World.Frame();
        Assert.Equal((keys[1], true), (record.Clip, record.IsPlaying));
        // Once the jingle has stopped and the music is silent, there is no chord to match, and the
        // plain version at index 0 must come back. The frame after the fade lets the choice see
        // the volume of 0.
        record.Stop();
        EventRouter.Global.RouteEvent(AudioEventCode.SetMusicVolumeMultiplier, 0f);
        game.RunUntil(() => music.Volume == 0);
        game.World.Frame();
        Assert.Same(keys[0], record.Clip);
    }

    [Fact]
    public void Each_country_has_its_tune_unless_the_set_brings_one_and_the_results_keep_it()
    {
        using var game = HeadlessGame.Open();
        // The real screens make way for empty ones under the same names, so the music has only the
        // name of the screen and the selected set to go by.
        game.Find<ScreenManager>().Owner.Destroy();
        string[] screens = [Game.k_homeScreenName, Game.k_hudScreenName, Game.k_endOfRunScreenName];
        foreach (string screen in screens) game.World.Templates.Add(screen, owner => owner.Add<PlainScreen>());
        game.World.Templates.Add("Screens", owner => owner.Add<ScreenCollection>().ScreenNames = screens);
        var manager = game.World.Create("Manager", owner => owner.Add<ScreenManager>().ScreenCollectionName = "Screens").Require<ScreenManager>();
        var music = game.World.FindObject("Music")!.Require<AudioSource>();
        foreach (var (set, own) in new[] { ("SET_FOREST", "forest"), ("SET_NIGHT", "night") })
        {
            Game.SelectedSet = Game.SetLibrary.Sets.Single(it => it.Name == set);
            // The steps are home with the menu's tune, the race and the results both with the
            // set's own, and home again. The last step also brings the next set back to the same
            // beginning.
            foreach (var (screen, tune) in screens.Zip(["menu", own, own]).Append((Game.k_homeScreenName, "menu")))
            {
                manager.SwitchTo(screen);
                game.World.Frame();
                Assert.Same(game.World.Resources.Find<AudioClip>($"sounds/music-{tune}"), music.Clip);
                Assert.True(music.IsPlaying);
            }
        }
    }

    [Fact]
    public void Revs_in_quick_succession_climb_and_sink_with_a_pause()
    {
        using var game = HeadlessGame.Open();
        game.Run(seconds: 10);
        // The second rev comes 0.2 s after the first and rises from 0.75 to 1.15; the third is at
        // 1.15 too. Five seconds of quiet bring the pitch back to 0.75.
        foreach (var (pause, pitch) in new[] { (0, 0.75), (0.2, 1.15), (0.2, 1.15), (5, 0.75) })
        {
            game.Run(pause);
            EventRouter.Global.RouteEvent(AudioEventCode.UIEngineRev);
            Assert.Equal(pitch, game.Find<FrontEndAudio>().EngineRev.Pitch, 2);
        }
    }

    [Fact]
    public void A_loop_lives_on_events_and_falls_silent_after_the_last()
    {
        using var game = HeadlessGame.Open();
        var wind = game.World.Create("Wind").AddSound("air");
        // The loop listens to whatever code it is given. DuckMusic is merely borrowed here, as it
        // is in the test of the fade-in.
        wind.Owner.Add<AudioLoop>().m_eventCode = AudioEventCode.DuckMusic;
        game.World.Frame();
        Assert.Equal((0, false), (wind.Volume, wind.IsPlaying));
        // The loop needs an event in each frame to swell. After 15 events it is at about half its
        // volume, and at the end of the 45 it is full.
        for (int frame = 0; frame < 45; frame++)
        {
            EventRouter.Global.RouteEvent(AudioEventCode.DuckMusic, 10f);
            if (frame == 14) Assert.Equal(0.5, wind.Volume, 1);
            game.World.Frame();
        }
        Assert.Equal(1, wind.Volume, 1);
        // No more events come from here on. Half the volume is left after 0.5 s, and after 1.2 s
        // in total the source is not only silent but stopped.
        game.Run(seconds: 0.5);
        Assert.Equal(0.5, wind.Volume, 1);
        game.Run(seconds: 0.7);
        Assert.Equal((0, false), (wind.Volume, wind.IsPlaying));
    }

    [Fact]
    public void Music_sinks_for_the_results_and_comes_back_softly_from_the_background()
    {
        using var game = HeadlessGame.Open();
        var music = game.World.FindObject("Music")!.Require<AudioSource>();
        // With the game's time standing still, the fades below can pass only if they run on real
        // time.
        game.World.Time.Scale = 0;
        // Multiplier 0 takes the volume from 1 to 0.4 in 0.3 s, which is 2 per second. Null lets
        // it climb back, but without a jump: after 0 s it is still 0.4. The array fits a target
        // and a speed: 4 per second for 0.1 s takes 0.4 away and leaves 0.6.
        foreach (var (multiplier, seconds, volume) in new (object?, double, double)[]
        {
            (0f, 0.3, 0.4), (null, 0, 0.4), (null, 0.6, 1), (new[] { 0.5f, 4 }, 0.1, 0.6), (null, 0.3, 1),
        })
        {
            EventRouter.Global.RouteEvent(AudioEventCode.SetMusicVolumeMultiplier, multiplier);
            game.Run(seconds);
            Assert.Equal(volume, music.Volume, 2);
        }

        game.World.SetBackground(true);
        game.World.SetBackground(false);
        Assert.Equal(0, music.Volume);
        game.Run(seconds: 0.75);
        // An even climb to the full volume at 1.05 s would already be at about 0.7 here. The range
        // therefore asks for a return that starts slowly or late.
        Assert.InRange(music.Volume, 0.4, 0.6);
        game.Run(seconds: 0.3);
        Assert.Equal(1, music.Volume);
    }

    [Fact]
    public void A_sound_that_fades_in_does_so_each_time_it_is_switched_on()
    {
        using var game = HeadlessGame.Open();
        var owner = game.World.Create("Fader", fader =>
        {
            // The volume set here is the goal of the fade. The source is silent for the first
            // second and has 0.4, half of 0.8, after 1.5 s.
            fader.AddSound("crowd").Volume = 0.8f;
            fader.Add<AudioFadeIn>().m_audioEventcode = AudioEventCode.DuckMusic;
        });
        var source = owner.Require<AudioSource>();
        for (int round = 0; round < 2; round++)
        {
            game.Run(seconds: 1);
            Assert.Equal(0, source.Volume, 2);
            game.Run(seconds: 0.5);
            Assert.Equal(0.4, source.Volume, 1);
            // Switching the object off and on must start the fade from silence again, which the
            // second round checks.
            owner.SetActive(false);
            owner.SetActive(true);
        }
        // The fade has just begun anew, and 3 s would be ample for it to be heard. The negative
        // value has to hold it at 0, and not push the volume below that.
        EventRouter.Global.RouteEvent(AudioEventCode.DuckMusic, -3f);
        game.Run(seconds: 3);
        Assert.Equal(0, source.Volume);
    }

    [Fact]
    public void The_place_is_heard_but_for_the_time_of_a_film()
    {
        using var game = HeadlessGame.Open();
        game.LetPlayerIn();
        var place = game.World.FindObject("Ambience")!.Require<AudioSource>();
        foreach (var (multiplier, isHeard) in new[] { (1f, true), (0f, false), (1f, true) })
        {
            EventRouter.Global.RouteEvent(AudioEventCode.SetVideoPlayingVolumeMultiplier, multiplier);
            game.Run(seconds: 2);
            // The place keeps playing during the film and is only made inaudible. The product is
            // checked because a zero in either Volume or Gain is enough for silence.
            Assert.Equal((true, isHeard), (place.IsPlaying, place.Volume * place.Gain > 0));
        }
    }

    [Fact]
    public void Somebody_listens_always_and_nobody_twice()
    {
        using var game = HeadlessGame.Open();
        var camera = game.World.FindObject(nameof(MainCamera))!.Require<Camera>();
        game.World.Frame();
        Assert.Same(camera.Owner, Assert.Single(game.World.FindAll<AudioListener>()).Owner);
        // With the camera off, a second listener steps in while the camera's own is still found,
        // which makes two. A frame after the camera is back, the substitute must be gone.
        camera.IsEnabled = false;
        game.World.Frame();
        Assert.Equal(2, game.World.FindAll<AudioListener>().Count);
        camera.IsEnabled = true;
        game.World.Frame();
        Assert.Single(game.World.FindAll<AudioListener>());
    }

    [Fact]
    public void Fanfares_keep_apart_and_wheelies_most_of_all()
    {
        using var game = HeadlessGame.Open();
        var heard = new List<AudioEventCode>();
        using var listener = EventRouter.Global.Subscribe((code, _) => heard.Add((AudioEventCode)code), AudioEventCode.SuccessStunt,
            AudioEventCode.SuccessWheelie);
        // The pauses put the calls at 0, 3, 5, 10 and 13 s. Of the two stunts only one may be
        // heard, and of the last two wheelies only one. The list keeps codes without times, so it
        // doesn't tell which of each pair was dropped.
        foreach (var (pause, fanfare) in new[]
        {
            (0, AudioEventCode.SuccessWheelie), (3, AudioEventCode.SuccessStunt), (2, AudioEventCode.SuccessStunt),
            (5, AudioEventCode.SuccessWheelie), (3, AudioEventCode.SuccessWheelie),
        })
        {
            game.Run(pause);
            StuntFanfares.Play(fanfare);
        }
        Assert.Equal([AudioEventCode.SuccessWheelie, AudioEventCode.SuccessStunt, AudioEventCode.SuccessWheelie], heard);
    }

    /// <summary>The music must adapt to the race: on a track of 60 m, no tune would reach its refrain by itself.</summary>
    [Fact]
    public void Each_race_begins_in_a_verse_and_ends_in_the_refrain()
    {
        using var game = Races.Open();
        var music = game.World.FindObject("Music")!.Require<AudioSource>();
        float bar = music.Clip!.Seconds / 40;                   // the tune has 40 bars: first two verses of eight, and the refrain at the end
        Assert.InRange(music.Position, 0, 2 * bar);
        game.Hold(Key.Right);
        game.RunUntil(() => Game.Level!.PlayerPosition > 25);
        Assert.InRange(music.Position, 0, 8 * bar);
        // The jump to the refrain may wait for a fitting place in the tune, but no longer than
        // about two bars.
        game.Run(seconds: 2.1f * bar);
        Assert.InRange(music.Position, 31 * bar, 40 * bar);

        game.Release(Key.Right);
        var first = music.Clip;
        // Two tunes take turns, and each goes on with its next verse when its turn comes. The
        // first tune had verse 0 above, so it returns at bar 8 and then at bar 16. The range
        // leaves two bars and a second for the start of the race.
        foreach (var (isFirst, verse) in new[] { (false, 0), (true, 1), (false, 1), (true, 2) })
        {
            Game.Level!.Quit();
            game.Run(1);
            Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
            Assert.Equal(isFirst, music.Clip == first);
            Assert.InRange(music.Position, 8 * verse * bar, (8 * verse + 2) * bar + 1);
        }
    }

    [Theory]
    [InlineData(5.5f, 5.5f)]
    [InlineData(36.5f, 8.5f)]       // the refrain belongs to the finish, and the tune has begun once
    public void After_a_restart_the_music_goes_on_with_the_beat(float barBefore, float barAfter)
    {
        using var game = Races.Open();
        var music = game.World.FindObject("Music")!.Require<AudioSource>();
        float bar = music.Clip!.Seconds / 40;
        music.Position = barBefore * bar;
        EventRouter.Global.RouteEvent(GameEventCode.Race_Ended, CauseOfDeath.Restart);
        // No frame passes between the event and this check, so the position must change within the
        // event itself. From 36.5 to 8.5 the half bar is kept, and with it the beat.
        Assert.Equal(barAfter * bar, music.Position, 0.01);
    }

    /// <summary>Somebody who comes and goes hears all of the music, and never the same beginning twice.</summary>
    [Fact]
    public void The_music_of_the_menus_goes_on_after_each_race()
    {
        using var game = Races.Open();
        var music = game.World.FindObject("Music")!.Require<AudioSource>();
        HashSet<(AudioClip?, int)> heard = [];
        for (int visit = 0; visit < 30; visit++)
        {
            Game.ScreenManager.SwitchTo(Game.k_homeScreenName);
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIHomeScreen);
            game.World.Frame();
            // Two beginnings count as the same if clip and whole second agree. With 30 visits and
            // 4 tunes, at least one tune has to begin at 8 different places.
            Assert.True(heard.Add((music.Clip, (int)music.Position)), $"visit {visit} begins as another one");
            game.Run(5);
            Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen);
            game.World.Frame();
        }
        Assert.Equal(4, heard.DistinctBy(beginning => beginning.Item1).Count());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Soft_music_follows_the_fanfare_for_as_long_as_somebody_looks_at_the_results(bool hasWon)
    {
        using var game = Races.Open();
        if (hasWon) game.Finish();
        else game.DriveAndDie(metres: 20);
        var (tune, soft) = (game.Find<FrontEndAudio>(), game.World.FindObject("Results music")!.Require<AudioSource>());
        // The soft music may overlap the end of the fanfare, but only once IsFanfareHome is true.
        Assert.False(soft.IsPlaying && !tune.IsFanfareHome);
        game.RunUntil(() => !tune.RaceWon.IsPlaying && !tune.RaceLost.IsPlaying);
        Assert.InRange(soft.Position, 0, 10);       // from its first phrase: it hasn't begun before the fanfare, too
        // Looks once a second for two minutes, so a gap, a fade or an end of the music on the way
        // fails the test.
        for (int second = 0; second < 120; second++)
        {
            Assert.Equal((true, 1, 1), (soft.IsPlaying, soft.Gain, soft.Volume));
            game.Run(1);
        }
        Game.ScreenManager.SwitchTo(Game.k_homeScreenName);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHomeScreen);
        game.Run(1);
        Assert.False(soft.IsPlaying);
        Assert.Equal(1, game.World.FindObject("Music")!.Require<AudioSource>().Volume);
    }

    /// <summary>Each note is higher than the one before. Even if the tune was in its soft bars, it returns with loud ones.</summary>
    [Fact]
    public void In_a_great_jump_one_long_note_takes_the_place_of_the_music_until_the_landing()
    {
        using var game = Races.Open();
        // Both sources sit on the same object, so only their order tells them apart: the music
        // comes first and the long note second.
        var sources = game.World.FindObject("Music")!.Components.OfType<AudioSource>().ToList();
        var (music, note) = (sources[0], sources[1]);
        float bar = music.Clip!.Seconds / 40;
        var truck = Game.Player.Truck!.TruckController!;
        game.Hold(Key.Right);
        game.RunUntil(() => truck.PlayerPosition > 20);
        Assert.True(music.Gain > 0.2f && !note.IsPlaying);
        // Puts the tune into its soft bars. When the jump silences it, it must be moved to bar 20,
        // so that it is loud on its return.
        music.Position = 28 * bar;
        truck.Drop(20, ground: 30);
        game.RunUntil(() => music.Gain == 0);
        game.Run(seconds: 0.1);
        Assert.False(truck.AreWheelsGrounded);
        Assert.InRange(music.Position, 20 * bar, 21 * bar);
        Assert.Equal((true, 1), (note.IsPlaying, note.Tune));

        // Players adjust the volume in a pause, so they have to hear something.
        Game.Pause();
        game.Run(seconds: 3);
        Assert.Equal((1, false), (music.Gain, note.IsPlaying));
        Game.Unpause();
        game.RunUntil(() => music.Gain == 0);
        // A landing on the shells ends the jump as well as one on the wheels.
        game.RunUntil(() => truck.AreWheelsGrounded || truck.AreShellsGrounded);
        game.Run(seconds: 0.4f);
        Assert.True(music.Gain > 0.5f && !note.IsPlaying);
        truck.Drop(20, ground: 30);
        game.RunUntil(() => note.IsPlaying);
        // The first jump had the note at 1, so the second must be higher.
        Assert.True(note.Tune > 1);
    }

    [Theory]
    [InlineData(LevelSection.LevelSectionType.Hill, true)]
    [InlineData(LevelSection.LevelSectionType.Loop, false)]
    public void Music_holds_its_breath_before_a_booster_that_leads_into_the_air(LevelSection.LevelSectionType behind, bool isSilent)
    {
        // Takes the place of the usual track before the race opens. Apart from the type of the
        // piece behind the booster, both cases have the same flat track, so only that type can
        // decide. It lies 10 m beyond the booster, so the music has to look further than the next
        // piece.
        using var game = Races.Open(world => world.Resources.Add("tracks/Forest1", new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Sections = [Road(20), new(LevelSection.LevelSectionType.Booster), Road(10), new(behind) { Curve = [new(0, 0), new(20, 0)] }, Road(60)],
        }));
        var music = game.World.FindObject("Music")!.Require<AudioSource>();
        game.Hold(Key.Right);
        // The booster comes after 20 m of road, so the silence must already be there 2 m before
        // it.
        game.RunUntil(() => Game.Level!.PlayerPosition > 18);
        Assert.Equal(isSilent, music.Gain == 0);

        static SectionData Road(float length) => new(LevelSection.LevelSectionType.Hill) { Curve = [new(0, 0), new(length, 0)] };
    }

    [Fact]
    public void Nothing_of_a_lost_race_is_heard_in_the_next()
    {
        using var game = Races.Open();
        var tune = game.Find<FrontEndAudio>().RaceLost;
        // Fetched before the crash, so the same sources are checked in both races. The check that
        // they play after the crash gives their later silence its meaning.
        var wreck = game.World.Find<TruckAudio>()!;
        game.DriveAndDie(metres: 20);
        Assert.True(tune.IsPlaying && Array.Exists(wreck.m_debris, piece => piece.IsPlaying));
        game.RunUntil(() =>
        {
            // The condition also acts: it clicks again as long as the results are on top, so a
            // click that comes too early does no harm.
            if (Game.ScreenManager.TopScreen is UIEndOfRunScreen results) results.OnAgainClicked();
            return Game.ScreenManager.TopScreen is UIHudScreen;
        });
        game.World.Frame();
        Assert.False(tune.IsPlaying || Array.Exists(wreck.m_debris, piece => piece.IsPlaying));
    }

    private sealed class PlainScreen : ScreenBase;

    /// <summary>
    /// The order matters, as the test of the jingle picks by index: 0 has no key, 1 is C and 2 is
    /// D.
    /// </summary>
    private static AudioClip?[] InAllKeys(World world, string sound) =>
        Array.ConvertAll(["", "-in-c", "-in-d"], (string key) => world.Resources.Find<AudioClip>($"sounds/{sound}{key}"));
}
