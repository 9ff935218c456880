using System.Text.Json.Nodes;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Duels;

/// <summary>Moves duels on, whoever drives.</summary>
internal sealed class Rounds(Session session, Catalogue catalogue, long now)
{
    private const long k_idle = 14L * 24 * 60 * 60 * 1000;      // milliseconds

    /// <summary>A duel ends when its next player doesn't do anything until then.</summary>
    public long Patience => now + k_idle;

    public int LengthOf(Duel duel) => catalogue.Stages[duel.Stage];

    /// <summary>The player goes on from where he stands. What he has already left behind, or hasn't done yet, stays as it is.</summary>
    /// <returns>None when that has ended the duel.</returns>
    public Duel? Progress(Duel duel, string player)
    {
        switch (duel.StateOf(player))
        {
            case DuelState.Replay:
                DuelTable.RemoveLegs(session, duel, before: duel.Round);
                return Save(duel with { IsUnwatched = false });
            case DuelState.Create or DuelState.Respond when DuelTable.FindLeg(session, duel, duel.Round, player) is { IsOver: true } leg:
                return Finish(duel, leg);
            default:
                return duel;
        }
    }

    /// <summary>For both players.</summary>
    public void End(Duel duel, string? by)
    {
        DuelTable.Remove(session, duel);
        foreach (string player in new[] { duel.Creator, duel.Opponent }.OfType<string>().Where(player => player != by)) Tell(player);
    }

    public void Tell(string player) => session.Tell(player, "Duel", new JsonObject { ["refreshMpScreen"] = true });

    public Duel Save(Duel duel)
    {
        DuelTable.Save(session, duel, Patience);
        return duel;
    }

    private Duel? Finish(Duel duel, Leg leg)
    {
        var next = duel.IsAnswering ? Answer(duel, leg) : leg.Run == null ? null : duel with { IsAnswering = true };
        if (next == null)
        {
            // There is nothing that the other could race against.
            End(duel, leg.Player);
            return null;
        }
        if (duel.Other(leg.Player) is { } other) Tell(other);
        return Save(next);
    }

    // Whoever has nothing to show hasn't moved.
    private Duel Answer(Duel duel, Leg leg)
    {
        if (leg.Run == null) DuelTable.SaveLeg(session, duel, leg with { Run = default(DuelRun) });
        return duel.Decide(IsWon(duel, leg));
    }

    /// <summary>An answer that beats the other's run.</summary>
    public bool IsWon(Duel duel, Leg leg) =>
        duel.IsAnswering && leg.Run is { } run && DuelTable.FindLeg(session, duel, leg.Round, duel.First!).Run is { } other && run.Beats(other, LengthOf(duel));
}
