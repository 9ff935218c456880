using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Duels;

/// <summary>
/// Rivals that the service drives itself, so that no player has to wait for others. Every player can challenge them, and their names tell
/// that they are no people.
/// </summary>
internal sealed class HousePlayers(Session session, ServiceSetup setup, long now, HouseDrives drives)
{
    private const string k_prefix = "house-";

    // New players should win their first duel: its rival comes to grief half-way.
    private const int k_firstShare = 2;

    private readonly Rounds m_rounds = new(session, setup, now);

    public static bool Has(string? player) => player?.StartsWith(k_prefix, StringComparison.Ordinal) == true;

    /// <summary>The round that a house player is about to answer; null when it isn't a house player's turn.</summary>
    public static HouseDrives.Round? FindRound(Session session, string id) =>
        DuelTable.Find(session, id) is { IsAnswering: true } duel && (duel.Second == null || Has(duel.Second))
            && DuelTable.FindLeg(session, duel, duel.Round, duel.First!).Run is { } run
            ? new(duel.Stage, duel.Round, run)
            : null;

    /// <summary>A player's first duel. The run to beat is already there.</summary>
    public Duel Challenge(string player, string stage)
    {
        var duel = new Duel(Secrets.Random(), stage, Choose(player), player);
        DuelTable.Add(session, duel, now, m_rounds.Patience);
        Drive(duel, duel.Creator);
        return m_rounds.Save(duel with { IsAnswering = true });
    }

    /// <summary>A house player becomes the opponent of a duel that has found none.</summary>
    public Duel Join(Duel duel) => m_rounds.Save(duel with { Opponent = Choose(duel.Creator) });

    /// <summary>The duel is due. A house player drives, a player who has won and gone away is taken on, or the duel ends because nobody has moved.</summary>
    /// <param name="due">The time that was found in the table. When it has changed since, another instance of the service has been faster.</param>
    public void LookAfter(string id, long due)
    {
        if (session.Run($"UPDATE duels SET due = {m_rounds.Patience} WHERE id = {id} AND due = {due}") == 0 || DuelTable.Find(session, id) is not { } duel)
            return;
        if (duel is { IsAnswering: true, Second: null }) duel = Join(duel);
        // A newer game may have other stages.
        if (duel.IsAnswering && Has(duel.Second) && setup.Catalogue.Stages.ContainsKey(duel.Stage)) Play(duel);
        else if (m_rounds.IsWon(duel)) m_rounds.Progress(duel, duel.Second!);
        else Rounds.End(session, duel, by: null);
    }

    // Answers, and begins the next round at once.
    private void Play(Duel duel)
    {
        while ((duel.IsAnswering ? duel.Second : duel.First) is { } player && Has(player))
        {
            Drive(duel, player);
            duel = m_rounds.Progress(duel, player)!;
        }
    }

    private void Drive(Duel duel, string player)
    {
        var known = DuelTable.FindLeg(session, duel, duel.IsAnswering ? duel.Round : duel.Round - 1, duel.Other(player)!).Run
            ?? new DuelRun(m_rounds.LengthOf(duel) / k_firstShare, 0, 0);
        var (run, ghost) = drives.Of(new(duel.Stage, duel.Round, known));
        string id = Secrets.Random();
        session.Run($"INSERT INTO ghosts (id, bytes) VALUES ({id}, {ghost})");
        DuelTable.SaveLeg(session, duel, new Leg(duel.Round, player) { Attempts = 1, Run = run, Ghost = id });
    }

    // A house player whom this player doesn't race yet, if there is one.
    private string Choose(string player)
    {
        var all = session.All($"SELECT id FROM players WHERE is_house = 1 ORDER BY id", row => row.GetString(0));
        var free = all.Except(DuelTable.Of(session, player).Select(duel => duel.Other(player)!)).ToList();
        return free.Count > 0 ? free[0] : all[Random.Shared.Next(all.Count)];
    }
}
