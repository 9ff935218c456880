using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Events;

/// <summary>
/// Which place a run takes on its stage. Counting all better ones would take longer with every player. So runs are also counted in
/// blocks of scores, and those in blocks of blocks: a place is the sum of at most some hundred rows, however many have raced.
/// </summary>
internal static class Standings
{
    // How many bits of a score each step leaves out. The last one counts runs of exactly one score.
    private static readonly int[] s_steps = [24, 16, 8, 0];

    private const int k_timeBits = 20;
    private const long k_slowest = (1L << k_timeBits) - 1;      // hundredths of a second, almost three hours

    /// <summary>More is better: first the way, then the time. Rounded, for 0.29 mustn't become 28 hundredths.</summary>
    public static long Score(int distance, double seconds) => ((long)distance << k_timeBits) | (k_slowest - Math.Min((long)Math.Round(seconds * 100), k_slowest));

    public static void Add(Session session, string stage, long score)
    {
        foreach (int step in s_steps)
            session.Run($"INSERT INTO standings (stage, step, block, runs) VALUES ({stage}, {step}, {score >> step}, 1) ON CONFLICT (stage, step, block) DO UPDATE SET runs = standings.runs + 1");
    }

    /// <summary>Empty blocks go: somebody who drives for ever leaves no more behind than others.</summary>
    public static void Remove(Session session, string stage, long score)
    {
        foreach (int step in s_steps)
        {
            long block = score >> step;
            if (session.Run($"DELETE FROM standings WHERE stage = {stage} AND step = {step} AND block = {block} AND runs = 1") == 0)
                session.Run($"UPDATE standings SET runs = runs - 1 WHERE stage = {stage} AND step = {step} AND block = {block}");
        }
    }

    /// <returns>1 for the best. Of equal runs, the one with the later player comes first.</returns>
    public static int Place(Session session, string stage, string player, long score)
    {
        long better = session.Sum($"SELECT COUNT(*) FROM runs WHERE stage = {stage} AND score = {score} AND player > {player}");
        long end = long.MaxValue;
        foreach (int step in s_steps)
        {
            long block = score >> step;
            better += session.Sum($"SELECT SUM(runs) FROM standings WHERE stage = {stage} AND step = {step} AND block > {block} AND block < {end}");
            end = step == 0 ? 0 : (block + 1) << 8;
        }
        return (int)better + 1;
    }
}
