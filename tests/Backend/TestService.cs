using System.Text.Json.Nodes;
using BobbleRally.Backend;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Daily;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Tests;

/// <summary>A service with a clock that stands until it is moved, two stages, and three races in each set of the day.</summary>
internal sealed class TestService : IAsyncDisposable
{
    public const string k_address = "http://here/";

    private readonly Database m_database;

    public TestService(Database? database = null)
    {
        m_database = database ?? new SqliteDatabase(":memory:");
        var catalogue = new Catalogue(new Dictionary<string, int> { ["Hill"] = 1000, ["Valley"] = 500 }, new HashSet<int> { 1, 2 })
        {
            Daily = new DailyRaces(
                [.. from set in Enumerable.Range(0, 2) from place in Enumerable.Range(0, 3) from i in Enumerable.Range(0, 2) select Rival(set, place, i)],
                new DailyPrizes { Sets = [new() { Premium = 50, Coins = 400 }, new() { Premium = 25, Tokens = 1 }] },
                [[new("Vossik", 1), new("Micro", 2)]],
                folder: ""),
        };
        Service = new Service(m_database, new ServiceSetup(catalogue) { Clock = Clock, Networks = new TestSocialNetworks() });
        Service.Failed += Failures.Add;
    }

    public Service Service { get; }
    public TestClock Clock { get; } = new();
    public List<Exception> Failures { get; } = [];

    public static DailyRival Rival(int set, int place, int number) => new()
    {
        Name = $"{set}-{place}-{number}", Stage = $"Stage {set}-{place}-{number}", Vehicle = number % 2 == 0 ? "Vossik" : "Micro",
        Parts = [1, 2, 3, 4], Distance = 1000, Time = 60, Driver = "Pip", Set = set, Place = place,
    };

    public async Task<JsonObject> Ask(JsonObject request) => JsonNode.Parse((await Service.Answer(request.ToJsonString(), k_address)).Reply)!.AsObject();

    public async Task<Guest> Enter(string name)
    {
        string key = name.PadRight(40, '.');
        var reply = await Ask(new JsonObject { ["@class"] = ".DeviceAuthenticationRequest", ["deviceKey"] = key, ["displayName"] = name });
        return new Guest(this, reply["userId"]!.GetValue<string>(), reply["secret"]!.GetValue<string>());
    }

    public ValueTask DisposeAsync() => m_database.DisposeAsync();
}

/// <summary>A logged-in player.</summary>
internal sealed record Guest(TestService Host, string Id, string Secret)
{
    /// <returns>What the event answers; an error instead, if there is one.</returns>
    public async Task<JsonObject> Ask(string name, JsonObject? arguments = null, string? requestId = null)
    {
        var request = arguments ?? [];
        (request["@class"], request["eventKey"], request["secret"], request["requestId"]) = (".LogEventRequest", name, Secret, requestId);
        var reply = await Host.Ask(request);
        return (reply["scriptData"] ?? reply["error"])!.AsObject();
    }

    public async Task Befriend(Guest other)
    {
        var visit = await other.Ask("WakeUp", new() { ["clientInformation"] = new JsonObject { ["version"] = 0 } });
        await Ask("AddFriend", new() { ["friendCode"] = visit["friendCode"]!.GetValue<string>() });
    }

    public Task<JsonObject> Race(string stage, int distance, double seconds, string? requestId = null) => Ask(
        "FinishRace",
        new() { ["track"] = stage, ["distanceCovered"] = distance, ["timeTaken"] = seconds, ["vehicleId"] = 1, ["prestigeValue"] = 0 },
        requestId);
}

internal sealed class TestClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2026, 5, 1, 8, 30, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;
}
