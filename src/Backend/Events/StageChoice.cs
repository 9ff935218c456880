using BobbleRally.Backend.Duels;

namespace BobbleRally.Backend.Events;

/// <summary>Where two players race: on a stage that both know, and not always on the same one.</summary>
internal static class StageChoice
{
    // When duels are open to a player in a set, at least so many of its stages have been driven.
    private const int k_surelyKnown = 3;

    public static string For(Call call, string? opponent)
    {
        var open = OpenTo(call, call.Player);
        var known = KnownTo(call, call.Player);
        var taken = TakenBy(call, call.Player);
        if (opponent != null && !HousePlayers.Has(opponent))
        {
            open = Narrow(open, OpenTo(call, opponent).Contains);
            known.IntersectWith(KnownTo(call, opponent));
            taken.UnionWith(TakenBy(call, opponent));
        }
        var choice = Narrow(Narrow(open, known.Contains), stage => !taken.Contains(stage));
        return choice[Random.Shared.Next(choice.Count)];
    }

    /// <summary>The stages of all sets in which the player may have duels; at least those of the first set.</summary>
    public static IReadOnlyList<string> OpenTo(Call call, string player)
    {
        long sets = call.Session.Sum($"SELECT duel_sets FROM players WHERE id = {player}");
        var stages = call.Catalogue.Sets.Where((_, set) => (sets >> set & 1) != 0).SelectMany(set => set).ToList();
        return stages.Count > 0 ? stages : call.Catalogue.Sets[0];
    }

    private static HashSet<string> KnownTo(Call call, string player) =>
        [.. call.Catalogue.Sets.SelectMany(set => set.Take(k_surelyKnown)),
            .. call.Session.All($"SELECT stage FROM runs WHERE player = {player}", row => row.GetString(0))];

    /// <summary>Stages on which the player has a duel already.</summary>
    private static HashSet<string> TakenBy(Call call, string player) => [.. DuelTable.Of(call.Session, player).Select(duel => duel.Stage)];

    /// <summary>Only the stages that fulfil the wish; all of them when none does.</summary>
    private static IReadOnlyList<string> Narrow(IReadOnlyList<string> stages, Predicate<string> wish) =>
        stages.Where(stage => wish(stage)).ToList() is { Count: > 0 } narrower ? narrower : stages;
}
