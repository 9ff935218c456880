using Engine;

namespace BobbleRally.Tests;

public sealed class TruckAudioTests
{
    /// <summary>What an engine sounds like at the moments that a driver knows.</summary>
    [Theory]
    [InlineData("", 0, 0.05, 0.4, 0.5, 0.85, 1, 0.95, 1.05)]                        // stands
    [InlineData("GG", 0.8, 0.95, 0.55, 0.85, 0, 0.15, 1, 2)]                        // pulls away
    [InlineData("GGGGG", 0.85, 0.95, 0.8, 1.4, 0, 0.05, 1, 2)]                      // drives
    [InlineData("AAA", 0.85, 1, 1.3, 1.6, 0, 0.05, 1, 2)]                           // revs in the air
    [InlineData("GGGGGGGGGG______", 0.1, 0.6, 0.4, 0.65, 0.2, 0.7, 1.4, 2)]         // 0.6 s after letting go
    [InlineData("GGGGGGGGGG____________________", 0, 0.02, 0.4, 0.5, 0.8, 1, 0.95, 1.1)]
    public void The_engine_follows_throttle_and_ground(
        string tenths, double quietest, double loudest, double lowest, double highest,
        double idleQuietest, double idleLoudest, double idleLowest, double idleHighest)
    {
        using var game = HeadlessGame.Open();
        var data = game.World.Resources.Find<TruckAudioData>("sounds/vehicle")!;
        var engine = new EngineEnvelopes(data, game.World.Random);
        for (int i = 0; i < 30; i++) engine.Advance(false, true, World.FrameSeconds);
        foreach (char throttle in tenths)
            for (int i = 0; i < 3; i++) engine.Advance(throttle != '_', throttle != 'A', World.FrameSeconds);
        Assert.InRange(data.VolumeMapping.At(engine.Volume), quietest, loudest);
        Assert.InRange(1 + data.PitchMapping.At(engine.Pitch), lowest, highest);
        Assert.InRange(data.VolumeMapping.At(data.IdleLevel.GetVolume(engine.Volume)), idleQuietest, idleLoudest);
        Assert.InRange(1 + data.IdleLevel.GetPitch(engine.Volume), idleLowest, idleHighest);
    }

    [Fact]
    public void An_envelope_blends_into_the_next_even_when_the_game_stands_still()
    {
        var low = new TruckAudioCurve { Volume = Curve.Straight((0, 0.2f), (1, 0.2f)) };
        var high = new TruckAudioCurve { Volume = Curve.Straight((0, 0), (1, 1)), Length = 2, CrossFadeTime = 0.5f };
        var player = new TruckAudioCurvePlayer();
        player.Play(low);
        player.CrossFade(high);
        player.Advance(0.25f);
        Assert.Equal((0.1625f, 0.5f), (player.Volume, player.CrossFadeRatio));
        player.Advance(0.25f);
        Assert.Equal((0.25f, 0), (player.Volume, player.CrossFadeRatio));

        player.Play(low);
        player.CrossFade(high, 0);
        player.Advance(0);
        Assert.Equal(0, player.Volume);

        player.Play(low);
        player.PlayFromClosestVolume(high);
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
        Assert.InRange(audio.m_gravelLoop.Volume, 0.2, 1);

        EventRouter.Global.RouteEvent(AudioEventCode.SetVideoPlayingVolumeMultiplier, 0f);
        game.Run(seconds: 0.6);
        Assert.Equal((0, 0, 0), (audio.m_engineLoop.Volume, audio.m_idleLoop.Volume, audio.m_gravelLoop.Volume));
        EventRouter.Global.RouteEvent(AudioEventCode.SetVideoPlayingVolumeMultiplier);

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

    [Fact]
    public void Coins_in_a_row_climb_a_scale_and_keep_their_own_pitch()
    {
        using var game = HeadlessGame.Open();
        var coin = game.World.Create("Coin").AddSound("coin-1");
        coin.Pitch = 1.1f;
        var steps = new List<int>();
        foreach (double pause in new[] { 0, 0.2, 0.5, 0.2, 0.2, 0.2, 0.2, 0.7 })
        {
            game.Run(pause);
            CoinStreak.Play(coin);
            steps.Add((int)Math.Round(12 * Math.Log2(coin.Tune)));
        }
        Assert.Equal([0, 2, 4, 7, 9, 12, 12, 0], steps);
        Assert.Equal(1.1f, coin.Pitch);
    }

    [Fact]
    public void The_opponent_is_lower_and_quieter_and_heard_only_when_near()
    {
        using var game = HeadlessGame.Open();
        var player = game.AddVehicle().Owner.FindBelow<TruckAudio>()!;
        var opponent = game.AddVehicle(name: TruckController.k_opponentName).Owner.FindBelow<TruckAudio>()!;
        foreach (var audio in new[] { player, opponent }) ((TruckController)audio.TruckObject.Require<TruckController>()).RightInput = true;
        game.Run(seconds: 1);
        Assert.Equal(0.75, opponent.m_engineLoop.Pitch / player.m_engineLoop.Pitch, 2);
        Assert.Equal(0.65, opponent.m_engineLoop.Volume / player.m_engineLoop.Volume, 2);
        Assert.Equal((0, true), (player.m_engineLoop.Reach, opponent.m_engineLoop.Reach > 0));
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
        audio.Impact(200);
        Assert.Equal(isHeard, audio.m_shellImpact.Pitch == pitch);
    }

    [Fact]
    public void Flames_burst_roar_and_die_with_a_pop_or_two()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var resources = game.World.Resources;
        var sounds = truck.Owner.FindBelow<TruckAudio>()!.Owner.FindAllBelow<AudioSource>();
        var flame = sounds.Find(source => source.Clip == resources.Find<AudioClip>("sounds/flame"))!;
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
                var silent = pops.FindAll(pop => !pop.IsPlaying);
                game.World.Frame();
                heard += silent.Count(pop => pop.IsPlaying);
            }
            Assert.InRange(heard - before, 0, 2);
            Assert.False(flame.IsPlaying);
        }
        Assert.InRange(heard, 5, 16);
    }
}
