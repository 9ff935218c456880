using System.Text.Json.Nodes;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Duels;

/// <summary>Moves duels on, for players and house players alike.</summary>
/// <param name="wake">Hears when the service next has to look after a duel.</param>
internal sealed class Rounds(Session session, ServiceSetup setup, long now, Action<long>? wake = null)
{
    private const long k_idle = 14L * 24 * 60 * 60 * 1000;      // milliseconds
    private const int k_soonest = 5000, k_latest = 12000, k_untilSettled = 30 * 60 * 1000;

    /// <summary>A duel ends when its next player doesn't do anything until then.</summary>
    public long Patience => now + k_idle;

    public int LengthOf(Duel duel) => setup.Catalogue.Stages.GetValueOrDefault(duel.Stage);

    /// <summary>Takes the player one step on. A step that was taken already, or can't be taken yet, changes nothing.</summary>
    /// <returns>Null when that has ended the duel.</returns>
    public Duel? Progress(Duel duel, string player)
    {
        switch (duel.StateOf(player))
        {
            case DuelState.Replay:
                return Save(Watch(duel));
            case DuelState.Create or DuelState.Respond when DuelTable.FindLeg(session, duel, duel.Round, player) is { IsOver: true } leg:
                return Finish(duel, leg);
            default:
                return duel;
        }
    }

    /// <summary>The duel is over for both players.</summary>
    /// <param name="by">The player who knows it already; null when the service ends it.</param>
    public static void End(Session session, Duel duel, string? by)
    {
        DuelTable.Remove(session, duel);
        foreach (string player in new[] { duel.Creator, duel.Opponent }.OfType<string>().Where(player => player != by)) Tell(session, player);
    }

    public static void Tell(Session session, string player) => session.Tell(player, "Duel", new JsonObject { [DuelField.k_refreshMpScreen] = true });

    public Duel Save(Duel duel)
    {
        long due = FindDue(duel);
        DuelTable.Save(session, duel, due);
        if (due < Patience) wake?.Invoke(due);
        return duel;
    }

    /// <summary>The player whose turn it is has beaten the other's run, and may still try for a better one.</summary>
    public bool IsWon(Duel duel) => duel is { IsAnswering: true, Second: { } second } && IsWon(duel, DuelTable.FindLeg(session, duel, duel.Round, second));

    // House players take some seconds, as if they were there. Duels that are open to everybody they leave to real players for a while. And when
    // a player has won and then stays away, the other doesn't wait for long.
    private long FindDue(Duel duel) => duel switch
    {
        { IsAnswering: true, Second: null } => now + (long)setup.TimeForStrangers.TotalMilliseconds,
        { IsAnswering: true } when HousePlayers.Has(duel.Second) => now + Random.Shared.Next(k_soonest, k_latest),
        _ => IsWon(duel) ? now + k_untilSettled : Patience,
    };

    private Duel Watch(Duel duel)
    {
        DuelTable.RemoveLegs(session, duel, before: duel.Round);
        return duel with { IsUnwatched = false };
    }

    private Duel? Finish(Duel duel, Leg leg)
    {
        var next = duel.IsAnswering ? Answer(duel, leg) : leg.Run == null ? null : duel with { IsAnswering = true };
        if (next == null)
        {
            // There is nothing that the other could race against.
            End(session, duel, leg.Player);
            return null;
        }
        if (duel.Other(leg.Player) is { } other) Tell(session, other);
        return Save(next);
    }

    // A player who has used up all tries without a result counts as not having moved.
    private Duel Answer(Duel duel, Leg leg)
    {
        if (leg.Run == null) DuelTable.SaveLeg(session, duel, leg with { Run = default(DuelRun) });
        var next = duel.Decide(IsWon(duel, leg));
        return HousePlayers.Has(next.Second) ? Watch(next) : next;
    }

    /// <summary>An answer that beats the other's run.</summary>
    public bool IsWon(Duel duel, Leg leg) =>
        duel.IsAnswering && leg.Run is { } run && DuelTable.FindLeg(session, duel, leg.Round, duel.First!).Run is { } other && run.Beats(other, LengthOf(duel));
}
