/*
 * Compares ways of driving at a raised drawbridge by the time they take. Cross runs one attempt
 * from the start of the run-up, calling the given driving method before each frame, and returns
 * the time at which the vehicle is well past the bridge, or k_patience if it is lost or stuck. The
 * first two attempts must both get across, the braking Driver sooner; the last two never wait and
 * must not arrive.
 */
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

/// <summary>A drawbridge that is up, on a level road.</summary>
public sealed class RaisedBridgeTests
{
    private const float k_runUp = 140, k_late = 45, k_waiting = 9;      // distances before the bridge
    private const float k_patience = 30;

    [Theory]
    [InlineData("MonsterRod", true)]
    [InlineData("Bouncer", true)]
    [InlineData("Bouncer", false)]
    [InlineData("BigRig", true)]
    public void Who_brakes_early_is_across_well_before_who_stops_at_the_water_and_who_never_brakes_falls_in(string vehicle, bool isPlayer)
    {
        using var game = HeadlessGame.Open();
        var world = game.World;
        var level = game.AddLevel(new LevelData("") { Sections = [Tracks.Hill(k_runUp), .. new Piece("drawbridge up").Lay(), Tracks.Hill(100)] });
        var truck = game.AddVehicle(level, isPlayer, vehicle);
        var bridge = level.m_levelSections.Find(section => section.m_type == LevelSection.LevelSectionType.Drawbridge)!;
        var deck = level.Track.FindAssets<DrawBridgeSection>().First(it => it.IsPlayers == isPlayer);
        float bank = bridge.m_startPos.X;

        float early = Cross(new Driver(level, truck, new Power(vehicle)).Drive), late = Cross(StopAtTheWater);
        Assert.InRange(late - early, 1.2f, 4);
        // An exact comparison works here, as a crossing always returns less than k_patience and a
        // failure returns that very constant.
        Assert.Equal(k_patience, Cross(() => truck.RightInput = true));
        Assert.Equal(k_patience, Cross(() => truck.RightInput = truck.LeftInput = true));

        float Cross(Action drive)
        {
            // The order matters: the vehicle leaves the bridge, a frame passes, and only then is
            // the bridge reset for this attempt.
            truck.Drop(bank - k_runUp);
            world.Frame();
            level.Track.Reset();
            for (float time = 0; time < k_patience && !truck.IsDead; time += World.FrameSeconds)
            {
                if (truck.PlayerPosition > bridge.m_endPos.X + 20) return time;
                drive();
                world.Frame();
            }
            return k_patience;
        }

        void StopAtTheWater()
        {
            // The distance is taken to the waiting point, 9 before the water, and not to the water
            // itself.
            float way = bank - k_waiting - truck.PlayerPosition, speed = truck.RigidBodyNear.Velocity.X;
            // Gas is held until 45 before the bridge, and after that for as long as a braking of 8
            // could still stop the vehicle in time. With 20 left the limit is 2 * 8 * 20 = 320, so
            // it brakes from a speed of about 18. Beyond the point the limit is negative and it
            // brakes at any speed.
            bool isEarly = way > k_late - k_waiting || speed * speed < 2 * 8 * way;
            truck.RightInput = deck.SecondsToClose <= 0 || isEarly;
            truck.LeftInput = !truck.RightInput && speed > 0.5f;
        }
    }
}
