using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Hills as a wild track has them, only without an end.</summary>
internal sealed class Hills
{
    private readonly Vector3 m_phases;

    public Hills(ulong seed)
    {
        var random = new SeededRandom(seed);
        m_phases = new Vector3(random.Between(0, MathF.Tau), random.Between(0, MathF.Tau), random.Between(0, MathF.Tau));
        Ground = [.. Enumerable.Range(-50, 1700).Select(x => new Vector2(x, WaveAt(x)))];
    }

    /// <summary>A point for each unit of x.</summary>
    public Vector2[] Ground { get; }

    /// <summary>Jolt: the largest change of the body's spin within a frame.</summary>
    public sealed record Result(float Distance, Vector2 End, float? MascotLostAt, float DeepestWheel, float RoughestJolt, float InAir);

    /// <summary>One minute on each of some.</summary>
    public static void Print(string[] vehicles)
    {
        Console.WriteLine("vehicle    hills   distance   mascot lost   deepest wheel   roughest jolt   in the air");
        var hills = from vehicle in vehicles from seed in Enumerable.Range(1, 4) select (vehicle, seed);
        foreach (var ((vehicle, seed), run) in hills.AsParallel().AsOrdered().Select(hill => (hill, new Hills((ulong)hill.seed).Run(hill.vehicle, 60))))
            Console.WriteLine($"{vehicle,-11}{seed,5}{run.Distance,11:F0}{(run.MascotLostAt is { } second ? $"after {second:F0} s" : "no"),14}"
                + $"{run.DeepestWheel,16:F2}{run.RoughestJolt,14:F0}°/s{run.InAir,11:F0} s");
    }

    public float HeightAt(float x)
    {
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
        float deepest = 0, inAir = 0, rough = 0, spin = 0;
        for (float time = 0; time < seconds; time += World.FrameSeconds)
        {
            pilot.Steer();
            drive.World.Frame();
            if (truck.IsDead) lost ??= time;
            if (!truck.AreWheelsGrounded) inAir += World.FrameSeconds;
            foreach (var axle in truck.m_axles) deepest = MathF.Max(deepest, MathF.Max(Depth(axle, axle.m_left), Depth(axle, axle.m_right)));
            rough = MathF.Max(rough, MathF.Abs(truck.RigidBodyNear.AngularVelocity - spin));
            spin = truck.RigidBodyNear.AngularVelocity;
        }
        return new Result(truck.PlayerPosition, truck.RigidBodyNear.Position, lost, deepest, rough, inAir);
    }

    // Three waves of different lengths, which rise with the distance.
    private float WaveAt(float x) => Math.Clamp((x - 10) / 200, 0, 1)
        * (4 * Exact.Sin(x * 0.09f + m_phases.X) + 1.6f * Exact.Sin(x * 0.23f + m_phases.Y) + 0.35f * Exact.Sin(x * 0.7f + m_phases.Z));

    /// <summary>How far the wheel is in the ground.</summary>
    private float Depth(TruckController.Axle axle, TruckController.AxleWheel wheel)
    {
        var place = wheel.m_wheelJoint!.Connected!.Position;
        float nearest = float.MaxValue;
        for (float x = place.X - 1; x <= place.X + 1; x += 0.05f) nearest = MathF.Min(nearest, Vector2.Distance(place, new Vector2(x, HeightAt(x))));
        return axle.m_wheelRadius + (HeightAt(place.X) > place.Y ? nearest : -nearest);
    }
}
