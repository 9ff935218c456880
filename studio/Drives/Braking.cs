using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Whether the wheels keep off the brake pedal of the display while a driver stops again and again, as hard as possible.</summary>
internal static class Braking
{
    private const int k_parts = 4, k_until = 60;                // seconds of the race
    private const float k_run = 4, k_rest = 1.2f;               // seconds before and after each stop
    private const float k_fast = 8, k_stopped = 1;

    // The pedal's place in a picture of this size, from the lower left corner.
    private static readonly Vector2 s_picture = new(1280, 720), s_pedalFrom = new(20, 20), s_pedalTo = new(136, 132);

    public static void Print(string vehicle)
    {
        foreach (string stage in Drive.Stages.Where(stage => Drive.VehiclesOn(stage).Contains(vehicle)).Take(3)) Print(vehicle, stage);
    }

    private static void Print(string vehicle, string stage)
    {
        int[] parts = [k_parts, k_parts, k_parts, k_parts];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        using var race = Race.Prepare(stage, vehicle, parts, quality: 0);
        using var visit = race.World.Enter();
        var drive = Skill.Excellent.Steer(race, power, day: 1);
        var truck = race.Truck;
        int stops = 0;
        float rested = 0, touching = 0, deepest = 0;
        bool isBraking = false;
        while (!truck.IsDead && !race.Level.PlayerHasFinished && race.Level.RaceTime < k_until)
        {
            float speed = truck.RigidBodyNear.Velocity.X;
            if (!isBraking && race.Level.RaceTime > rested + k_run && truck.AreWheelsGrounded && speed > k_fast)
            {
                isBraking = true;
                stops++;
            }
            if (isBraking && speed < k_stopped)
            {
                isBraking = false;
                rested = race.Level.RaceTime + k_rest;
            }
            if (isBraking || race.Level.RaceTime < rested) (truck.RightInput, truck.LeftInput) = (false, isBraking);
            else drive();
            race.World.Frame();
            float depth = DepthOf(truck);
            if (depth > 0) touching += World.FrameSeconds;
            deepest = MathF.Max(deepest, depth);
        }
        Console.WriteLine($"{vehicle,-12}{stage,-9}{stops,3} stops{touching,8:F2} s on the pedal, up to {deepest:F0} pixels");
    }

    /// <summary>How far a wheel reaches over a pedal.</summary>
    internal static float DepthOf(TruckController truck)
    {
        float deepest = 0;
        foreach (var axle in truck.m_axles)
            foreach (var side in axle.m_sides)
            {
                var place = side.m_wheelCollider.Position;
                var middle = OnPicture(place);
                float radius = OnPicture(place + new Vector3(0, axle.m_wheelRadius, 0)).Y - middle.Y;
                middle.X = MathF.Min(middle.X, s_picture.X - middle.X);         // the gas is at the other side
                deepest = MathF.Max(deepest, radius - Vector2.Distance(middle, Vector2.Clamp(middle, s_pedalFrom, s_pedalTo)));
            }
        return deepest;
    }

    private static Vector2 OnPicture(Vector3 place)
    {
        var seen = Camera.Main!.ToScreen(place);
        var size = World.Current.Screen.Size;
        return new Vector2(seen.X, size.Y - seen.Y) / size * s_picture;
    }
}
