using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>The last seconds of every driver who is lost on a stage: is it the vehicle, or the driver?</summary>
internal static class Accidents
{
    private const int k_races = 12, k_threads = 3;
    private const float k_seconds = 3, k_line = 0.2f;

    public static void Print(string stage, string vehicle, int level, Skill skill)
    {
        int[] parts = [level, level, level, level];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        var races = Enumerable.Range(1, k_races).AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads)
            .Select(day => Watch(stage, vehicle, parts, power, skill, day)).ToList();
        foreach (var (outcome, lines) in races.Where(race => !race.Outcome.HasFinished))
        {
            Console.WriteLine($"{outcome.End} at {outcome.Distance} m in {stage}");
            foreach (string line in lines) Console.WriteLine($"  {line}");
        }
        Console.WriteLine($"{races.Count(race => race.Outcome.HasFinished)} of {k_races} finish.");
    }

    private static (Outcome Outcome, Queue<string> Lines) Watch(string stage, string vehicle, int[] parts, Power power, Skill skill, int day)
    {
        var lines = new Queue<string>();
        float next = 0;
        var outcome = Race.Run(stage, vehicle, parts, race =>
        {
            var drive = skill.Steer(race, power, day);
            return () =>
            {
                drive();
                if (race.Level.RaceTime < next) return;
                next = race.Level.RaceTime + k_line;
                lines.Enqueue(Describe(race));
                if (lines.Count > k_seconds / k_line) lines.Dequeue();
            };
        });
        return (outcome, lines);
    }

    private static string Describe(Race race)
    {
        var truck = race.Truck;
        var body = race.Truck.RigidBodyNear;
        float ground = race.Level.Line!.HeightAt(body.Position.X), ahead = race.Level.Line.HeightAt(body.Position.X + 1);
        string pedal = truck.RightInput ? "gas" : truck.LeftInput ? "brake" : "";
        string touches = truck.AreShellsGrounded ? "body" : (truck.StandsBehind, truck.StandsInFront) switch
        {
            (true, true) => "wheels", (true, false) => "rear", (false, true) => "front", _ => "flies",
        };
        return string.Create(CultureInfo.InvariantCulture,
            $"{race.Level.RaceTime,6:F1} s{body.Position.X,7:F0} m   {body.Position.Y - ground,5:F1} m above, "
            + $"{body.Velocity.X,5:F1} {body.Velocity.Y,5:F1} m/s, "
            + $"nose {MathF.IEEERemainder(body.Angle, 360),5:F0}° over {float.RadiansToDegrees(MathF.Atan(ahead - ground)),4:F0}°, "
            + $"turns {body.AngularVelocity,5:F0}°/s   {touches,-7}{pedal}");
    }
}
