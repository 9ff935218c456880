using System.Text.Json.Nodes;

namespace BobbleRally.Tests;

public sealed class StageChoiceTests
{
    /// <summary>Anna has two sets with stages for duels. The service's own players can drive on all stages.</summary>
    [Theory]
    [InlineData("ben", 3, "Hill Valley")]
    [InlineData("ben", 2, "Valley Valley")]
    [InlineData("house-1", 0, "Hill Valley")]
    [InlineData("", 0, "Hill Valley")]
    public async Task Duels_take_turns_on_the_stages_that_are_open_to_both(string opponent, int opponentsSets, string stages)
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        await anna.Befriend(ben);
        await ben.Befriend(anna);       // guests have only one duel at a time
        await Open(anna, 3);
        await Open(ben, opponentsSets);
        await anna.Race("Hill", 400, 50);       // the only one that she has driven
        List<string> found = [];
        for (int i = 0; i < 2; i++)
        {
            var duel = (await anna.Ask("CreateChallenge", new() { ["opponentId"] = opponent == "ben" ? ben.Id : opponent }))["challengeStatus"]!;
            await anna.Ask("StartRace", new() { ["challengeId"] = duel["challengeId"]!.GetValue<string>() });
            found.Add(duel["track"]!.GetValue<string>());
        }
        Assert.Equal(stages, string.Join(' ', found.Order()));
    }

    private static Task<JsonObject> Open(Guest player, int sets) => player.Ask("SetUserProfile", new()
    {
        ["userProfile"] = new JsonObject { ["version"] = 1, ["device"] = "", ["iMatchmakeVehicleSets"] = sets },
    });
}
