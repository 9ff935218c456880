using System.Text.Json.Nodes;
using BobbleRally.Backend;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Daily;
using BobbleRally.Backend.Duels;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Tests;

/// <summary>A service with two stages, and three races in each set of the day. Its clock stands still until a test moves it.</summary>
internal sealed class TestService : IAsyncDisposable
{
    public const string k_address = "http://here/";

    private Catalogue m_catalogue;
    private readonly Database m_database;
    private volatile string? m_news;

    public TestService(Database? database = null)
    {
        m_catalogue = new Catalogue(new Dictionary<string, int> { ["Hill"] = 1000, ["Valley"] = 500 }, new HashSet<int> { 1, 2 })
        {
            Sets = [["Hill"], ["Valley"]],
            Recordings = _ => [Recorded(1000, 60), Recorded(1000, 75), Recorded(600, 40)],
            Daily = new DailyRaces(
                [.. from set in Enumerable.Range(0, 2) from place in Enumerable.Range(0, 3) from i in Enumerable.Range(0, 2) select Rival(set, place, i)],
                new DailyPrizes { Sets = [new() { Premium = 50, Coins = 400 }, new() { Premium = 25, Tokens = 1 }] },
                [[new("Vossik", 1), new("Micro", 2)]],
                folder: ""),
            Promotions = [new("Boats", "Boats", MaxImpressions: 2), new("Choir", "Choir", MaxImpressions: 1),
                new("Own", "Own", 9) { AndroidBundleId = "here" }],
        };
        m_database = database ?? new SqliteDatabase(":memory:");
        m_database.Pushed += push => m_news = push.Player;
        Service = Open();
    }

    public Service Service { get; private set; }
    public TestClock Clock { get; } = new();
    public List<Exception> Failures { get; } = [];

    /// <summary>Starts a new service, which knows only what is in the database.</summary>
    public void Restart() => Service = Open();

    /// <summary>The same for a newer version of the game, in which a track has another length.</summary>
    public void Restart(string stage, int length)
    {
        m_catalogue = m_catalogue with { Stages = new Dictionary<string, int>(m_catalogue.Stages) { [stage] = length } };
        Restart();
    }

    public static DailyRival Rival(int set, int place, int number) => new()
    {
        Name = $"{set}-{place}-{number}", Stage = $"Stage {set}-{place}-{number}", Vehicle = number % 2 == 0 ? "Vossik" : "Micro",
        Parts = [1, 2, 3, 4], Distance = 1000, Time = 60, Driver = "Pip", Set = set, Place = place,
    };

    /// <param name="line">A new one when there is none.</param>
    public async Task<JsonObject> Ask(JsonObject request, Line? line = null) =>
        JsonNode.Parse(await Service.Answer(request.ToJsonString(), line ?? new Line(k_address)))!.AsObject();

    /// <param name="machine">By which the player is known again; otherwise by the name.</param>
    public async Task<Guest> Enter(string name, string? machine = null)
    {
        var line = new Line(k_address);
        using var identity = new DeviceIdentity(machine ?? name);
        var request = new JsonObject { ["@class"] = ".DeviceAuthenticationRequest", ["publicKey"] = identity.PublicKey, ["displayName"] = name };
        request["place"] = k_address;
        request["signedPlace"] = identity.Sign(LogInProof.Of((await Ask(request, line))["error"]!["riddle"]!.GetValue<string>(), k_address));
        return new Guest(this, (await Ask(request, line))["userId"]!.GetValue<string>(), line);
    }

    /// <summary>Which player the service has sent news since the last time; null when there were none.</summary>
    public async Task<string?> HearNews()
    {
        await m_database.Run(_ => { });     // news follow the answer, and come before that of the next work
        string? player = m_news;
        m_news = null;
        return player;
    }

    public ValueTask DisposeAsync() => m_database.DisposeAsync();

    /// <summary>Another instance of the service on the same database.</summary>
    public Service Open()
    {
        var service = new Service(m_database, new ServiceSetup(m_catalogue) { Clock = Clock, Networks = new TestSocialNetworks() });
        service.Failed += Failures.Add;
        return service;
    }

    // Drives at a constant speed, with ten poses per second.
    public static Recording Recorded(int distance, int seconds)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        foreach (int number in (int[])[7, 0, 1, 0, 0, distance, 0, 10 * seconds + 1]) writer.Write(number);
        for (int i = 0; i <= 10 * seconds; i++)
            foreach (float number in (float[])[0.1f * i, (float)distance * i / (10 * seconds), 0, 0, 0]) writer.Write(number);
        writer.Write(1);
        writer.Write(0.1f);
        return new Recording(distance, seconds, bytes.ToArray());
    }
}

/// <summary>A player who has logged in.</summary>
internal sealed record Guest(TestService Host, string Id, Line Line)
{
    /// <returns>The answer to the event, or an error.</returns>
    public async Task<JsonObject> Ask(string name, JsonObject? arguments = null, string? requestId = null)
    {
        var request = arguments ?? [];
        request["@class"] = ".LogEventRequest";
        request["eventKey"] = name;
        request["requestId"] = requestId;
        var reply = await Host.Ask(request, Line);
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

    /// <summary>The timer never fires. Tests call what the service would do by itself.</summary>
    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) => new StillTimer();

    private sealed class StillTimer : ITimer
    {
        public bool Change(TimeSpan dueTime, TimeSpan period) => true;
        public void Dispose() { }
        public ValueTask DisposeAsync() => ValueTask.CompletedTask;
    }
}
