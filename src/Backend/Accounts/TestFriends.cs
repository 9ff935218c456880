using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Accounts;

/// <summary>
/// For developers: members of the test network who race on every stage as soon as a player logs in from there. So this player has friends on
/// all boards, and their ghosts on the tracks.
/// </summary>
public sealed class TestFriends(Service service, Catalogue catalogue)
{
    // The game's test network has the same members; each is a friend of all others.
    private static readonly (string Token, double Pace)[] s_friends =
        [("test:3:Mira:1,2,4,5", 1.04), ("test:4:Theo:1,2,3,5", 1.01), ("test:5:Lin:1,2,3,4", 0.98)];

    private const string k_address = "http://friends.invalid/";

    private int m_hasCome;

    /// <summary>Once.</summary>
    public async Task Come()
    {
        if (Interlocked.Exchange(ref m_hasCome, 1) == 1) return;
        for (int i = 0; i < s_friends.Length; i++) await Race(i);
    }

    private async Task Race(int number)
    {
        var line = new Line(k_address);
        var entry = await Ask(line, new() { [MessageField.k_class] = RequestKind.k_facebook, [LogInField.k_accessToken] = s_friends[number].Token });
        // A friend who isn't new has raced at an earlier start.
        if (entry[LogInField.k_newPlayer]?.GetValue<bool>() != true) return;
        foreach (string stage in catalogue.Stages.Keys)
        {
            // The weakest first.
            var recordings = catalogue.Recordings(stage);
            if (recordings.Count == 0) continue;
            var (run, ghost) = recordings[Math.Min(number, recordings.Count - 1)].Drive(s_friends[number].Pace);
            var reply = await Ask(line, new()
            {
                [MessageField.k_class] = RequestKind.k_event,
                [MessageField.k_eventKey] = EventName.k_finishRace,
                [RunField.k_track] = stage,
                [RunField.k_distanceCovered] = run.Distance,
                [RunField.k_timeTaken] = run.Seconds,
                [RunField.k_vehicleId] = run.Vehicle,
                [RunField.k_prestigeValue] = 0,
            });
            if (reply[MessageField.k_scriptData]?[RunField.k_uploadUrl]?.GetValue<string>() is { } upload) await service.Upload(upload.Split('/')[^1], ghost);
        }
    }

    private async Task<JsonObject> Ask(Line line, JsonObject request) => JsonNode.Parse(await service.Answer(request.ToJsonString(), line))!.AsObject();
}
