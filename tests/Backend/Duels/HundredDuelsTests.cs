/*
 * Runs a hundred duels at once between twenty simulated players and checks at the end that both
 * sides of each remaining duel agree. Begin makes the duels, then the main loop picks a random
 * player, whom Visit lets make one move through his DuelGame, while the service is restarted now
 * and then. List reads all sides afresh, both to find out when the loop may end and for the final
 * comparison.
 */
using System.Text.Json.Nodes;

namespace BobbleRally.Tests;

public sealed class HundredDuelsTests
{
    private const int k_players = 20, k_rivals = 5, k_rounds = 10, k_length = 1000;
    private const int k_mostVisits = 10_000, k_looksEvery = 100, k_restartsEvery = 500;

    /// <summary>
    /// One player's view of one duel. Row is a snapshot from List and doesn't follow later moves.
    /// </summary>
    private sealed record Side(Guest Player, DuelGame Game, JsonObject Row)
    {
        public string Duel => Row["challengeId"]!.GetValue<string>();
        public int Round => Number("round");

        public int Number(string name) => Row[name]!.GetValue<int>();
    }

    /// <summary>Each player races against ten others. Messages get lost, and machines crash.</summary>
    [Fact]
    public async Task Whatever_gets_lost_all_duels_go_on_and_both_sides_agree()
    {
        // This one generator, with its fixed seed, serves the loop and all the games, so an
        // additional draw anywhere changes the whole course of the test.
        await using var service = new TestService();
        var chance = new Random(17);
        var players = new List<(Guest Guest, DuelGame Game)>();
        for (int i = 0; i < k_players; i++)
        {
            var guest = await service.Enter($"Player {i:00}");
            players.Add((guest, new DuelGame(guest, chance, k_length, k_rounds)));
        }
        var duels = await Begin(players.ConvertAll(player => player.Guest));

        // The lists are read only at each hundredth visit, as && and || stop early otherwise. The
        // loop ends there once no side is in round 10 or below.
        for (int visit = 1; visit % k_looksEvery != 0 || (await List(players)).Exists(side => side.Round <= k_rounds); visit++)
        {
            Assert.True(visit < k_mostVisits, "Some duels are stuck.");
            service.Clock.Now += TimeSpan.FromMinutes(5);
            if (visit % k_restartsEvery == 0) service.Restart();
            await Visit(players[chance.Next(k_players)].Game, chance);
        }

        Assert.Empty(service.Failures);
        var sides = (await List(players)).ToLookup(side => side.Duel);
        // A duel that is missing from the lists must have been noticed as ended by at least one
        // game.
        Assert.Empty(duels.Except(sides.Select(duel => duel.Key)).Except(players.SelectMany(player => player.Game.Ended)));
        Assert.True(sides.Count > duels.Count / 2, $"Only {sides.Count} duels haven't been deleted.");
        foreach (var duel in sides)
        {
            var (one, other) = duel.ToList() is [var first, var second] ? (first, second) : throw new InvalidDataException($"{duel.Key} has a single side.");
            Assert.Equal((one.Number("wins"), one.Number("losses")), (other.Number("losses"), other.Number("wins")));
            Assert.Equal(k_rounds, one.Number("wins") + one.Number("losses"));
            // The game's own count has to match the service's, so a win that was lost on the way
            // or told twice would show.
            foreach (var side in duel) Assert.Equal(side.Number("wins"), side.Game.Wins.Count(win => win.Duel == duel.Key));
        }
    }

    private static async Task Visit(DuelGame game, Random chance)
    {
        var ready = await game.Refresh();
        if (ready.Count == 0) return;
        var next = ready[chance.Next(ready.Count)];
        if (chance.Next(200) == 0) await game.Delete(next["challengeId"]!.GetValue<string>());
        else await game.Play(next);
    }

    private static async Task<HashSet<string>> Begin(List<Guest> guests)
    {
        var duels = new HashSet<string>();
        for (int i = 0; i < k_players; i++)
            for (int distance = 1; distance <= k_rivals; distance++)
            {
                // Player 18 challenges 19, 0, 1, 2 and 3. As k_rivals is less than half of
                // k_players, no pair meets twice, and each player gets five duels of his own and
                // five from others.
                var rival = guests[(i + distance) % k_players];
                await guests[i].Befriend(rival);
                duels.Add((await guests[i].Ask("CreateChallenge", new() { ["opponentId"] = rival.Id }))["challengeStatus"]!["challengeId"]!.GetValue<string>());
            }
        Assert.Equal(k_players * k_rivals, duels.Count);
        return duels;
    }

    private static async Task<List<Side>> List(List<(Guest Guest, DuelGame Game)> players)
    {
        var sides = new List<Side>();
        foreach (var (guest, game) in players)
        {
            var list = await guest.Ask("GetMPStatus", new() { ["acceptChallenge"] = 0 });
            sides.AddRange(list["challenges"]!.AsArray().Select(row => new Side(guest, game, row!.AsObject())));
        }
        return sides;
    }
}
