using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Events;

/// <summary>
/// Which place a run takes on its stage. Counting all better ones would take longer with every player. So runs are also counted in
/// blocks of scores, and those in blocks of blocks: a place is the sum of at most some hundred rows, however many have raced.
/// </summary>
internal static class Standings
{
    // How many bits of a score each step leaves out. The first one counts runs of exactly one score.
    private static readonly int[] s_steps = [0, 8, 16, 24];

    private const int k_timeBits = 20;
    private const long k_slowest = (1L << k_timeBits) - 1;      // hundredths of a second, almost three hours

    /// <summary>More is better: first the way, then the time. Rounded, for 0.29 mustn't become 28 hundredths.</summary>
    public static long Score(int distance, double seconds) =>
        ((long)distance << k_timeBits) | (k_slowest - Math.Min((long)Math.Round(seconds * 100), k_slowest));

    /// <summary>
    /// A run takes the place of another. A request that changes a block holds up all others that want to, on every instance of the service. So
    /// the big blocks, which most runs share, come last and only if the run leaves them; and all requests go in one order, so that no two wait
    /// for each other.
    /// </summary>
    /// <param name="before">Null when the player hasn't raced there.</param>
    /// <param name="now">Null when the run is only forgotten.</param>
    public static void Replace(Session session, string stage, long? before, long? now)
    {
        foreach (int step in s_steps)
        {
            long? left = before >> step, entered = now >> step;
            if (left == entered) continue;
            bool isUp = left < entered;
            if (isUp) Leave(session, stage, step, left);
            Enter(session, stage, step, entered);
            if (!isUp) Leave(session, stage, step, left);
        }
    }

    /// <returns>1 for the best. Of equal runs, the one with the later player comes first.</returns>
    public static int Place(Session session, string stage, string player, long score)
    {
        long better = session.Sum($"SELECT COUNT(*) FROM runs WHERE stage = {stage} AND score = {score} AND player > {player}");
        long end = long.MaxValue;
        foreach (int step in s_steps.Reverse())
        {
            long block = score >> step;
            better += session.Sum($"SELECT SUM(runs) FROM standings WHERE stage = {stage} AND step = {step} AND block > {block} AND block < {end}");
            end = step == 0 ? 0 : (block + 1) << 8;
        }
        return (int)better + 1;
    }

    private static void Enter(Session session, string stage, int step, long? block)
    {
        if (block == null) return;
        session.Run(
            $"""
            INSERT INTO standings (stage, step, block, runs)
            VALUES ({stage}, {step}, {block}, 1)
            ON CONFLICT (stage, step, block) DO UPDATE
            SET runs = standings.runs + 1
            """);
    }

    // Empty blocks go: otherwise a player who drives for ever would leave more and more of them.
    private static void Leave(Session session, string stage, int step, long? block)
    {
        if (block != null && session.Run($"DELETE FROM standings WHERE stage = {stage} AND step = {step} AND block = {block} AND runs = 1") == 0)
            session.Run($"UPDATE standings SET runs = runs - 1 WHERE stage = {stage} AND step = {step} AND block = {block}");
    }
}
