namespace BobbleRally.Backend.Duels;

/// <summary>
/// What house players drive. It follows from the round alone, so it can be reckoned before the database makes a change: while it makes one,
/// other requests wait.
/// </summary>
internal sealed class HouseDrives(Catalogue catalogue)
{
    /// <param name="Rival">The player's run in this round, or a guess.</param>
    public readonly record struct Round(string Stage, long Number, DuelRun Rival);

    private readonly Dictionary<Round, (DuelRun Run, byte[] Ghost)> m_ready = [];

    /// <summary>The answer, and the run that begins the next round.</summary>
    public void Prepare(Round round)
    {
        if (!catalogue.Stages.ContainsKey(round.Stage)) return;
        foreach (var next in (ReadOnlySpan<Round>)[round, round with { Number = round.Number + 1 }]) m_ready[next] = Reckon(next);
    }

    public (DuelRun Run, byte[] Ghost) Of(Round round) => m_ready.TryGetValue(round, out var drive) ? drive : Reckon(round);

    private (DuelRun Run, byte[] Ghost) Reckon(Round round) =>
        HouseDriver.Drive(catalogue.Recordings(round.Stage), round.Rival, catalogue.Stages.GetValueOrDefault(round.Stage), new Random(HashCode(round)));

    private static int HashCode(Round round) => (int)(round.Number * 7919 + round.Rival.Distance * 31 + (long)(round.Rival.Seconds * 100)) & int.MaxValue;
}
