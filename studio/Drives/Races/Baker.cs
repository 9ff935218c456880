namespace BobbleRally.Studio;

/// <summary>
/// Chooses a stage's three ghosts from many races: one that holding the gas already beats, one that gets there, and one that is hard to beat.
/// </summary>
/// <param name="parts">The level that the player's parts have by then.</param>
internal sealed class Baker(string stage, string vehicle, int parts)
{
    private const int k_drivers = 16, k_ghosts = 3;
    private const int k_excellent = 80, k_beaten = 5;
    private const float k_shortest = 8;       // seconds: a ghost that is lost at the start is no rival

    /// <param name="isOnlyBest">The other two stay as they are.</param>
    public static void Bake(string stage, string folder, bool isOnlyBest)
    {
        var baker = new Baker(stage, Drive.VehiclesOn(stage)[0], Drive.PartsOn(stage));
        foreach (var ghost in isOnlyBest ? [baker.BakeBest(folder)] : baker.Bake(folder))
            Console.WriteLine($"{stage}: {ghost.Distance} m in {ghost.Time:F1} s, {ghost.End}");
    }

    /// <summary>Writes the recordings, and a table of them for the game.</summary>
    /// <param name="folder">content/ghosts</param>
    private Outcome[] Bake(string folder)
    {
        Directory.CreateDirectory(folder);
        Outcome[] chosen = [ChooseWeakest(), ChooseOrdinary(), ChooseBest()];
        for (int i = 0; i < chosen.Length; i++) Write(chosen[i], Path.Combine(folder, $"{stage}-{i + 1}.ghost"));
        File.WriteAllText(Path.Combine(folder, $"{stage}.json"), Describe(chosen));
        return chosen;
    }

    /// <summary>Only the strongest: the table keeps the other two.</summary>
    private Outcome BakeBest(string folder)
    {
        var best = ChooseBest();
        string table = Path.Combine(folder, $"{stage}.json");
        string[] lines = File.ReadAllLines(table);
        int row = Array.FindLastIndex(lines, line => line.Contains("truckType", StringComparison.Ordinal));
        lines[row] = Describe(best, k_ghosts);
        Write(best, Path.Combine(folder, $"{stage}-{k_ghosts}.ghost"));
        File.WriteAllText(table, string.Join('\n', lines) + "\n");
        return best;
    }

    // A slow vehicle gets through where a fast one is lost.
    private Outcome ChooseWeakest() => ChooseWeakest(level: 1) is { HasFinished: false } lost ? lost : ChooseWeakest(parts);

    // Equals don't pass each other, and players who hold the gas always end at the same crests: the ghost has to end before them. Where even clumsy drivers
    // get further, the ghost only holds the gas, too. One that stands before an obstacle until time runs out is no rival.
    private Outcome ChooseWeakest(int level)
    {
        var gas = WithoutFalseStarts(Skill.HoldGas(stage, vehicle, [level, level, level, level], k_drivers)).MinBy(run => run.Distance)!;
        var clumsy = WithoutFalseStarts(RunAll(Skill.Clumsy, level));
        var moving = clumsy.FindAll(run => !run.IsStuck);
        if (!gas.IsStuck) moving.Add(gas);
        return moving.FindAll(run => run.Distance < gas.Distance).MaxBy(run => run.Distance) ?? moving.DefaultIfEmpty(gas).MinBy(run => run.Distance)!;
    }

    private static List<Outcome> WithoutFalseStarts(List<Outcome> runs) => runs.FindAll(run => run.Time >= k_shortest) is { Count: > 0 } real ? real : runs;

    // Half of the ordinary drivers are faster than this one.
    private Outcome ChooseOrdinary() => ChooseFinished(Skill.Ordinary, k_drivers, share: 2);

    // With the same parts, a fifth of the excellent drivers are faster: the last star is won by the best, and by a hair.
    private Outcome ChooseBest() => ChooseFinished(Skill.Excellent, k_excellent, k_beaten);

    // Who knows a stage is mostly faster there. But who knows of balls also brakes for those that would miss him, and strangers drive on: where they are
    // faster, one of them is the rival, or his star would be a present to each of them.
    private Outcome ChooseFinished(Skill skill, int drivers, int share) =>
        new[] { skill, skill.AtFirstSight }.Select(kind => RunAll(kind, parts, drivers).Where(run => run.HasFinished).OrderBy(run => run.Time).ToList())
            .Where(finished => finished is not []).Select(finished => finished[finished.Count / share]).MinBy(run => run.Time)
        ?? throw new InvalidOperationException($"Nobody gets to the finish of {stage}.");

    private List<Outcome> RunAll(Skill skill, int level, int drivers = k_drivers) => skill.Race(stage, vehicle, Parts.All(level), drivers);

    private void Write(Outcome run, string file) => File.WriteAllBytes(file, new ReplayDescription(
        run.Distance, run.Time, vehicle, ReplayManager.ReplayType.Brask, run.StageVersion, run.Ghost).ToBytes());

    private string Describe(Outcome[] runs) =>
        $"// Baked by studio/Drives.\n[\n{string.Concat(runs.Select((run, i) => Describe(run, i + 1) + "\n"))}]\n";

    private string Describe(Outcome run, int number) =>
        $"  {{ \"truckType\": \"{vehicle}\", \"distance\": {run.Distance}, \"time\": {run.Time}, "
        + $"\"completedStage\": {(run.HasFinished ? "true" : "false")}, \"resourceName\": \"ghosts/{stage}-{number}\" }},";
}
