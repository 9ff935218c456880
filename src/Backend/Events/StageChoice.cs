namespace BobbleRally.Backend.Events;

/// <summary>Where two players race: on a stage that both know, if there is one.</summary>
internal static class StageChoice
{
    public static string For(Call call, string? opponent)
    {
        var open = OpenTo(call, call.Player);
        if (opponent != null && open.Intersect(OpenTo(call, opponent)).ToList() is { Count: > 0 } common) open = common;
        var known = open.Intersect(DrivenBy(call, call.Player)).ToList();
        if (opponent != null && known.Intersect(DrivenBy(call, opponent)).ToList() is { Count: > 0 } shared) known = shared;
        return known.Count > 0 ? known[Random.Shared.Next(known.Count)] : open[0];
    }

    /// <summary>Those of all sets in which he may meet others; at least of the first one.</summary>
    public static IReadOnlyList<string> OpenTo(Call call, string player)
    {
        long sets = call.Session.Sum($"SELECT duel_sets FROM players WHERE id = {player}");
        var stages = call.Catalogue.Sets.Where((_, set) => (sets >> set & 1) != 0).SelectMany(set => set).ToList();
        return stages.Count > 0 ? stages : call.Catalogue.Sets[0];
    }

    private static List<string> DrivenBy(Call call, string player) => call.Session.All($"SELECT stage FROM runs WHERE player = {player}", row => row.GetString(0));
}
