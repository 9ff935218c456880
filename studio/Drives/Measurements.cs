/*
 * Puts a vehicle through short driving tests and gathers the results in one record. Of hands each
 * test a function that sets the vehicle on a given ground, and each test opens and disposes drives
 * of its own, so none inherits speed or position from another. Most tests place the vehicle, hold
 * a pedal and wait for a condition with a time limit. Where a time is measured, NaN means that the
 * limit came first. Print does this for several vehicles and writes a table.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>What a vehicle can do while the gas or the brake is simply held.</summary>
internal sealed record Measurements(
    string Vehicle, float TopSpeed, float SecondsTo10, float MetresIn10Seconds, float SecondsToStop, float ReverseSpeed,
    float SteepestClimb, float SecondsForAirTurn,
    float RestHeight, float NoseLift, float Drift, float Rebound, float SecondsToFall, float Shove)
{
    public static void Print(string[] vehicles)
    {
        Console.WriteLine("vehicle    top speed   to 10 m/s   in 10 s   and to 0   reverse   steepest climb   air turn"
            + "   rest height   nose lift   drift in air   rebound   to fall 10 m   shoves");
        // The vehicles are measured in parallel, and AsOrdered keeps the rows in the order of the
        // names.
        foreach (var row in vehicles.AsParallel().AsOrdered().Select(vehicle => Of(vehicle)))
            Console.WriteLine($"{row.Vehicle,-11}{row.TopSpeed,5:F1} m/s{row.SecondsTo10,10:F2} s{row.MetresIn10Seconds,8:F0} m{row.SecondsToStop,9:F2} s"
                + $"{row.ReverseSpeed,6:F1} m/s{row.SteepestClimb,16:F0}°{row.SecondsForAirTurn,9:F2} s{row.RestHeight,14:F2}{row.NoseLift,11:F1}°"
                + $"{row.Drift,12:F0}°/s{row.Rebound,8:F2} m{row.SecondsToFall,14:F2} s{row.Shove,7:F1} m");
    }

    /// <param name="handling">None: as it is without upgrades.</param>
    public static Measurements Of(string vehicle, Handling? handling = null)
    {
        // Carries the vehicle and its handling along, so that the tests only have to choose their
        // ground.
        Drive PutOn(Vector2[] ground) => new(vehicle, ground, handling);
        var start = Accelerate(PutOn);
        return new Measurements(
            vehicle, start.TopSpeed, start.SecondsTo10, start.Metres, Brake(PutOn), Reverse(PutOn), Climb(PutOn), TurnInAir(PutOn),
            start.RestHeight, start.NoseLift, DriftInAir(PutOn), Bounce(PutOn), Fall(PutOn), Push(PutOn));
    }

    /// <summary>
    /// One drive yields five values, so the order of its steps matters: rest, gas up to 10 m/s,
    /// then the remaining time.
    /// </summary>
    private static (float TopSpeed, float SecondsTo10, float Metres, float RestHeight, float NoseLift) Accelerate(Func<Vector2[], Drive> putOn)
    {
        using var drive = putOn(Drive.Flat);
        var near = drive.Truck.RigidBodyNear;
        var far = drive.Truck.RigidBodyFar;
        drive.Place(5);
        // The springs have to settle first, for the height and angle at rest are what the nose
        // lift is measured against.
        drive.Run(4);
        float restHeight = (near.Position.Y + far.Position.Y) / 2, restAngle = near.Angle, start = near.Position.X, lift = 0;
        drive.Truck.RightInput = true;
        // The lift is the greatest angle above rest on the way to 10 m/s. What the nose does later
        // does not count.
        float to10 = drive.UntilSpeed(10, atMost: 20, watch: () => lift = MathF.Max(lift, near.Angle - restAngle)) ?? float.NaN;
        // Fills up ten seconds from the start of the gas: after 3.2 s to 10 m/s, another 6.8 s.
        // The top speed is read five seconds later, after 15 s of gas.
        drive.Run(10 - to10);
        float metres = near.Position.X - start;
        drive.Run(5);
        return (drive.Speed, to10, metres, restHeight, lift);
    }

    /// <summary>From 10 m/s.</summary>
    private static float Brake(Func<Vector2[], Drive> putOn)
    {
        using var drive = putOn(Drive.Flat);
        drive.Place(5);
        drive.Truck.RightInput = true;
        drive.Until(() => drive.Speed >= 10, atMost: 20);
        float speed = drive.Speed;
        drive.Truck.RightInput = false;
        drive.Truck.LeftInput = true;
        // The gas is released at the first speed found to be 10 or more, so the time is scaled to
        // exactly 10 m/s: 2.05 s from 10.25 m/s count as 2 s.
        return (drive.UntilSpeed(0, atMost: 20) ?? float.NaN) * 10 / speed;
    }

    private static float Reverse(Func<Vector2[], Drive> putOn)
    {
        using var drive = putOn(Drive.Flat);
        drive.Place(5);
        drive.Truck.LeftInput = true;
        drive.Run(15);
        // Speed is negative when driving backwards, and the table shows it as a positive number.
        return -drive.Speed;
    }

    /// <summary>From a standing start at the foot.</summary>
    private static float Climb(Func<Vector2[], Drive> putOn)
    {
        // Halves the range between a slope that counts as climbed and one that counts as too
        // steep, until they are one degree apart. The first try is 45°, and six or seven tries are
        // enough. Neither limit is tried itself, so the result lies between 10 and 79, and 10 can
        // also mean less.
        int easy = 10, tooSteep = 80;
        while (tooSteep - easy > 1)
        {
            int degrees = (easy + tooSteep) / 2;
            if (Climbs(putOn, degrees)) easy = degrees;
            else tooSteep = degrees;
        }
        return easy;
    }

    private static bool Climbs(Func<Vector2[], Drive> putOn, float degrees)
    {
        const float foot = 20, length = 60;
        var (y, x) = Exact.SinCos(float.DegreesToRadians(degrees));
        // Flat ground up to the foot, then a straight slope 60 m long.
        using var drive = putOn([new(-100, 0), new(foot, 0), new Vector2(foot, 0) + new Vector2(x, y) * length]);
        // So close to the foot that there is hardly any run-up, which would carry the vehicle up a
        // steeper slope.
        drive.Place(foot - 2.5f);
        drive.Run(1);
        drive.Truck.RightInput = true;
        // Climbed means 70 % of the way up, so the end of the slope is not reached: at 60° the
        // mark is at 20 + 30 x 0.7 = 41 m.
        return drive.Until(() => drive.Truck.PlayerPosition > foot + x * length * 0.7f, atMost: 25) != null;
    }

    private static float TurnInAir(Func<Vector2[], Drive> putOn)
    {
        using var drive = putOn(Drive.Flat);
        drive.Place(5, ground: 400);
        drive.Run(0.5f);        // a pedal turns with all it has when it is pressed up there
        drive.Truck.RightInput = true;
        // The angle has to count on through the whole turn, without starting again at 180°, for
        // this to be reached.
        return drive.Until(() => drive.Truck.RigidBodyNear.Angle >= 360, atMost: 9) ?? float.NaN;
    }

    /// <summary>By how many degrees a second the nose rises in the air while the gas is still held from the ground.</summary>
    private static float DriftInAir(Func<Vector2[], Drive> putOn)
    {
        using var drive = putOn(Drive.Flat);
        drive.Place(5);
        drive.Truck.RightInput = true;
        drive.Run(1);
        // The vehicle is lifted from the ground with the gas already down, unlike in TurnInAir,
        // where it is pressed in the air.
        drive.Place(5, ground: 400);
        drive.Truck.RightInput = true;
        drive.Run(2);
        return drive.Truck.RigidBodyNear.AngularVelocity;
    }

    /// <summary>How high its springs throw it after a fall of three metres.</summary>
    private static float Bounce(Func<Vector2[], Drive> putOn)
    {
        using var drive = putOn(Drive.Flat);
        drive.Place(5, ground: 3);
        var body = drive.Truck.RigidBodyNear;
        // The wheels touch while the body is still sinking into the springs. Only when it starts
        // to rise has it passed its lowest point, and when it stops rising it is at the top. The
        // rebound therefore includes the way the springs push it while the wheels are still down.
        drive.Until(() => drive.Truck.AreWheelsGrounded, atMost: 3);
        drive.Until(() => body.Velocity.Y > 0, atMost: 3);
        float lowest = body.Position.Y;
        drive.Until(() => body.Velocity.Y <= 0, atMost: 3);
        return body.Position.Y - lowest;
    }

    /// <summary>Over ten metres: enough to see what wings do.</summary>
    private static float Fall(Func<Vector2[], Drive> putOn)
    {
        using var drive = putOn(Drive.Flat);
        drive.Place(5, ground: 50);
        var body = drive.Truck.RigidBodyNear;
        float start = body.Position.Y;
        // Measured from where the body starts, not from the ground, which is far enough below not
        // to end the fall early.
        return drive.Until(() => body.Position.Y <= start - 10, atMost: 5) ?? float.NaN;
    }

    /// <summary>How far it shoves a heavy block in three seconds of gas, from a standing start close to it.</summary>
    private static float Push(Func<Vector2[], Drive> putOn)
    {
        const float place = 10, mass = 3;
        var size = new Vector2(3);
        using var drive = putOn(Drive.Flat);
        drive.Place(5);
        // The block is a square of 3 m whose middle is half its height above the ground, so it
        // stands on it. Its near side is at 8.5 m, and the vehicle starts at 5 m.
        var pushed = drive.World.Create("Block", block =>
        {
            block.Layer = CollisionLayers.Only(CollisionLayers.k_player);
            block.Add<Body>().Mass = mass;
            block.Add<BoxCollider>().Size = size;
        }, localPose: Pose.At(place, size.Y / 2));
        // Lets vehicle and block come to rest before the gas.
        drive.Run(1);
        drive.Truck.RightInput = true;
        drive.Run(3);
        return pushed.Position.X - place;
    }
}
