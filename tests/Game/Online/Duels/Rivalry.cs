/*
 * Plays a single duel against a fake service in a headless game. Duel is the one record behind
 * everything: Tell copies it into the service's answers, and Choose reads it directly into the
 * manager. A change of Duel thus reaches Choose at once, but the service only after another Tell.
 * Open has to come before Choose, because Choose needs the running game's manager.
 */
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

/// <summary>An online service with a single duel, on a short, flat track.</summary>
internal sealed class Rivalry
{
    public const string Id = "5f2c";

    public const int Length = 60;

    /// <summary>
    /// By default the player has come further than the rival, 40 against 20, and both took the same
    /// time, so distance alone decides unless a test changes it.
    /// </summary>
    public Rivalry(string state = "Respond", int rivalsWay = 20, int playersWay = 40)
    {
        Duel = Record(state, rivalsWay, playersWay);
        Tell();
    }

    public FakeService Service { get; } = new();

    public JsonObject Duel { get; }

    /// <summary>
    /// Only requests about duels are listed, so a test can compare the whole list, order included,
    /// without those the game sends for other reasons.
    /// </summary>
    public IEnumerable<string> Asked => Service.Asked.Where(static name =>
        name is EventName.k_getMPStatus or EventName.k_startRace or EventName.k_postChallengeResult or EventName.k_progressChallenge or EventName.k_addRetries
            or EventName.k_deleteChallenge or EventName.k_createChallenge);

    /// <summary>
    /// Throws if no such request was made, which fails the test at this point.
    /// </summary>
    public JsonObject LastAsked(string name) => Service.Requests.Last(request => request["eventKey"]?.GetValue<string>() == name);

    /// <summary>Updates the service's answers after a change of the duel.</summary>
    public void Tell(string next = "Waiting")
    {
        // Cloned because a JSON node can have only one parent and Duel itself must stay unchanged.
        // Only the state differs: progressing a Respond duel returns the same round as Waiting.
        var after = Duel.DeepClone().AsObject();
        after["state"] = next;
        Service.Answers[EventName.k_getMPStatus] = new() { ["challenges"] = new JsonArray(Duel.DeepClone()), ["friendCode"] = "K7PX4" };
        Service.Answers[EventName.k_startRace] = new() { ["retriesAvailable"] = 1, ["attempts"] = 1 };
        Service.Answers[EventName.k_postChallengeResult] = [];
        Service.Answers[EventName.k_progressChallenge] = new() { ["challenge"] = after };
        Service.Answers[EventName.k_createChallenge] = new() { ["challengeStatus"] = Record("Create", 0, 0) };
        Service.Answers[EventName.k_deleteChallenge] = [];
        Service.Answers["GetChallengeReplayInformation"] = new() { ["replayInformation"] = new JsonObject() };
    }

    public bool HasShop { get; init; }

    /// <summary>Prepares the world, for example with other services.</summary>
    public Action<World>? Prepare { get; init; }

    /// <summary>
    /// Prepare runs last, so it can replace the stage or the services added before it. The player
    /// is let in and a second is run before the player's flags are set.
    /// </summary>
    public HeadlessGame Open(string? folder = null)
    {
        var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder }, prepare: world =>
        {
            world.Resources.Add("tracks/Forest1", new LevelData("")
            {
                Environment = EnvironmentType.Forest,
                Sections = [new(LevelSection.LevelSectionType.Hill) { Curve = [new(0, 0), new(Length, 0)] }, new(LevelSection.LevelSectionType.Checkpoint)],
            });
            world.Resources.Add("stages/Forest1", new StageData("Forest1", Length, []) { UnlockByDefault = true, EndCheckpoint = 1 });
            Service.Join(world);
            if (HasShop) LocalShop.AddTo(world);
            Prepare?.Invoke(world);
        });
        game.LetPlayerIn();
        game.Run(1);
        Game.Player.IsFirstTimeUser = false;
        for (int i = 0; i < 3; i++) UITutorialPopup.SetShown(i, 1);
        return game;
    }

    /// <summary>Chooses the duel, as the list does.</summary>
    public MultiplayerManager Choose()
    {
        var info = new MultiplayerManager.RaceInfo();
        info.Take(new ResponseHelper((IReadOnlyDictionary<string, object?>)Plain(Duel)!));
        Game.MultiplayerManager.SetMultiplayerInfo(info);
        return Game.MultiplayerManager;
    }

    /// <summary>
    /// Turns JSON into the plain dictionaries that ResponseHelper takes. Every number becomes a
    /// double, so round 3 arrives as 3.0. It goes through text because a value made from an int
    /// can't be fetched as a double, and the invariant culture keeps 45.7 intact on any system.
    /// Arrays and nulls become null.
    /// </summary>
    private static object? Plain(JsonNode? node) => node switch
    {
        JsonObject fields => fields.ToDictionary(static field => field.Key, static field => Plain(field.Value)),
        JsonValue value when value.TryGetValue(out string? text) => text,
        JsonValue value when value.TryGetValue(out bool flag) => flag,
        JsonValue value => double.Parse(value.ToJsonString(), System.Globalization.CultureInfo.InvariantCulture),
        _ => null,
    };

    /// <summary>
    /// The score of 2 to 1 already includes round 3, which tests of the known score rely on.
    /// </summary>
    private static JsonObject Record(string state, int rivalsWay, int playersWay) => new()
    {
        ["challengeId"] = Id, ["state"] = state, ["track"] = "Forest1", ["round"] = 3, ["opponentName"] = "Juno", ["opponentId"] = "9", ["avatarId"] = 2,
        ["wins"] = 2, ["losses"] = 1, ["retriesAvailable"] = 2, ["attempts"] = 0, ["isFriend"] = true,
        ["opponentPerformance"] = Run(rivalsWay), ["yourPerformance"] = Run(playersWay),
    };

    private static JsonObject Run(int way) => new() { ["vehicleId"] = 1, ["timeTaken"] = 45.7, ["distanceCovered"] = way };
}
