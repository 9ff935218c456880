/*
 * Starts "./play" as a player would and learns everything from the lines it prints and from what
 * the system tells about its process. Measure first starts it several times up to the home screen
 * and keeps the best values, then runs the game's built-in race twice, once with drawing and once
 * without. Race turns the printed lines into rows with a pattern, and s_goals gives each row its
 * goal. The goal's text also decides from which of the two races a row is taken.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using BobbleRally.Play;

namespace BobbleRally.Bench;

/// <summary>
/// Measures the program from outside, as "./play" starts it: time until the first screen, memory and processor time on the home screen, and
/// a minute of racing at quality 0. On a busy machine, times are longer than they should be.
/// </summary>
internal static partial class PlayersGame
{
    private const int k_starts = 5;
    private const string k_gameWork = "under 30";
    private const float k_megabyte = 1 << 20;
    private static readonly TimeSpan s_settled = TimeSpan.FromSeconds(3);

    /// <summary>
    /// The first entry whose text occurs in the printed words gives the goal, so the order matters
    /// if two could match.
    /// </summary>
    private static readonly (string What, string Goal)[] s_goals =
    [
        ("to the first picture", "0.25 s"), ("pictures a second", "150"), ("of processor time", "20 ms"),
        ("more than 2 ms", k_gameWork), ("of memory", "180 MB"),
    ];

    public static IEnumerable<Row> Measure()
    {
        if (!OperatingSystem.IsLinux()) yield break;
        using var screen = new VirtualScreen(1280, 720);
        string folder = Directory.CreateTempSubdirectory("bobble-rally").FullName;
        // Waits for the end, so that a build can't fall into the first measured start.
        Start("--no-such-option", folder, screen).WaitForExit();        // builds it, if need be
        var homes = Enumerable.Range(0, k_starts).Select(_ => StartOnce(folder, screen)).ToList();
        // Each minimum is taken by itself, so the three rows may come from different starts.
        yield return new($"Start until the home screen, the best of {k_starts}", Text($"{homes.Min(home => home.Seconds):F2} s"), "0.6 s");
        yield return new("Processor time of such a start", Text($"{homes.Min(home => home.Processor):F2} s"), "as little as can be");
        yield return new("Memory at home", Text($"{homes.Min(home => home.Memory):F0} MB"), "160 MB");

        // Both races give all rows. This one leaves out the row with the goal k_gameWork, and the
        // next keeps only that one, so each row appears from just one race. Another entry with the
        // same goal text would move to the second race too.
        foreach (var row in Race(folder, screen, drawsNothing: false)) if (row.Goal != k_gameWork) yield return row;
        foreach (var row in Race(folder, screen, drawsNothing: true)) if (row.Goal == k_gameWork) yield return row;
        Directory.Delete(folder, recursive: true);
    }

    /// <param name="drawsNothing">Leaves out the work of the software renderer, so that only that of the game is measured.</param>
    private static IEnumerable<Row> Race(string folder, VirtualScreen screen, bool drawsNothing)
    {
        using var race = Start("--dev --bench Forest1", folder, screen, drawsNothing);
        // Stays empty until the game announces a half minute; the rows up to then belong to the
        // start.
        string half = "";
        while (race.StandardOutput.ReadLine() is { } line)
        {
            if (line.Contains("half minute", StringComparison.Ordinal)) half = line.TrimEnd(':');
            // One line may hold several values, parted by commas. "27.1 ms of processor time for
            // each" gives the value "27.1 ms" and the words "of processor time for each", which
            // contain "of processor time" and so get the goal "20 ms". Words without an entry get
            // an empty goal.
            foreach (Match told in Told().Matches(line))
                yield return new($"{(half == "" ? "Start of a race" : half)}: {told.Groups[2].Value}", told.Groups[1].Value,
                    s_goals.FirstOrDefault(goal => told.Groups[2].Value.Contains(goal.What, StringComparison.Ordinal)).Goal ?? "");
        }
        race.WaitForExit();
    }

    private static (double Seconds, double Processor, double Memory) StartOnce(string folder, VirtualScreen screen)
    {
        using var game = Start("", folder, screen);
        double seconds = 0, processor = 0;
        // Ends at the first boot line, or when the output ends; then both times stay 0.
        while (seconds == 0 && game.StandardOutput.ReadLine() is { } line)
            if (line.StartsWith("BOOTTIME", StringComparison.Ordinal))
            {
                seconds = double.Parse(line.Split('=')[1], CultureInfo.InvariantCulture);
                // Read as soon as the line arrives, so that the time spent at home afterwards
                // doesn't count.
                processor = game.TotalProcessorTime.TotalSeconds;
            }
        Thread.Sleep(s_settled);
        // Process keeps the values it has read, so without this the memory might not be that of
        // the settled game.
        game.Refresh();
        double memory = game.WorkingSet64 / k_megabyte;
        game.Kill();
        game.WaitForExit();
        return (seconds, processor, memory);
    }

    private static Process Start(string options, string folder, VirtualScreen screen, bool drawsNothing = false)
    {
        var start = new ProcessStartInfo("./play", $"{options} --data {folder} --mute --quality 0") { RedirectStandardOutput = true,
            RedirectStandardError = true };
        start.Environment["DISPLAY"] = screen.Name;
        if (drawsNothing)
        {
            // With these two settings, the renderer takes all calls but draws nothing. They go
            // only to this process, not to later ones.
            start.Environment["GALLIUM_NOOP"] = "1";
            start.Environment["GALLIUM_THREAD"] = "0";
        }
        return Process.Start(start)!;
    }

    private static string Text(FormattableString text) => FormattableString.Invariant(text);

    // The line that the game prints: "27.1 ms of processor time for each".
    [GeneratedRegex(@"([\d.]+(?: s| ms| MB)?) ((?:of|to|pictures|for) [^,]+)")]
    private static partial Regex Told();
}
