using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Events;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend;

/// <summary>
/// The online service: it answers requests, which are JSON objects, and keeps everything in its database. Whoever carries the requests,
/// a thread of the game or a socket, is a host; the service knows none of them.
/// </summary>
public sealed class Service(Database database, ServiceSetup setup)
{
    /// <summary>In characters. A saved game is the longest request: some 30,000 after all sixty stages.</summary>
    public const int k_longestRequest = 256 * 1024;

    public const int k_longestGhost = Ghosts.k_longest;

    private static readonly JsonDocumentOptions s_json = new() { AllowDuplicateProperties = false };

    /// <summary>What nobody has foreseen. The player only learns that his request has failed.</summary>
    public event Action<Exception>? Failed;

    /// <summary>Always a reply, whatever the request looks like.</summary>
    /// <param name="address">Where this player fetches ghosts and leaves his own, with a slash at the end.</param>
    public async Task<Answer> Answer(string request, string address)
    {
        JsonNode? id = null;
        try
        {
            var fields = Read(request);
            id = fields["requestId"]?.DeepClone();
            var (reply, player) = await Do(new Arguments(fields), address);
            return new(Finish(reply, id), player);
        }
        catch (Refusal refusal) { return new(Finish(refusal.ToReply(), id), null); }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            Failed?.Invoke(error);
            return new(Finish(new Refusal("The service couldn't do it.").ToReply(), id), null);
        }
    }

    /// <summary>Takes a ghost for a run that the service has asked for. Anything else is forgotten without a word.</summary>
    public Task Upload(string token, byte[] ghost) => database.Run(session => Ghosts.Take(session, setup.Clock, token, ghost));

    public async Task<byte[]?> Ghost(string id) => setup.Catalogue.Daily.FindRecording(id) ?? await database.Ask(session => Ghosts.Find(session, id));

    /// <summary>Forgets what nobody will ask for again. Hosts that run for long do it now and then.</summary>
    public async Task TidyUp()
    {
        long now = setup.Clock.GetUtcNow().ToUnixTimeMilliseconds();
        await database.Run(session => Repeats.Forget(session, now));
        while (await database.Ask(session => Strangers.Find(session, now)) is { Count: > 0 } strangers)
            await database.Run(session => Strangers.Forget(session, strangers, now));
    }

    private async Task<(JsonObject Reply, string Player)> Do(Arguments arguments, string address)
    {
        string kind = arguments.Text("@class");
        if (kind == Requests.k_password) await Passwords.Check(database, arguments);
        string? hash = kind == Requests.k_registration ? await Passwords.Hash(arguments) : null;
        return await (Requests.IsQuestion(arguments) ? database.Ask(Answer) : database.Run(Answer));

        (JsonObject, string) Answer(Session session)
        {
            var call = new Call(session, arguments, address, setup) { PasswordHash = hash };
            return (Requests.Answer(call), call.Player);
        }
    }

    private static JsonObject Read(string request)
    {
        if (request.Length > k_longestRequest) throw new Refusal("The request is too long.");
        try
        {
            CheckTexts(request);
            return JsonNode.Parse(request, null, s_json) as JsonObject ?? throw new Refusal("The request is no object.");
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException) { throw new Refusal("The request can't be read."); }
    }

    // Half a character can be written in JSON ("\ud800"). Otherwise only who uses that text would notice, or who repeats it in the reply.
    private static void CheckTexts(string request)
    {
        if (!request.Contains("\\ud", StringComparison.OrdinalIgnoreCase)) return;
        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(request));
        while (reader.Read())
            if (reader.ValueIsEscaped) reader.GetString();
    }

    private static string Finish(JsonObject reply, JsonNode? id)
    {
        reply["requestId"] = id;
        return reply.ToJsonString();
    }
}

/// <param name="Reply">For who has asked.</param>
/// <param name="Player">Who that is. From now on, news for him go the way the request has come.</param>
public readonly record struct Answer(string Reply, string? Player);
