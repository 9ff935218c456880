/*
 * Plays the daily challenge against a fake service in a headless game. The properties hold the
 * state of the challenge, Tell turns them into the service's answers, and Open builds a world with
 * a flat track, joins the service to it and lets the player in. Setting a property changes no
 * answer until Tell is called. Tell also builds the replay answer anew, which drops a recording
 * that SendRival has put there; Open calls SendRival last, so a Tell after Open needs another
 * SendRival before a race.
 */
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

/// <summary>An online service with races of the day, on a short, flat track with rivals who don't drive.</summary>
internal sealed class Day
{
    public const string Status = "DCGetStatus", Start = "DCStartRace", Progress = "DCProgressChallenge", AddLives = "DCIncreaseLives";

    public Day(int races = 2, int won = 0, int set = 0, int lives = 2)
    {
        Races = races;
        Set = set;
        Won = won;
        Lives = lives;
        Tell();
    }

    public FakeService Service { get; } = new();
    public int Races { get; set; }
    public int Set { get; set; }
    public int Won { get; set; }
    public int Lives { get; set; }
    public bool IsComplete { get; set; }
    public bool HasShop { get; init; }
    public JsonArray Prizes { get; set; } = [Prize("TruckCurrency", 600, "Vossik"), Prize("Premium", 20)];

    /// <summary>
    /// Evaluated anew at each use, so it also shows requests made after it was fetched. Requests
    /// without the DC prefix, such as GetHomeScreenStatus, are left out.
    /// </summary>
    public IEnumerable<string> Asked => Service.Asked.Where(static name => name.StartsWith("DC", StringComparison.Ordinal));

    public static JsonObject Prize(string type, int quantity, string truck = "") => new() { ["type"] = type, ["truck"] = truck, ["quantity"] = quantity };

    /// <summary>Updates the service's answers after a change of the properties.</summary>
    public void Tell()
    {
        Service.Answers["GetHomeScreenStatus"] = new()
        {
            ["dailyChallenge"] = new JsonObject { ["available"] = true, ["expires"] = "2999-01-01T00:00:00.000Z", ["challengeSet"] = Set,
                ["complete"] = IsComplete },
        };
        // The prizes are cloned because a JSON node can have only one parent; a second Tell would
        // throw otherwise.
        Service.Answers[Status] = With(new()
        {
            ["available"] = true, ["lifePurchaseCount"] = 0, ["adAvailable"] = true, ["cacheCode"] = "code",
            ["challenges"] = new JsonArray([.. Enumerable.Range(0, Races).Select(Race)]), ["rewards"] = Prizes.DeepClone(),
        });
        Service.Answers["DCGetReplay"] = new() { ["replayInformation"] = new JsonObject { ["distanceCovered"] = 50, ["timeTaken"] = 5, ["ghostData"] = "" } };
        // Starting costs a life in the answer only: with Lives at 2 it says 1, while the property
        // stays at 2.
        Service.Answers[Start] = new() { ["lifeCount"] = Lives - 1 };
        // The reply repeats Won and Set as they were at the last Tell, so a test has to raise them
        // and call Tell before it reports a win.
        Service.Answers[Progress] = With([]);
        Service.Answers[AddLives] = new() { ["lifeCount"] = Set == 0 ? 2 : 3, ["lifePurchaseCount"] = 1, ["adAvailable"] = true };
    }

    /// <summary>Adds the recording of a rival, which races need to start.</summary>
    public void SendRival() =>
        Service.Answers["DCGetReplay"]["replayInformation"]!["ghostData"] = Convert.ToBase64String(RaceRecorder.CreateBlankRace("Vossik"));

    /// <summary>
    /// The caller's prepare runs last, after the track, the stage and the service are in the world.
    /// </summary>
    public HeadlessGame Open(string? folder = null, Action<World>? prepare = null)
    {
        var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder }, prepare: world =>
        {
            world.Resources.Add("tracks/Forest1", new LevelData("")
            {
                Environment = EnvironmentType.Forest,
                Sections = [new(LevelSection.LevelSectionType.Hill) { Curve = [new(0, 0), new(60, 0)] }, new(LevelSection.LevelSectionType.Checkpoint)],
            });
            world.Resources.Add("stages/Forest1", new StageData("Forest1", 60, []) { UnlockByDefault = true, EndCheckpoint = 1 });
            Service.Join(world);
            if (HasShop) LocalShop.AddTo(world);
            prepare?.Invoke(world);
        });
        game.LetPlayerIn();
        game.Run(1);
        Game.Player.IsFirstTimeUser = false;
        for (int i = 0; i < 3; i++) UITutorialPopup.SetShown(i, 1);
        Game.DailyChallengeManager.HasPlayerEnteredVantorScreen = Game.DailyChallengeManager.HasSeenSCChallengeToday = true;
        SendRival();
        return game;
    }

    /// <summary>
    /// Fills in and returns the object it gets, so pass a new one each time.
    /// </summary>
    private JsonObject With(JsonObject reply)
    {
        reply["challengeSet"] = Set;
        reply["challengeIndex"] = Won;
        reply["lifeCount"] = Lives;
        reply["complete"] = IsComplete;
        return reply;
    }

    /// <summary>
    /// Only the speed depends on the place, 3 for the first race and 4 for the second, which lets a
    /// test tell them apart.
    /// </summary>
    private static JsonNode Race(int place) => new JsonObject
    {
        ["track"] = "Forest1", ["vehicleId"] = 1, ["upgrades"] = new JsonObject { ["speed"] = 3 + place, ["grip"] = 4, ["stability"] = 5, ["tilt"] = 6 },
    };
}
