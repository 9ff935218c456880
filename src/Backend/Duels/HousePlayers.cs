using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Duels;

/// <summary>
/// Rivals that the service drives itself, so that nobody waits for others. Everybody can challenge them, and sees who they are by their names.
/// </summary>
internal sealed class HousePlayers(Session session, ServiceSetup setup, long now, HouseDrives drives)
{
    private const string k_prefix = "house-";

    // Everybody should win his first duel: its rival comes to grief half-way.
    private const int k_firstShare = 2;

    private readonly Rounds m_rounds = new(session, setup, now);

    public static bool Has(string? player) => player?.StartsWith(k_prefix, StringComparison.Ordinal) == true;

    /// <summary>The round in which one of them is about to answer, if it is so.</summary>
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

    /// <summary>Keeps the duel company from which its maker has stolen away before anybody else had come.</summary>
    public Duel Join(Duel duel) => m_rounds.Save(duel with { Opponent = Choose(duel.Creator) });

    /// <summary>Somebody has to look after this duel: a house player whose turn it is, the service for who has won and gone, or nobody any more.</summary>
    /// <param name="due">Since when. Another instance of the service may have been faster.</param>
    public void LookAfter(string id, long due)
    {
        if (session.Run($"UPDATE duels SET due = {m_rounds.Patience} WHERE id = {id} AND due = {due}") == 0 || DuelTable.Find(session, id) is not { } duel)
            return;
        if (duel is { IsAnswering: true, Second: null }) duel = Join(duel);
        // A newer game may have other stages.
        if (duel.IsAnswering && Has(duel.Second) && setup.Catalogue.Stages.ContainsKey(duel.Stage)) Play(duel);
        else if (m_rounds.IsWon(duel)) m_rounds.Progress(duel, duel.Second!);
        else m_rounds.End(duel, by: null);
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

    // One whom he doesn't race yet, if there is one.
    private string Choose(string player)
    {
        var all = session.All($"SELECT id FROM players WHERE is_house = 1 ORDER BY id", row => row.GetString(0));
        var free = all.Except(DuelTable.Of(session, player).Select(duel => duel.Other(player)!)).ToList();
        return free.Count > 0 ? free[0] : all[Random.Shared.Next(all.Count)];
    }
}
