using System.Diagnostics;
using System.Globalization;
using BobbleRally.Play;

namespace BobbleRally.Bench;

/// <summary>
/// Holds the sum of many small steps: races with an older version and with this one, in turn, and says when a picture, or the memory, costs more
/// than a tenth more. It looks from outside, so the older version needn't know of it. Other programs disturb processor time less than the clock.
/// </summary>
internal static class Since
{
    public const string k_name = "since";

    private const int k_rounds = 3, k_places = 10, k_framesBetween = 30, k_fewestPictures = 4;
    private const int k_pause = 100;        // milliseconds
    private const double k_allowed = 1.1, k_megabyte = 1 << 20;

    private static readonly (string Stage, int Quality)[] s_usual = [("Forest1", 0), ("City12", 0), ("Canyon8", 0), ("Forest1", 2)];

    private static readonly (string What, string Format)[] s_costs =
        [("work for a picture", "0.0 ms"), ("its busiest thread", "0.00 ms"), ("memory", "0 MB")];

    /// <param name="stages">None: some that differ.</param>
    /// <returns>Whether it is no slower and no larger than the older version.</returns>
    public static bool Holds(string version, string[] stages)
    {
        version = Run("git", "rev-parse", "--short", $"{version}^{{commit}}");
        string before = Build(version), now = AppContext.BaseDirectory;
        using var screen = new VirtualScreen(1280, 720);
        var changes = s_costs.Select(_ => new List<double>()).ToList();
        Console.WriteLine($"\nMedians of {k_rounds} races each, in turn.\n{"",-50}{version,12}{"now",12}");
        foreach (var (stage, quality) in stages.Length == 0 ? s_usual : stages.Select(stage => (stage, 0)))
        {
            var races = Enumerable.Range(0, k_rounds)
                .Select(_ => (Before: Race(before, stage, quality, screen), Now: Race(now, stage, quality, screen))).ToList();
            for (int cost = 0; cost < s_costs.Length; cost++)
            {
                double old = Median(races.Select(race => race.Before[cost])), young = Median(races.Select(race => race.Now[cost]));
                changes[cost].Add(young / old);
                var (what, format) = s_costs[cost];
                string Text(double value) => value.ToString(format, CultureInfo.InvariantCulture);
                Console.WriteLine($"{$"{stage}, quality {quality}: {what}",-50}{Text(old),12}{Text(young),12}{young / old - 1,8:+0 %;-0 %}");
            }
        }
        var dear = s_costs.Index().Where(cost => changes[cost.Index].Average() > k_allowed).Select(cost => cost.Item.What).ToList();
        Console.WriteLine(dear.Count == 0 ? $"\nGood: on average, nothing has grown by more than a tenth since {version}."
            : $"\nToo dear: on average, this has grown by more than a tenth since {version}: {string.Join(", ", dear)}.");
        return dear.Count == 0;
    }

    /// <returns>The folder with the program. Each version is built only once.</returns>
    private static string Build(string commit)
    {
        string folder = Path.GetFullPath($"artifacts/versions/{commit}"), source = $"{folder}-source", program = Path.Combine(source, "program");
        if (Directory.Exists(folder)) return folder;
        Console.WriteLine($"Building {commit}");
        Directory.CreateDirectory(source);
        Run("sh", "-ec", "git archive $0 src content global.json .editorconfig 'Directory.*' | tar -x -C \"$1\"", commit, source);
        Run("dotnet", "publish", "-c", "Release", "-v", "quiet", "-o", program, Path.Combine(source, "src/Desktop"));
        Directory.Move(program, folder);
        Directory.Delete(source, recursive: true);
        return folder;
    }

    private static string Run(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? output.Trim() : throw new InvalidOperationException($"{program} {string.Join(' ', arguments)}: {output}");
    }

    private static double[] Race(string folder, string stage, int quality, VirtualScreen screen)
    {
        using var game = GameProcess.WithAgent($"--mute --dev --bench {stage} --quality {quality}", out var agent, screen.Name,
            program: Path.Combine(folder, "BobbleRally.dll"));
        using var done = agent;
        string level = agent.Await($"{stage}:Level"), server = agent.Find("AutomationAgent:Server");
        int Pictures() => int.Parse(agent.Read(server, "World.Screen.Statistics.Pictures"), CultureInfo.InvariantCulture);
        while (agent.Read(level, "HasRaceStarted") != "True") agent.Wait(frames: 1);
        // From now on, the game moves only when it is asked to. However busy the machine is, both versions are seen at the same places.
        agent.Ask("Clock", new { step = true });
        var work = new Dictionary<string, double>();
        int pictures = 0;
        for (int place = 0; place < k_places; place++)
        {
            agent.Wait(k_framesBetween);
            int first = Pictures(), last;
            var before = game.WorkOfThreads();
            do Thread.Sleep(k_pause);
            while ((last = Pictures()) < first + k_fewestPictures);
            foreach (var (thread, time) in game.WorkOfThreads())
                work[thread] = work.GetValueOrDefault(thread) + time - before.GetValueOrDefault(thread);
            pictures += last - first;
        }
        return [work.Values.Sum() / pictures, work.Values.Max() / pictures, game.Memory / k_megabyte];
    }

    private static double Median(IEnumerable<double> values) => values.Order().ElementAt(k_rounds / 2);
}
