namespace BobbleRally.Backend.Duels;

/// <summary>How house players drive: a recording from that stage, made nearly as good as the player's run. They win two races of five.</summary>
internal static class HouseDriver
{
    private const double k_better = 0.95, k_worse = 1.075;          // of the player's time

    // Shares of a recording's time. More would look odd, and games take poses that follow too soon for damage.
    private const double k_fastest = 0.91, k_slowest = 1.12;
    private const double k_shorter = 0.8, k_longer = 1.13;          // of the player's way
    private const int k_shortest = 20;                              // metres

    /// <param name="other">What the player has driven there, or a guess.</param>
    /// <param name="chance">Made from the round: asked again, it gives the same run.</param>
    public static (DuelRun Run, byte[] Ghost) Drive(IReadOnlyList<Recording> recordings, DuelRun other, int length, Random chance) =>
        other.Distance < length ? StopShort(recordings, other, length, chance) : Arrive(recordings, other, length, chance);

    private static (DuelRun Run, byte[] Ghost) Arrive(IReadOnlyList<Recording> recordings, DuelRun other, int length, Random chance)
    {
        double share = Between(k_better, k_worse, chance), wanted = other.Seconds * share;
        var arriving = recordings.Where(recording => recording.Distance >= length).ToList();
        if (arriving.Count == 0) return StopShort(recordings, other, length, chance);
        var nearest = arriving.MinBy(recording => Math.Abs(recording.Time - wanted))!;
        double pace = Math.Clamp(wanted / nearest.Time, k_fastest, k_slowest);
        // There is no recording as slow as the player. So that slow players win, too, the house player sometimes doesn't reach the finish.
        return share > 1 && nearest.Time * pace < other.Seconds ? StopShort(recordings, other, length, chance) : nearest.Drive(pace);
    }

    private static (DuelRun Run, byte[] Ghost) StopShort(IReadOnlyList<Recording> recordings, DuelRun other, int length, Random chance)
    {
        int furthest = Math.Min(recordings.Max(recording => recording.Distance), length - 1);
        int distance = Math.Clamp((int)(Math.Min(other.Distance, length) * Between(k_shorter, k_longer, chance)), k_shortest, furthest);
        // After exactly the same distance, the player would wonder who has won.
        if (distance == other.Distance) distance--;
        // As fast as the player, or slowly when the player's speed isn't known.
        double speed = other.Seconds > 0 ? other.Distance / other.Seconds : 0;
        return recordings.Where(recording => recording.Distance >= distance).MinBy(recording => Math.Abs(recording.Distance / recording.Time - speed))!
            .Drive(pace: 1, distance);
    }

    private static double Between(double least, double most, Random chance) => least + (most - least) * chance.NextDouble();
}
