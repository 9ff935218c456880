/*
 * Checks the parked cars that vehicles crush: when their zones wake, how flat they stay, and when
 * they crunch. Both tests build the same level through AddCars, drop a vehicle at a distance
 * before the cars and read the zones and the audio source of one CarCrushController. Track.Reset
 * is what makes a crushed car whole again.
 */
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class ParkedCarTests
{
    /// <summary>
    /// Length of the hill before the cars, and so the place where they begin.
    /// </summary>
    private const float k_start = 100;

    [Fact]
    public void It_rests_until_a_vehicle_is_near_stays_flat_and_is_whole_in_the_next_run()
    {
        using var game = HeadlessGame.Open();
        var level = AddCars(game);
        var truck = game.AddVehicle(level);
        var car = level.Track.FindAssets<CarCrushController>().First();
        truck.Drop(k_start - 25);
        game.Run(0.5);
        Assert.All(car.m_zones, zone => Assert.Equal(BodyMotion.Kinematic, zone.Body.Motion));

        truck.Drop(k_start - 12);
        truck.RightInput = true;
        game.Run(5);
        Assert.All(car.m_zones, zone => Assert.Equal(BodyMotion.Dynamic, zone.Body.Motion));
        Assert.All(car.m_zones, zone => Assert.InRange(zone.Crush, 0.3f, 1));

        truck.RightInput = false;
        // The vehicle has to be off the cars before they are reset, or it could press them down
        // again in the half second before the check.
        truck.Drop(k_start - 12);
        level.Track.Reset();
        game.Run(0.5);
        Assert.All(car.m_zones, zone => Assert.Equal(0, zone.Crush));
    }

    [Fact]
    public void It_crunches_for_as_long_as_it_is_pressed_down_and_no_longer()
    {
        using var game = HeadlessGame.Open();
        var level = AddCars(game);
        game.AddVehicle(level).Drop(k_start - 12);
        game.Run(1);
        var car = level.Track.FindAssets<CarCrushController>().First(car => car.Owner.IsActive);
        float length = car.m_audioSource.Clip!.Seconds;
        Assert.False(car.m_audioSource.IsPlaying);
        int silentFrames = 0;
        // Twice the length of the clip: a sound that was played only once would leave about half
        // of these frames silent.
        for (float time = 0; time < 2 * length; time += World.FrameSeconds)
        {
            // The test lowers one zone by hand a little in each frame, so the pressing goes on
            // evenly and does not depend on how a vehicle moves.
            car.m_zones[0].Body.Owner.LocalPosition -= new System.Numerics.Vector3(0, 0.006f, 0);
            game.World.Frame();
            if (!car.m_audioSource.IsPlaying) silentFrames++;
        }
        Assert.InRange(silentFrames, 0, 2);         // there may be a short gap between two sounds
        // The last sound may play to its end, but no new one may start once the zone is left
        // alone.
        game.Run(length + 0.1f);
        Assert.False(car.m_audioSource.IsPlaying);
    }

    private static Level AddCars(HeadlessGame game) => game.AddLevel(new LevelData("")
    {
        Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(k_start), new(LevelSectionType.CarCrushing), Tracks.Hill(100)],
    });
}
