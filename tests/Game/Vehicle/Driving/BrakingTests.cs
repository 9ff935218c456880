/*
 * Tests braking with whole vehicles: on a track with hills, a dive and a bridge they must come to
 * a stop upright, and a Buggy must stand on its nose for a while on flat ground. The first test
 * brings one truck up to speed again for each braking place, with two levels of parts. The second
 * measures the time between the rear wheels' leaving the ground and their return.
 */
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

public sealed class BrakingTests
{
    public static TheoryData<string> Vehicles => [.. Drive.Vehicles];

    [Theory]
    [MemberData(nameof(Vehicles))]
    public void Wherever_a_vehicle_brakes_it_stops_on_its_wheels(string vehicle)
    {
        const float RunUp = 60, Start = 5, Step = 12, Speed = 17, Patience = 20;
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("")
        {
            Sections = [Tracks.Hill(RunUp), .. new Piece("dive 12").Lay(), .. new Piece("bridge taut 12").Lay(), Tracks.Hill(100)],
        });
        var truck = game.AddVehicle(level, vehicle: vehicle);
        foreach (int parts in (int[])[3, 12])
        {
            truck.Apply(Race.HandlingOf(vehicle, Parts.All(parts)));
            // Braking places follow each other every 12 units, from the end of the run-up to 100
            // units before the track's end: 60, 72, 84 and so on.
            for (float place = RunUp; place < level.GetLevelDistance() - 100; place += Step)
            {
                truck.Drop(Start);
                game.Run(0.5);
                float time = 0;
                // Braking starts past the place and with wheels down at both ends, as a brake
                // pressed in the air would turn the vehicle instead.
                for (; time < Patience && (truck.PlayerPosition < place || !truck.StandsBehind || !truck.StandsInFront); time += World.FrameSeconds)
                {
                    // Gas keeps the speed near 17, and past the place the truck coasts until it
                    // stands on both ends.
                    truck.RightInput = truck.PlayerPosition < place && truck.RigidBodyNear.Velocity.X < Speed;
                    game.World.Frame();
                }
                Assert.True(time < Patience && !truck.IsDead, $"With parts at {parts}, it doesn't reach {place:F0}.");
                truck.RightInput = false;
                truck.LeftInput = true;
                for (time = 0; time < Patience && !truck.IsDead && truck.RigidBodyNear.Velocity.X > 0; time += World.FrameSeconds) game.World.Frame();
                // An upward part above 0.5 means a lean of less than 60 degrees.
                Assert.True(time < Patience && !truck.IsDead && truck.RigidBodyNear.Up.Y > 0.5f,
                    $"With parts at {parts}, braking at {place:F0} ends at {truck.PlayerPosition:F0}, leaning by {truck.RigidBodyNear.Angle:F0} degrees.");
            }
        }
    }

    [Fact]
    public void A_hard_brake_holds_a_Buggy_on_its_nose_long_enough_for_a_stunt()
    {
        using var drive = new Drive("Buggy", Drive.Flat, Race.HandlingOf("Buggy", Parts.All(3)));
        drive.Place(5);
        drive.Truck.RightInput = true;
        Assert.NotNull(drive.UntilSpeed(16, atMost: 20));
        drive.Truck.RightInput = false;
        drive.Truck.LeftInput = true;
        Assert.NotNull(drive.Until(() => !drive.Truck.StandsBehind, atMost: 0.5f));
        // A rear that doesn't come down within 3 seconds gives null, which becomes 0 and fails the
        // range.
        Assert.InRange(drive.Until(() => drive.Truck.StandsBehind, atMost: 3) ?? 0, 1.1f, 2);
    }
}
