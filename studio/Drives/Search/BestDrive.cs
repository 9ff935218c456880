using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>The best drive on a stage that a search finds, driven once more from the start.</summary>
internal static class BestDrive
{
    public const string k_search = "search";        // the command that does it

    private const int k_atOnce = 3;
    private const float k_hundredth = 0.005f;

    public static void Print(List<Entry> entries)
    {
        foreach (var (entry, best) in entries.Zip(FindAll(entries)))
            Console.WriteLine($"{entry.Stage,-9}{entry.Vehicle,-12}{entry.Level,-3}{(best == null ? "nobody gets there" : $"{best.Time:F2} s")}");
    }

    // Each search works on all cores, but its copies wait for one another.
    public static IEnumerable<Outcome?> FindAll(List<Entry> entries) => Partitioner.Create(entries, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered()
        .WithDegreeOfParallelism(k_atOnce).WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(entry => Find(entry.Stage, entry.Vehicle, entry.Levels));

    /// <summary>Takes a minute or more of one processor. None when nobody gets there.</summary>
    public static Outcome? Find(string stage, string vehicle, int[] parts)
    {
        if (!OperatingSystem.IsLinux()) throw new PlatformNotSupportedException("Only on Linux can a race be copied while it is driven.");
        string[] found = Search(stage, vehicle, parts).Split();
        if (found is not [var seconds, var pedals]) return null;
        var drive = Race.Run(stage, vehicle, parts, race => Repeat(race.Truck, pedals));
        float time = float.Parse(seconds, CultureInfo.InvariantCulture);
        return drive.HasFinished && MathF.Abs(drive.Time - time) < k_hundredth ? drive
            : throw new InvalidOperationException($"{stage} took {time:F2} s in the search, but the same pedals lead to \"{drive.End}\" after {drive.Time:F2} s.");
    }

    /// <summary>What the process does that looks for it.</summary>
    public static void Search(string stage, string vehicle, string parts)
    {
        using var search = new BeamSearch(stage, vehicle, Parts.Read(parts));
        if (search.Run() is { } best) Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{best.Time:R} {best.Pedals}"));
    }

    // All that is translated must lie in memory of its own: as the runtime likes it best, copies would write into that of the others.
    private static string Search(string stage, string vehicle, int[] parts)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(BestDrive).Assembly.Location, k_search, stage, vehicle, Parts.Write(parts)]) { RedirectStandardOutput = true };
        start.Environment["DOTNET_EnableWriteXorExecute"] = "0";
        using var process = Process.Start(start)!;
        return process.StandardOutput.ReadToEnd().Trim();
    }

    private static Action Repeat(TruckController truck, string pedals)
    {
        int frame = 0;
        return () => truck.Press(frame < pedals.Length ? (Pedal)(pedals[frame++] - '0') : Pedal.None);
    }
}
