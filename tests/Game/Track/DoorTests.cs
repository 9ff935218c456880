/*
 * Drives a truck through a door at a steady pace, fast enough to break it or slow enough to have
 * it opened. Everything is done twice, since the reset between the runs must mend the door and
 * clear its pieces.
 */
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class DoorTests
{
    [Theory]
    [InlineData(11, true)]
    [InlineData(4, false)]
    public void It_breaks_for_who_is_fast_and_opens_for_who_is_slow_in_every_run(float pace, bool breaks)
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(
            new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(60), new(LevelSectionType.DoorDrop), Tracks.Hill(60)] });
        var truck = game.AddVehicle(level);
        for (int run = 0; run < 2; run++)
        {
            truck.Drop(40);
            level.Track.Reset();
            game.World.Frame();
            var doors = level.Track.FindAssets<DoorDropSection>().ToList();
            Assert.DoesNotContain(doors, door => door.IsBroken);
            double entered = 0;
            while (truck.PlayerPosition < 80)
            {
                // Switching the gas on and off around the wanted speed keeps the truck near it.
                truck.RightInput = truck.RigidBodyNear.Velocity.X < pace;
                game.World.Frame();
                // The last time noted is that of the frame before the truck reaches 60, where the
                // section begins.
                if (truck.PlayerPosition < 60) entered = game.World.Time.Now;
            }
            Assert.False(truck.IsDead);
            Assert.Equal(breaks ? 1 : 0, doors.Count(door => door.IsBroken));
            // The mean speed over 20 units may be off by a fifth: from 8.8 to 13.2 at a pace of
            // 11.
            Assert.InRange(20 / (game.World.Time.Now - entered), pace * 0.8, pace * 1.2);       // the door slows the vehicle down only for a moment
            Assert.Equal(breaks, PiecesOf(doors) > 0);
            truck.RightInput = true;
            game.Run(3);
            Assert.Equal(0, PiecesOf(doors));       // the pieces don't follow the vehicle
        }
    }

    private static int PiecesOf(List<DoorDropSection> doors) => doors.Sum(door => door.m_debris.Count(piece => piece.Owner.IsActive));
}
