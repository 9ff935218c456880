/*
 * Builds an endless-looking ground from three sine waves and drives a vehicle over it, to see how
 * far it gets and whether it stays whole. The seed alone decides the shape, so the same seed gives
 * the same hills. Run lets a Pilot steer with the help of HeightAt, advances the world frame by
 * frame and gathers the worst values on the way.
 */
using System.Numerics;
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

/// <summary>Hills as a wild track has them, only without an end.</summary>
internal sealed class Hills
{
    private readonly Vector3 m_phases;

    public Hills(ulong seed)
    {
        var random = new SeededRandom(seed);
        m_phases = new Vector3(random.Between(0, MathF.Tau), random.Between(0, MathF.Tau), random.Between(0, MathF.Tau));
        // 1700 points, from x = -50 to 1649.
        Ground = [.. Enumerable.Range(-50, 1700).Select(x => new Vector2(x, WaveAt(x)))];
    }

    /// <summary>A point for each unit of x.</summary>
    public Vector2[] Ground { get; }

    public sealed record Result(float Distance, Vector2 End, float? MascotLostAt, float DeepestWheel);

    public float HeightAt(float x)
    {
        // The upper limit stays just below the last index, so that the next point exists too. At x
        // = 10.25 the place is 60.25, a quarter of the way from point 60 to 61.
        float place = Math.Clamp(x - Ground[0].X, 0, Ground.Length - 1.01f);
        return Exact.Lerp(Ground[(int)place].Y, Ground[(int)place + 1].Y, place - (int)place);
    }

    public Result Run(string vehicle, float seconds)
    {
        using var drive = new Drive(vehicle, Ground);
        var truck = drive.Truck;
        var pilot = new Pilot(truck, HeightAt);
        drive.Place(5, HeightAt(5));
        float? lost = null;
        float deepest = 0;
        for (float time = 0; time < seconds; time += World.FrameSeconds)
        {
            pilot.Steer();
            drive.World.Frame();
            // Only the first moment is kept, as the truck may stay dead for all later frames.
            if (truck.IsDead) lost ??= time;
            foreach (var axle in truck.m_axles) deepest = MathF.Max(deepest, MathF.Max(Depth(axle, axle.m_left), Depth(axle, axle.m_right)));
        }
        return new Result(truck.PlayerPosition, truck.RigidBodyNear.Position, lost, deepest);
    }

    // Three waves of different lengths, which rise with the distance.
    private float WaveAt(float x) => Math.Clamp((x - 10) / 200, 0, 1)
        * (4 * Exact.Sin(x * 0.09f + m_phases.X) + 1.6f * Exact.Sin(x * 0.23f + m_phases.Y) + 0.35f * Exact.Sin(x * 0.7f + m_phases.Z));

    /// <summary>How far the wheel is in the ground.</summary>
    private float Depth(TruckController.Axle axle, TruckController.AxleWheel wheel)
    {
        var place = wheel.m_wheelJoint!.Connected!.Position;
        float nearest = float.MaxValue;
        // The nearest point of a slope lies beside the wheel, not below it, so one unit to each
        // side is searched in steps of 0.05.
        for (float x = place.X - 1; x <= place.X + 1; x += 0.05f) nearest = MathF.Min(nearest, Vector2.Distance(place, new Vector2(x, HeightAt(x))));
        // With a radius of 0.4, a middle 0.3 above the ground gives 0.1, and one 0.1 below it
        // gives 0.5. A wheel in the air gives a negative depth.
        return axle.m_wheelRadius + (HeightAt(place.X) > place.Y ? nearest : -nearest);
    }
}
