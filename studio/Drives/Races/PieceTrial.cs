namespace BobbleRally.Studio;

/// <summary>What one set piece asks for: which drivers get past it from which run-up, how fast they come, and how long it holds them.</summary>
internal static class PieceTrial
{
    private const int k_races = 4, k_threads = 3;

    // From slow to fast.
    private static readonly string[] s_runUps = ["", "waves 2 4", "shot 20"];

    public static void Print(string stage, string vehicle, int parts, string piece)
    {
        int[] levels = [parts, parts, parts, parts];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, levels));
        Console.WriteLine($"{piece}, {vehicle}, parts {parts}. Who passes of {k_races}; the ordinary: speed before it, seconds in it, slower than 4 m/s for");
        foreach (string runUp in s_runUps)
        {
            var track = new LevelData("") { Environment = new("Canyon"), Start = new StartData { Launcher = true, Force = 10 },
                Pieces = [.. Line(runUp, piece)] };
            var passed = new List<string>();
            List<Passage> ordinary = [];
            foreach (var skill in (Skill?[])[null, .. Skill.All])
            {
                var runs = Enumerable.Range(1, k_races).AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads)
                    .Select(seed => Passage.Drive(stage, vehicle, levels, track, piece, race => skill == null
                        ? () => race.Truck.RightInput = --seed <= 0
                        : new Driver(race.Level, race.Truck, power, skill.Level, skill.NerveOn(seed), (ulong)seed).Drive)).ToList();
                if (skill == Skill.Ordinary) ordinary = runs;
                string lost = string.Join(", ", runs.Where(run => !run.Outcome.HasFinished).GroupBy(run => run.Outcome.End).Select(end => end.Key));
                passed.Add($"{runs.Count(run => run.Outcome.HasFinished)} {skill?.Name ?? "gas only"}{(lost == "" ? "" : $" ({lost})")}");
            }
            Console.WriteLine($"  {(runUp == "" ? "start" : runUp),-10}{ordinary.Average(run => run.Speed),6:F1} m/s"
                + $"{ordinary.Average(run => run.Seconds),6:F1} s{ordinary.Average(run => run.Slow),6:F1} s   {string.Join(", ", passed)}");
        }
    }

    private static IEnumerable<TrackPart> Line(string runUp, string piece)
    {
        if (runUp != "") yield return runUp;
        yield return piece;
        yield return "finish";
    }

    /// <summary>One drive over the piece.</summary>
    private sealed record Passage(Outcome Outcome, float Speed, float Seconds, float Slow)
    {
        private const float k_slow = 4;

        public static Passage Drive(string stage, string vehicle, int[] levels, LevelData track, string piece, Func<Race, Action> hire)
        {
            float speed = 0, seconds = 0, slow = 0;
            var outcome = Race.Run(stage, vehicle, levels, race =>
            {
                var steer = hire(race);
                return () =>
                {
                    steer();
                    var section = race.Level.m_levelSections.Find(section => section.m_endPos.X > race.Truck.PlayerPosition);
                    if (section?.m_origin.Piece != piece) return;
                    float now = race.Truck.RigidBodyNear.Velocity.Length();
                    if (seconds == 0) speed = now;
                    seconds += Engine.World.FrameSeconds;
                    if (now < k_slow) slow += Engine.World.FrameSeconds;
                };
            }, track);
            return new Passage(outcome, speed, seconds, slow);
        }
    }
}
