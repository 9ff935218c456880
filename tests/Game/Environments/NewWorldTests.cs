/*
 * Builds a world called Moon from data alone, races through it, and checks that its record reaches
 * the music, the dust, the grip and the animal call. The resources are changed in the callback of
 * Races.Open, so that the level is made from them.
 */
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class NewWorldTests
{
    [Fact]
    public void A_world_that_no_code_knows_is_raced_in_with_a_record_alone()
    {
        var dust = Color.Rgb(0x8090a0);
        using var game = Races.Open(world =>
        {
            // The copy keeps every value of the forest that isn't named below, and the forest
            // itself stays unchanged.
            var forest = world.Resources.Find<EnvironmentData>("worlds/Forest")!;
            world.Resources.Add("worlds/Moon", forest with
            {
                Land = forest.Land with { Hills = HillShape.Canyon }, Ground = forest.Ground with { Dust = dust, Grip = 0.8f },
                Music = ["canyon"], Call = new CallData(AudioEventCode.HawkCry, Chance: 1),
            });
            var sets = world.Resources.Find<SetLibraryData>("sets")!;
            // Only the first set moves to the new world; the others are kept as they are.
            world.Resources.Add("sets", sets with { Sets = [sets.Sets[0] with { Environment = new("Moon") }, .. sets.Sets[1..]] });
            world.Resources.Add("tracks/Forest1", new LevelData("")
            {
                Environment = new("Moon"),
                Sections = [Tracks.Hill(50), new(LevelSectionType.Booster), new(LevelSectionType.Ravine) { Width = 12, Bridge = BridgeType.Taut },
                    Tracks.Hill(30), new(LevelSectionType.Checkpoint)],
            });
        });
        var level = Game.Level!;
        Assert.Empty(LevelCheck.Run(level.Track));
        Assert.Same(game.World.Resources.Find<AudioClip>("sounds/music-canyon"), game.World.FindObject("Music")!.Require<AudioSource>().Clip);

        int calls = 0;
        // Subscribed before driving off, so that no call is missed.
        using var listening = EventRouter.Global.Subscribe((_, _) => calls++, AudioEventCode.HawkCry);
        game.Hold(Key.Right);
        game.RunUntil(() => level.PlayerPosition > 20);
        var wheel = Game.Player.Truck!.TruckController!.m_axles[0].m_left;
        var air = game.World.Resources.Find<EnvironmentData>("worlds/Moon")!.AirIn(mood: null);
        // Alpha is set to 1 so that only the lit dust colour is compared.
        Assert.Equal(SceneLighting.Lit(dust, air), wheel.m_groundDetector!.WheelSlipParticles[0].StartColor with { A = 1 });
        var vehicle = Game.Player.Truck.TruckController;
        // 0.8 is the grip given to the Moon above.
        Assert.Equal(vehicle.WheelFriction * (0.8f * vehicle.m_cityFrictionScale), wheel.m_wheelCollider.Require<CircleCollider>().Friction);
        game.RunUntil(() => level.PlayerHasFinished);
        // A chance of 1 must still give a single call in the whole race.
        Assert.Equal(1, calls);
    }
}
