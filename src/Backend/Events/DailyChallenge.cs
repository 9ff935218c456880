/*
 * Runs the daily series of races: it tells a player where he stands, hands out the next ghost, and
 * books starts, results and lives. The state is one DailyProgress per player, stored as text in
 * the daily table; Find reads it, and Change reads it, applies a step and writes the outcome back.
 * The next race is the one at index Won in the list that Races takes from the catalogue for the
 * day, set and group of the progress. GetStatus is where an old progress gives way to one for
 * today, while Start and Report work on whatever is saved.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using BobbleRally.Backend.Daily;

namespace BobbleRally.Backend.Events;

/// <summary>The races of the day, as players meet them.</summary>
internal static class DailyChallenge
{
    private const long k_day = 24 * 60 * 60 * 1000;     // milliseconds
    private const int k_mostLives = 100;

    /// <summary>
    /// Although it reads like a query, this saves: it may begin a new day, and a reset argument
    /// other than 0 restarts the series. It returns the state together with the races and prizes
    /// that belong to it.
    /// </summary>
    public static JsonObject GetStatus(Call call)
    {
        var progress = Change(call, before =>
        {
            // A progress from an earlier day is kept as long as HasPrizes holds for it, so its
            // races and prizes stay those of its own day. The cohort argument counts only when a
            // new progress begins; later values are ignored until then.
            bool goesOn = before.Day == Today(call) || before.HasPrizes(Races(call, before).Count);
            var now = (goesOn ? before : new(Today(call), call.Arguments.IntOr(DailyField.k_cohort, 0))).Look();
            return call.Arguments.IntOr(DailyField.k_reset, 0) != 0 ? now.Restart(Races(call, now).Count) : now;
        });
        var challenges = new JsonArray([.. Races(call, progress).Select(rival => Describe(call, rival))]);
        var rewards = new JsonArray([.. call.Catalogue.Daily.PrizesOf(progress.Day, progress.Set, OpenSets(call)).Select(Describe)]);
        // The code is made from the two lists alone. Losing a life or winning a race leaves it the
        // same unless the lists themselves change.
        string code = CodeOf(challenges, rewards);
        var reply = new JsonObject
        {
            [DailyField.k_available] = challenges.Count > 0,
            [DailyField.k_challengeSet] = progress.Set,
            [DailyField.k_challengeIndex] = progress.Won,
            [DailyField.k_lifeCount] = progress.Lives,
            [DailyField.k_lifePurchaseCount] = progress.Purchases,
            [DailyField.k_adAvailable] = progress.HasAdvertLife,
            [DailyField.k_complete] = progress.IsComplete,
            [DailyField.k_cacheCode] = code,
        };
        // A game that sends back the current code already has both lists, so they are left out.
        // With no code or an old one it gets them in full.
        if (call.Arguments.TextOrNull(DailyField.k_cacheCode) != code)
        {
            reply[DailyField.k_challenges] = challenges;
            reply[DailyField.k_rewards] = rewards;
        }
        return reply;
    }

    public static JsonObject GetReplay(Call call)
    {
        var progress = Find(call);
        // Won doubles as the index of the next race: with 2 won, the third is replayed. Once all
        // are won the index is past the end, which gives null and a refusal.
        if (Races(call, progress).ElementAtOrDefault(progress.Won) is not { } rival) throw new Refusal("There is no race left today.");
        var replay = new Replay(rival.Distance, rival.Time, rival.Driver, rival.Face, rival.Name);
        return new() { [RunField.k_replayInformation] = replay.Describe(call) };
    }

    public static JsonObject Start(Call call)
    {
        // Start yields null when it can't begin a race. The refusal is thrown inside the step,
        // before Change writes, so the saved progress stays as it was.
        var progress = Change(call,
            before => before.Start(Races(call, before).Count, call.Now) ?? throw new Refusal("There is no life or no race left today."));
        return new() { [DailyField.k_lifeCount] = progress.Lives };
    }

    public static JsonObject Report(Call call)
    {
        var progress = Change(call, before =>
        {
            var races = Races(call, before);
            // The time since the start is checked only while a race is running and one is left;
            // otherwise before.Report alone decides what the result does.
            if (before.IsRacing && races.ElementAtOrDefault(before.Won) is { } rival && !call.CanBeDrivenSince(before.Started, rival.Stage, rival.Distance))
                throw new Refusal("Nobody wins this race so soon.");
            return before.Report(races.Count);
        });
        return new()
        {
            [DailyField.k_challengeSet] = progress.Set,
            [DailyField.k_challengeIndex] = progress.Won,
            [DailyField.k_lifeCount] = progress.Lives,
            [DailyField.k_complete] = progress.IsComplete,
        };
    }

    /// <summary>Never refused: a game repeats it until it has worked, and lets its player race only then.</summary>
    public static JsonObject AddLives(Call call)
    {
        // Odd counts are bent into range instead of refused: -5 or a missing count becomes 0, and
        // 250 becomes 100.
        int count = Math.Clamp(call.Arguments.IntOr(DailyField.k_count, 0), 0, k_mostLives);
        var progress = Change(call, before => before.AddLives(count, call.Arguments.Flag(DailyField.k_purchased)));
        return new()
        {
            [DailyField.k_lifeCount] = progress.Lives,
            [DailyField.k_lifePurchaseCount] = progress.Purchases,
            [DailyField.k_adAvailable] = progress.HasAdvertLife,
        };
    }

    /// <summary>For developers: "lives" sets how many there are.</summary>
    public static JsonObject Debug(Call call)
    {
        if (!call.IsForDevelopers) throw new Refusal("Only developers may do that.");
        var operation = call.Arguments.Part(DailyField.k_operation);
        if (operation.Text(DailyField.k_verb) != DailyField.k_lives) throw new Refusal("There is one verb: lives.");
        var progress = Change(call, before => before with { Lives = operation.Int(DailyField.k_noun, 0, k_mostLives) });
        return new() { [DailyField.k_lifeCount] = progress.Lives };
    }

    /// <summary>What the home screen shows.</summary>
    public static JsonObject Summarise(Call call)
    {
        long today = Today(call);
        // Only for this reply: a progress from another day is shown as a fresh one in group 0, and
        // nothing is saved.
        var progress = Find(call) is { } known && known.Day == today ? known : new(today, 0);
        return new()
        {
            [DailyField.k_available] = Races(call, progress).Count > 0,
            [DailyField.k_expires] = Times.ToText((today + 1) * k_day),
            [DailyField.k_challengeSet] = progress.Set,
            [DailyField.k_complete] = progress.IsComplete,
        };
    }

    /// <summary>
    /// Whole UTC days since 1970, rounded down. The day changes at midnight UTC, which is also why
    /// the expiry above is (today + 1) * k_day.
    /// </summary>
    private static long Today(Call call) => call.Now / k_day;

    private static IReadOnlyList<DailyRival> Races(Call call, DailyProgress progress) =>
        call.Catalogue.Daily.Calendar.Races(progress.Day, progress.Set, progress.Group);

    private static long OpenSets(Call call) => call.Session.Sum($"SELECT open_sets FROM players WHERE id = {call.Player}");

    /// <summary>
    /// Parts is read by position, in the order speed, grip, stability, tilt, and needs at least
    /// four entries.
    /// </summary>
    private static JsonObject Describe(Call call, DailyRival rival) => new()
    {
        [RunField.k_track] = rival.Stage,
        [RunField.k_vehicleId] = call.Catalogue.Daily.VehicleOf(rival),
        [DailyField.k_upgrades] = new JsonObject
        {
            [DailyField.k_speed] = rival.Parts[0],
            [DailyField.k_grip] = rival.Parts[1],
            [DailyField.k_stability] = rival.Parts[2],
            [DailyField.k_tilt] = rival.Parts[3],
        },
    };

    private static JsonObject Describe(DailyPrize prize) => new()
    {
        [DailyField.k_type] = prize.Type,
        [DailyField.k_truck] = prize.Truck,
        [DailyField.k_quantity] = prize.Quantity,
    };

    // Changes whenever something changes that the game keeps.
    private static string CodeOf(params JsonArray[] lists) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(lists.Select(list => list.ToJsonString())))))[..16];

    /// <summary>
    /// A player without a row gets a progress for today in group 0, which isn't stored until a step
    /// goes through Change.
    /// </summary>
    private static DailyProgress Find(Call call) =>
        call.Session.Text($"SELECT progress FROM daily WHERE player = {call.Player}") is { } text ? DailyProgress.FromText(text) : new(Today(call), 0);

    /// <summary>
    /// The step gets the saved progress and must return the complete new one, since the whole text
    /// is replaced. If it throws, the write isn't reached.
    /// </summary>
    private static DailyProgress Change(Call call, Func<DailyProgress, DailyProgress> step)
    {
        var progress = step(Find(call));
        call.Session.Run(
            $"""
            INSERT INTO daily (player, progress)
            VALUES ({call.Player}, {progress.ToText()})
            ON CONFLICT (player) DO UPDATE
            SET progress = excluded.progress
            """);
        return progress;
    }
}
