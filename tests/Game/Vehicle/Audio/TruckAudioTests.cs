/*
 * Checks the sounds of a truck on two levels. The engine envelopes, the gearbox and the curve
 * player are advanced by hand, frame by frame, with numbers that can be worked out. The other
 * tests open a headless game, steer a real truck through its inputs, crashes and drops, and read
 * the volume, pitch and playing state of its sources. Between an action and its check the game has
 * to run, because most sounds follow the truck's state over time. Where a sound has no field to
 * read, FindSound gets its source by the clip.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class TruckAudioTests
{
    /// <summary>G is a tenth of a second with gas, A the same in the air, and _ a tenth without gas.</summary>
    [Theory]
    [InlineData("", 0, 0, 0.01, 0.25, 0.3, 0.85, 1)]                            // stands
    [InlineData("GG", 1, 0.85, 1, 0.3, 0.6, 0, 0.15)]                           // pulls away
    [InlineData("GGGGG", 6, 0.85, 0.95, 0.4, 1.15, 0, 0.05)]                    // drives
    [InlineData("GGGGGGGGGGGGGGGGGGGGGGGGGGGGGGGGGGGGGGGG", 16, 0.25, 0.45, 0.8, 1.4, 0, 0.05)]     // goes on at full speed, and leaves room
    [InlineData("GGGGGGGGGGAAAAA", 12, 0.6, 0.85, 1.35, 1.6, 0, 0.05)]            // revs in the air
    [InlineData("GGGGGGGGGG______", 12, 0.25, 0.6, 0.6, 0.9, 0, 0.05)]          // 0.6 s after letting go
    [InlineData("GGGGGGGGGG____________________", 12, 0.22, 0.35, 0.6, 0.9, 0, 0.05)]
    [InlineData("GGGGGGGGGG____________________", 0, 0, 0.02, 0.25, 0.3, 0.8, 1)]
    public void The_engine_follows_throttle_ground_and_speed(
        string tenths, float speed, double quietest, double loudest, double lowest, double highest, double idleQuietest, double idleLoudest)
    {
        using var game = HeadlessGame.Open();
        var data = game.World.Resources.Find<TruckAudioData>("sounds/vehicle")!;
        var engine = new EngineEnvelopes(data, game.World.Random);
        var gearbox = new Gearbox(data.Gears);
        // A second of standing without gas settles the envelopes at idle, so every course starts
        // from the same state.
        for (int i = 0; i < 30; i++) engine.Advance(false, true, isRolling: false, World.FrameSeconds);
        foreach (char throttle in tenths)
            for (int i = 0; i < 3; i++)
            {
                // The gearbox goes first, because the engine takes this frame's IsRolling from it.
                // The speed is the same from the first frame to the last; only gas and ground
                // contact change with the letters.
                gearbox.Advance(speed, throttle != '_', throttle != 'A', World.FrameSeconds);
                engine.Advance(throttle != '_', throttle != 'A', gearbox.IsRolling, World.FrameSeconds);
            }
        Assert.InRange(data.VolumeMapping.At(engine.Volume), quietest, loudest);
        // The mapped pitch is an offset from 1: a mapped 0.2 with a gearbox pitch of 1.1 gives 1.2
        // * 1.1 = 1.32.
        Assert.InRange((1 + data.PitchMapping.At(engine.Pitch)) * gearbox.Pitch, lowest, highest);
        // The idle loop has no envelope of its own here; its level is derived from the engine's
        // volume, so it rises as the engine fades.
        Assert.InRange(data.VolumeMapping.At(data.IdleLevel.GetVolume(engine.Volume)), idleQuietest, idleLoudest);
    }

    /// <summary>Releasing the gas for a moment must not sound like a new start, and near the limit of a gear, it must not change all the time.</summary>
    [Fact]
    public void The_motor_climbs_through_its_gears_and_never_jumps()
    {
        using var game = HeadlessGame.Open();
        var gearbox = new Gearbox(game.World.Resources.Find<TruckAudioData>("sounds/vehicle")!.Gears);
        var pitches = new List<float>();
        // Feeds the gearbox a speed that changes evenly, and collects the pitches of all drives in
        // one list. The end speed itself is never reached: from 0 to 16 in 150 frames, the last
        // value is about 15.9.
        void Drive(float from, float to, int frames, bool hasGas = true)
        {
            for (int i = 0; i < frames; i++)
            {
                gearbox.Advance(float.Lerp(from, to, i / (float)frames), hasGas, isGrounded: true, World.FrameSeconds);
                pitches.Add(gearbox.Pitch);
            }
        }

        Drive(0, 16, 150);
        float full = gearbox.Pitch;
        // Counts stretches of falling pitch, not falling frames, since a gear change may take
        // several frames: rise, fall, fall, rise, fall counts as 2. On the way to full speed the
        // pitch must drop back exactly twice.
        Assert.Equal(2, pitches.Zip(pitches.Skip(1), (a, b) => b < a)
            .Aggregate((Falls: 0, Was: false), (count, falls) => (count.Falls + (falls && !count.Was ? 1 : 0), falls)).Falls);
        // Six frames without gas are a fifth of a second. In that time the pitch may sink by a
        // quarter at most, and with gas it must come back to where it was.
        Drive(16, 15.5f, 6, hasGas: false);
        Assert.InRange(gearbox.Pitch, full * 0.75, full);
        Drive(15.5f, 16, 15);
        Assert.Equal(full, gearbox.Pitch, 0.05);
        // Twelve times the binary logarithm of a ratio gives semitones. No frame of the three
        // drives may move the pitch by more than 0.7 of one, up or down, which is a factor of
        // about 1.04.
        Assert.All(pitches.Zip(pitches.Skip(1)), step => Assert.InRange(Math.Abs(12 * Math.Log2(step.Second / step.First)), 0, 0.7));
    }

    [Fact]
    public void An_envelope_blends_into_the_next_even_when_the_game_stands_still()
    {
        var low = new TruckAudioCurve { Volume = Curve.Straight((0, 0.2f), (1, 0.2f)) };
        // The curve runs over shares of its length, so 0.25 s into these 2 s is 0.125 of the
        // curve, with volume 0.125.
        var high = new TruckAudioCurve { Volume = Curve.Straight((0, 0), (1, 1)), Length = 2, CrossFadeTime = 0.5f };
        var player = new TruckAudioCurvePlayer();
        player.Play(low);
        player.CrossFade(high);
        player.Advance(0.25f);
        // Halfway through the fade both curves count half: 0.5 * 0.2 + 0.5 * 0.125 = 0.1625. The
        // ratio is the share left to the old curve, so it ends at 0, where the new curve alone
        // gives 0.5 / 2 = 0.25.
        Assert.Equal((0.1625f, 0.5f), (player.Volume, player.CrossFadeRatio));
        player.Advance(0.25f);
        Assert.Equal((0.25f, 0), (player.Volume, player.CrossFadeRatio));

        player.Play(low);
        player.CrossFade(high, 0);
        // A fade of no length, advanced by no time, must already give the new curve's first
        // volume, 0, and neither the old 0.2 nor the result of dividing zero by zero.
        player.Advance(0);
        Assert.Equal(0, player.Volume);

        player.Play(low);
        player.PlayFromClosestVolume(high);
        // The old volume 0.2 is found on the rising curve at a fifth of its 2 s, so it begins at
        // about 0.4 s. CurveTime is in seconds, and 2 s more carry it past the end.
        Assert.InRange(player.CurveTime, 0.4, 0.5);
        Assert.False(player.IsFinished);
        player.Advance(2);
        Assert.True(player.IsFinished);
    }

    [Fact]
    public void A_drive_is_heard_and_a_reset_begins_it_anew()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        truck.EnvironmentType = "Forest";
        var audio = truck.Owner.FindBelow<TruckAudio>()!;
        game.Run(seconds: 2);
        Assert.Equal((true, 0), (audio.m_idleLoop.IsPlaying, audio.m_engineLoop.Volume));
        truck.RightInput = true;
        game.Run(seconds: 0.7);
        Assert.InRange(audio.m_engineLoop.Volume, 0.7, 1);
        var gravel = FindSound(truck, "gravel");
        Assert.InRange(gravel.Volume, 0.2, 1);
        Assert.Equal(audio.m_engineLoop.Tune * 3.7f, audio.m_idleLoop.Tune, 0.001f);        // the two loops must sound like one motor

        EventRouter.Global.RouteEvent(AudioEventCode.SetVideoPlayingVolumeMultiplier, 0f);
        game.Run(seconds: 0.6);
        Assert.Equal((0, 0, 0), (audio.m_engineLoop.Volume, audio.m_idleLoop.Volume, gravel.Volume));
        // Sent without a value, the event lifts the mute again; otherwise the idle loop could not
        // be above 0.8 at the end.
        EventRouter.Global.RouteEvent(AudioEventCode.SetVideoPlayingVolumeMultiplier);

        // The crash must stop both loops and switch the component off, while explosion and debris
        // are heard. The drop then has to switch it on and start the loops again.
        truck.ForceAntennaBreak(0);
        game.Run(seconds: 0.3);
        Assert.False(audio.m_engineLoop.IsPlaying || audio.m_idleLoop.IsPlaying || audio.IsEnabled);
        Assert.Contains(audio.m_explosion, explosion => explosion.IsPlaying);
        Assert.All(audio.m_debris, piece => Assert.True(piece.IsPlaying));
        truck.Drop(20);
        game.Run(seconds: 1);
        Assert.True(audio.m_engineLoop.IsPlaying && audio.m_idleLoop.IsPlaying && audio.IsEnabled);
        Assert.InRange(audio.m_idleLoop.Volume, 0.8, 1);
    }

    /// <summary>After the player's crash, everything is silent, and even the results' music waits. After a restart, the motor is heard at once.</summary>
    [Fact]
    public void The_players_end_is_followed_by_silence()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var lost = game.Find<FrontEndAudio>().RaceLost;
        game.Run(seconds: 1);
        truck.ForceAntennaBreak(0);
        game.Run(seconds: 1);
        EventRouter.Global.RouteEvent(AudioEventCode.RaceLost);
        game.Run(seconds: 1);
        // Two seconds after the crash the music counts as playing but still stands at its
        // beginning: it is held back, not dropped. A second later it has played for 0.3 to 1 s, so
        // it set in between 2 and 2.7 s after the crash.
        Assert.Equal((true, 0), (lost.IsPlaying, lost.Position));
        game.Run(seconds: 1);
        Assert.InRange(lost.Position, 0.3, 1);

        truck.Drop(20);
        game.Run(seconds: 0.1);
        truck.ForceAntennaBreak(0);
        game.Run(seconds: 0.2);
        Assert.True(Hush.Left(game.World) > 2);
        truck.Drop(20);
        // No frame runs between the drop and this check, so the reset itself must end the hush and
        // not leave it to run out.
        Assert.Equal(0, Hush.Left(game.World));
    }

    [Fact]
    public void Coins_in_a_row_climb_a_scale_and_keep_their_own_pitch()
    {
        using var game = HeadlessGame.Open();
        var coin = game.World.Create("Coin").AddSound("coin-1");
        coin.Pitch = 1.1f;
        var steps = new List<int>();
        var volumes = new List<float>();
        // Each number is the wait before the next coin. A wait of 0.7 s keeps the streak going,
        // and 0.8 s ends it, so the last coin is back at the first step and the first volume.
        foreach (double pause in new[] { 0, 0.2, 0.7, 0.2, 0.2, 0.2, 0.2, 0.2, 0.2, 0.2, 0.2, 0.2, 0.2, 0.8 })
        {
            game.Run(pause);
            CoinStreak.Play(coin);
            // The step is read in semitones: a Tune of 0.5 is -12, 1 is 0 and 2 is 12. At the top
            // the streak goes to and fro between 9 and 12 instead of climbing on.
            steps.Add((int)Math.Round(12 * Math.Log2(coin.Tune)));
            volumes.Add(coin.Gain);
        }
        Assert.Equal([-12, -10, -8, -5, -3, 0, 2, 4, 7, 9, 12, 9, 12, -12], steps);
        Assert.Equal((0.4f, 1.4f, 0.4f), (volumes[0], volumes[10], volumes[^1]));
        // The streak may change only Tune and Gain; the pitch given to the coin stays its own.
        Assert.Equal(1.1f, coin.Pitch);
    }

    /// <summary>What only goes on steps back on a calm road and in the air, slowly enough to be no pumping, and is back with the blow.</summary>
    [Fact]
    public void A_calm_road_sounds_calm_until_something_happens()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var audio = truck.Owner.FindBelow<TruckAudio>()!;
        game.Run(seconds: 1);
        truck.RightInput = true;
        // A full landing brings the loop to its full gain, which serves as the measure for
        // everything that follows.
        audio.Land(1);
        game.World.Frame();
        float full = audio.m_engineLoop.Gain;
        float last = full;
        for (int frame = 0; frame < 150; frame++)
        {
            game.World.Frame();
            // Over these five seconds, no frame may take away a tenth of the full gain or more.
            Assert.True(audio.m_engineLoop.Gain > last - 0.1f * full);
            last = audio.m_engineLoop.Gain;
        }
        Assert.InRange(last, 0.25 * full, 0.8 * full);
        audio.Land(1);
        game.World.Frame();
        // The blow must work within one frame: the gain has to rise by more than a fifth at once.
        Assert.True(audio.m_engineLoop.Gain > 1.2f * last);
    }

    [Fact]
    public void The_opponent_is_lower_and_quieter_and_heard_only_when_near()
    {
        using var game = HeadlessGame.Open();
        var player = game.AddVehicle().Owner.FindBelow<TruckAudio>()!;
        // The name alone makes this truck the opponent. Both get the same gas for the same time,
        // so the two ratios below show only the difference in their sounds.
        var opponent = game.AddVehicle(name: TruckController.k_opponentName).Owner.FindBelow<TruckAudio>()!;
        foreach (var audio in new[] { player, opponent }) ((TruckController)audio.TruckObject.Require<TruckController>()).RightInput = true;
        game.Run(seconds: 1);
        Assert.Equal(0.75, opponent.m_engineLoop.Pitch / player.m_engineLoop.Pitch, 2);
        Assert.Equal(0.65, opponent.m_engineLoop.Volume / player.m_engineLoop.Volume, 2);
        // A reach of 0 leaves the player's motor without a limit of distance, while the opponent's
        // has one.
        Assert.Equal((0, true), (player.m_engineLoop.Reach, opponent.m_engineLoop.Reach > 0));
    }

    /// <summary>Some vehicles have special sounds. Each must exist and be played at the right moment.</summary>
    [Theory]
    [InlineData("sandhopper", "parasol", "........F")]
    [InlineData("tank", "tracks", "........F")]
    [InlineData("apc", "air-brake", "...GGG_")]
    [InlineData("bouncer", "spring", "...L")]
    [InlineData("bigrig", "horn-rig", "...E")]
    public void A_vehicle_has_sounds_of_its_own(string engine, string sound, string course)
    {
        // Puts a copy of the vehicle's data with another engine sound in its place before any
        // truck is made, so the same truck takes on the sounds of each engine in turn.
        using var game = HeadlessGame.Open(
            prepare: world => world.Resources.Add("vehicles/Vossik", VehicleData.Find(world, "Vossik")! with { EngineSound = engine }));
        var truck = game.AddVehicle();
        game.Run(seconds: 1);
        var own = FindSound(truck, sound);
        // Each letter lasts a tenth of a second: G gives gas, E ends the race, F sets both bodies
        // to speed 14, L lands, and the rest only let time pass. The sound must be silent before
        // every letter, so only the last one can have started it. For the air brake that means gas
        // alone is not enough; letting go must follow.
        foreach (char step in course)
        {
            Assert.False(own.IsPlaying && own.Volume > 0.05);
            truck.RightInput = step == 'G';
            truck.HasFinished = step == 'E';
            if (step == 'F') truck.RigidBodyNear.Velocity = truck.RigidBodyFar.Velocity = new(14, 0);
            if (step == 'L') truck.Owner.FindBelow<TruckAudio>()!.Land(1);
            game.Run(seconds: 0.1);
        }
        Assert.True(own.IsPlaying && own.Volume > 0.05);
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(6, true)]
    [InlineData(111, true)]
    public void Only_a_hard_impact_sounds_and_only_one_at_a_time(float magnitude, bool isHeard)
    {
        using var game = HeadlessGame.Open();
        var audio = game.AddVehicle().Owner.FindBelow<TruckAudio>()!;
        game.Run(seconds: 1);
        audio.Impact(magnitude);
        Assert.Equal(isHeard, audio.m_shellImpact.IsPlaying);
        float pitch = audio.m_shellImpact.Pitch;
        // The pitch tells whether the sound was started anew. After a heard impact, the harder one
        // must be ignored and the pitch stays; after an unheard one, it plays and brings another
        // pitch.
        audio.Impact(200);
        Assert.Equal(isHeard, audio.m_shellImpact.Pitch == pitch);
    }

    [Fact]
    public void The_same_thump_never_comes_twice_in_a_row()
    {
        using var game = HeadlessGame.Open();
        var audio = game.AddVehicle().Owner.FindBelow<TruckAudio>()!;
        AudioSource? last = null;
        for (int landing = 0; landing < 20; landing++)
        {
            // The second between landings lets the last thump fade out, so that exactly one source
            // is playing after the next.
            game.Run(seconds: 1);
            audio.Land(0.5f);
            var thump = Assert.Single(audio.m_landing, source => source.IsPlaying);
            Assert.NotSame(last, thump);
            last = thump;
        }
    }

    [Fact]
    public void Flames_burst_roar_and_die_with_a_pop_or_two()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var resources = game.World.Resources;
        var sounds = truck.Owner.FindBelow<TruckAudio>()!.Owner.FindAllBelow<AudioSource>();
        var flame = FindSound(truck, "flame");
        var pops = sounds.FindAll(source => Enumerable.Range(1, 3).Any(n => source.Clip == resources.Find<AudioClip>($"sounds/backfire-{n}")));
        int heard = 0;
        for (int drive = 0; drive < 8; drive++)
        {
            truck.RightInput = true;
            game.Run(seconds: 2);
            Assert.True(flame.IsPlaying && flame.Volume > 0.2);
            truck.RightInput = false;
            int before = heard;
            for (int frame = 0; frame < 60; frame++)
            {
                // A pop is counted in the frame it starts: its source was silent before the frame
                // and plays after it. Counting all playing sources would count one pop many times.
                var silent = pops.FindAll(pop => !pop.IsPlaying);
                game.World.Frame();
                heard += silent.Count(pop => pop.IsPlaying);
            }
            Assert.InRange(heard - before, 0, 2);
            Assert.False(flame.IsPlaying);
        }
        // A single drive may end without a pop, so the lower limit holds only for all eight
        // together; the upper one is eight times two.
        Assert.InRange(heard, 5, 16);
    }

    /// <summary>
    /// Finds the source by the clip it holds, among all sources below the truck. Without a match
    /// the result is null in spite of the mark, and the test fails where it first uses it.
    /// </summary>
    private static AudioSource FindSound(TruckController truck, string sound) =>
        truck.Owner.FindAllBelow<AudioSource>().Find(source => source.Clip == truck.World.Resources.Find<AudioClip>($"sounds/{sound}"))!;
}
