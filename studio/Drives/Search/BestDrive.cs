using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>The best drive on a stage that a search finds, driven once more from the start.</summary>
/// <param name="Pedals">In each frame, as a digit.</param>
internal sealed record BestDrive(Entry Entry, Outcome Outcome, string Pedals)
{
    public const string k_search = "search";        // the command that does it

    private const int k_atOnce = 3;
    private const float k_hundredth = 0.005f;

    public static void Print(List<Entry> entries)
    {
        foreach (var (entry, best) in entries.Zip(FindAll(entries)))
            Console.WriteLine($"{entry.Stage,-9}{entry.Vehicle,-12}{entry.Level,-3}{(best == null ? "nobody gets there" : $"{best.Outcome.Time:F2} s")}");
    }

    // Each search works on all cores, but its copies wait for one another.
    public static IEnumerable<BestDrive?> FindAll(List<Entry> entries) =>
        Partitioner.Create(entries, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered()
        .WithDegreeOfParallelism(k_atOnce).WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(Find);

    /// <summary>Takes a minute or more of one processor. None when no drive gets there.</summary>
    public static BestDrive? Find(Entry entry)
    {
        if (!OperatingSystem.IsLinux()) throw new PlatformNotSupportedException("Only on Linux can a race be copied while it is driven.");
        if (Search(entry).Split() is not [var seconds, var pedals]) return null;
        var drive = Race.Run(entry.Stage, entry.Vehicle, entry.Levels, race => Repeat(race.Truck, pedals));
        float time = float.Parse(seconds, CultureInfo.InvariantCulture);
        return drive.HasFinished && MathF.Abs(drive.Time - time) < k_hundredth ? new BestDrive(entry, drive, pedals)
            : throw new InvalidOperationException(
                $"{entry.Stage} took {time:F2} s in the search, but the same pedals lead to \"{drive.End}\" after {drive.Time:F2} s.");
    }

    /// <summary>What the process does that looks for it.</summary>
    public static void Search(string stage, string vehicle, string parts)
    {
        using var search = new BeamSearch(stage, vehicle, Parts.Read(parts));
        if (search.Run() is { } best) Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{best.Time:R} {best.Pedals}"));
    }

    // All that is translated must lie in memory of its own: as the runtime likes it best, copies would write into that of the others.
    private static string Search(Entry entry)
    {
        var start = new ProcessStartInfo("dotnet",
            [typeof(BestDrive).Assembly.Location, k_search, entry.Stage, entry.Vehicle, Parts.Write(entry.Levels)]) { RedirectStandardOutput = true };
        start.Environment["DOTNET_EnableWriteXorExecute"] = "0";
        using var process = Process.Start(start)!;
        string found = process.StandardOutput.ReadToEnd().Trim();
        process.WaitForExit();
        return process.ExitCode == 0 ? found : throw new InvalidOperationException($"The search on {entry.Stage} broke off.");
    }

    private static Action Repeat(TruckController truck, string pedals)
    {
        int frame = 0;
        return () =>
        {
            if (frame < pedals.Length) truck.Press((Pedal)(pedals[frame++] - '0'));
        };
    }
}
