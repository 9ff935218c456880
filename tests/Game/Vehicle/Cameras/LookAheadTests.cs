/*
 * Drives whole stretches with a simulated driver and checks that the player sees what comes in
 * time to act. After each frame the loops ask whether this is a moment that counts, and only then
 * does AssertSeen project the place onto the screen. Each loop counts its looks, because a drive
 * without such a moment would otherwise pass without having checked anything.
 */
using System.Numerics;
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

public sealed class LookAheadTests
{
    [Theory]
    [InlineData("Forest1", 320)]        // far over a valley
    [InlineData("Forest2", 240)]        // down from a steep ramp
    public void Whoever_comes_down_sees_in_time_where_and_keeps_the_mascot_in_sight(string stage, float end)
    {
        const float Late = 0.4f, Soon = 0.5f, Hop = 1.5f;       // seconds
        const string Vehicle = "Vossik";
        int[] parts = [1, 1, 1, 1];
        using var race = Race.Prepare(stage, Vehicle, parts, quality: 0);
        using var visit = race.World.Enter();
        var drive = Skill.Ordinary.Steer(race, new Power(Vehicle, Race.HandlingOf(Vehicle, parts)), day: 1);
        var truck = race.Truck;
        var line = race.Level.Line;
        int looks = 0;
        // Adds up the time since the wheels last touched the ground; any contact sets it back to
        // 0.
        for (float flown = 0; truck.PlayerPosition < end && !truck.IsDead; flown = truck.AreWheelsGrounded ? 0 : flown + World.FrameSeconds)
        {
            drive();
            race.World.Frame();
            // Only long jumps count, after at least 1.5 s in the air, and only the few frames in
            // which 0.4 to 0.5 s are left before the landing.
            if (flown < Hop || Jump.SecondsLeft(truck, line) is < Late or > Soon) continue;
            looks++;
            float x = Jump.PlaceOfLanding(truck, line);
            AssertSeen(new Vector3(x, line.HeightAt(x), -Course.k_lane));
            AssertSeen(truck.PlaceOfMascot!.Value);
        }
        Assert.False(truck.IsDead);
        Assert.True(looks > 0);
    }

    [Fact]
    public void Whoever_comes_near_a_boulder_over_the_road_sees_all_of_it()
    {
        const float Place = 120, Above = 8, Radius = 1.5f, Near = 10, Falling = 4;
        using var game = HeadlessGame.Open();
        var boulder = new PropPlace(LevelSection.Prop.PropType.Boulder, Place, Above) { WaitForTrigger = true, Trigger = -6 };
        var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.Canyon, Sections = [Tracks.Hill(200) with { Props = [boulder] }] });
        var truck = game.AddVehicle(level);
        truck.Drop(20);
        var driver = new Driver(level, truck, new Power("Vossik"));
        int looks = 0;
        for (float time = 0; time < 20 && truck.PlayerPosition < Place - Falling; time += World.FrameSeconds)
        {
            driver.Drive();
            game.World.Frame();
            // Looks are taken from 110 to 116, the last stretch before the boulder at 120. The
            // point checked is its top, at 8 + 1.5 = 9.5.
            if (truck.PlayerPosition < Place - Near) continue;
            looks++;
            AssertSeen(new Vector3(Place, Above + Radius, -Course.k_lane));
        }
        Assert.True(looks > 0);
    }

    [Fact]
    public void Whoever_overlooks_the_red_sign_sees_a_raised_bridge_in_time_to_stop()
    {
        const string Stage = "Forest19";        // where vehicles come with the most speed
        const float Early = 2;                  // seconds
        var entry = new Entry(Stage, Drive.VehiclesOn(Stage)[0]);
        foreach (int day in (int[])[1, 2, 3])
        {
            var bridge = Assert.Single(Unwarned.Run(entry, day));
            Assert.True(bridge.HasArrived);
            // The bridge must come into view more than two seconds of driving ahead: at 20 m/s,
            // more than 40 m before it.
            Assert.True(bridge.Way > Early * bridge.Speed, $"seen {bridge.Way:F0} m before it, at {bridge.Speed:F0} m/s");
        }
    }

    private static void AssertSeen(Vector3 place)
    {
        // Turns pixels into shares of the screen, with 0 at the top; the depth is divided by 1 and
        // stays as it is.
        var share = Camera.Main!.ToScreen(place) / new Vector3(World.Current.Screen.Size, 1);
        Assert.InRange(share.X, 0, 1);
        Assert.InRange(share.Y, 0.08f, 1);      // above are the instruments
    }
}
