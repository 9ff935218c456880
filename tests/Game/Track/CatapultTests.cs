/*
 * Drives a truck over a catapult between two hills, once without stopping and once after a rest on
 * the plate, and compares where it lands. Both flights are made twice, to show that resetting the
 * track makes the catapult ready again.
 */
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class CatapultTests
{
    private const float k_start = 60, k_plate = k_start + 3.5f, k_hinge = k_start + 25;

    [Fact]
    public void It_throws_everybody_and_furthest_who_has_stood_still_in_every_run()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(
            new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(k_start), new(LevelSectionType.Catapult), Tracks.Hill(100)] });
        var truck = game.AddVehicle(level);
        for (int run = 0; run < 2; run++)
        {
            float hasty = Fly(game, level, truck, wait: 0), patient = Fly(game, level, truck, wait: 1.2f);
            Assert.InRange(hasty, k_hinge + 8, k_hinge + 18);
            Assert.InRange(patient, k_hinge + 22, k_hinge + 36);
        }
    }

    /// <summary>Returns the x at which the vehicle lands.</summary>
    private static float Fly(HeadlessGame game, Level level, TruckController truck, float wait)
    {
        truck.Drop(40);
        level.Track.Reset();
        game.World.Frame();
        Assert.All(level.Track.FindAssets<CatapultSection>(), arm => Assert.False(arm.IsLaunched));
        // A flight is over when the truck is past the hinge and its wheels touch the ground.
        while (truck.PlayerPosition < k_hinge || !truck.AreWheelsGrounded)
        {
            bool waits = truck.PlayerPosition > k_plate && wait > 0;
            if (waits) wait -= Engine.World.FrameSeconds;
            // Who means to wait approaches at a speed of about 3, so that he can stop on the
            // plate, and gives full gas once the wait is used up.
            truck.RightInput = !waits && (wait <= 0 || truck.RigidBodyNear.Velocity.X < 3);
            // Braking ends at 0.3, before the truck would roll backward.
            truck.LeftInput = waits && truck.RigidBodyNear.Velocity.X > 0.3f;
            game.World.Frame();
        }
        Assert.False(truck.IsDead);
        return truck.PlayerPosition;
    }
}
