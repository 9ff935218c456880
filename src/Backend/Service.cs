using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Duels;
using BobbleRally.Backend.Events;
using BobbleRally.Backend.Promotions;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend;

/// <summary>
/// The online service: it answers requests, which are JSON objects, and keeps everything in its database. What carries the requests, a thread
/// of the game or a socket, is called a host; the service knows none of them.
/// </summary>
public sealed class Service
{
    /// <summary>In characters. A saved game is the longest request: some 30,000 after all sixty stages.</summary>
    public const int k_longestRequest = 256 * 1024;

    public const int k_longestGhost = Ghosts.k_longest;

    private static readonly JsonDocumentOptions s_json = new() { AllowDuplicateProperties = false };

    private readonly Database m_database;
    private readonly ServiceSetup m_setup;
    private readonly TurnClock m_turns;

    public Service(Database database, ServiceSetup setup)
    {
        m_database = database;
        m_setup = setup;
        m_turns = new TurnClock(database, setup, error => Failed?.Invoke(error));
    }

    /// <summary>An error that wasn't foreseen. The player only learns that the request has failed.</summary>
    public event Action<Exception>? Failed;

    /// <summary>Always a reply, whatever the request looks like.</summary>
    /// <param name="line">One request after the other comes on it. News for its player go the same way back.</param>
    public async Task<string> Answer(string request, Line line)
    {
        JsonNode? id = null;
        try
        {
            var fields = Read(request);
            id = fields[MessageField.k_requestId]?.DeepClone();
            return Finish(await Do(new Arguments(fields), line), id);
        }
        catch (Refusal refusal) { return Finish(refusal.ToReply(), id); }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            Failed?.Invoke(error);
            return Finish(new Refusal("The service couldn't do it.", RefusalCode.k_hasFailed).ToReply(), id);
        }
    }

    /// <summary>Takes a ghost for a run that the service has asked for. Anything else is forgotten without a word.</summary>
    public Task Upload(string token, byte[] ghost) => m_database.Run(session => Ghosts.Take(session, m_setup.Clock, token, ghost));

    public async Task<byte[]?> Ghost(string id) => m_setup.Catalogue.Daily.FindRecording(id) ?? await m_database.Ask(session => Ghosts.Find(session, id));

    /// <summary>Whether what is asked at this path is about other games to show.</summary>
    public static bool IsAboutPromotions(string path) => path.StartsWith(PromotionPath.k_all, StringComparison.Ordinal);

    /// <summary>Answers about other games: which one to show, its picture, and how often a player has seen it.</summary>
    /// <param name="path">Without a slash at its beginning.</param>
    /// <param name="query">What stands behind it in the address.</param>
    /// <param name="body">A JSON object, in place of a query.</param>
    /// <param name="address">As for a <see cref="Line"/>.</param>
    /// <returns>What to hand out; null when there is nothing at this path, or the question makes no sense.</returns>
    public async Task<byte[]?> Promote(string path, string query, string body, string address)
    {
        if (PromotionDesk.FindPicture(m_setup.Catalogue, path) is { } picture) return await File.ReadAllBytesAsync(picture);
        try
        {
            var fields = new Arguments(body == "" ? PromotionDesk.ReadQuery(query) : Read(body));
            var answer = await m_database.Run(session => PromotionDesk.Answer(new Call(session, fields, new Line(address), m_setup), path));
            return answer == null ? null : Encoding.UTF8.GetBytes(answer.ToJsonString());
        }
        catch (Refusal) { return null; }
    }

    /// <summary>What has to be done before the first players come, and what the service then does by itself. Hosts call it once, when they are ready.</summary>
    public async Task Begin()
    {
        try
        {
            while (await m_database.Ask(session => LongerTracks.Find(session, m_setup.Catalogue)) is { Count: > 0 } runs)
                await m_database.Run(session => LongerTracks.Shorten(session, m_setup.Catalogue, runs));
        }
        catch (Exception error) when (error is not OutOfMemoryException) { Failed?.Invoke(error); }
        await TakeTurns();
    }

    /// <summary>Looks after duels: whatever is due now, and from then on by itself.</summary>
    public Task TakeTurns() => m_turns.Wake();

    /// <summary>Forgets what no game will ask for again. Hosts that run for long call it now and then.</summary>
    public async Task TidyUp()
    {
        long now = m_setup.Clock.GetUtcNow().ToUnixTimeMilliseconds();
        await m_database.Run(session => Repeats.Forget(session, now));
        await m_database.Run(session => PromotionDesk.Forget(session, now));
        while (await m_database.Ask(session => Strangers.Find(session, now)) is { Count: > 0 } strangers)
            await m_database.Run(session => Strangers.Forget(session, strangers, now));
    }

    private async Task<JsonObject> Do(Arguments arguments, Line line)
    {
        string kind = arguments.Text(MessageField.k_class);
        if (kind == RequestKind.k_device) Devices.Check(arguments, line, m_setup.Clock.GetUtcNow());
        if (kind == RequestKind.k_password) await Passwords.Check(m_database, arguments);
        string? hash = kind == RequestKind.k_registration ? await Passwords.Hash(arguments) : null;
        var (reply, player, due) = await (Requests.IsQuestion(arguments) ? m_database.Ask(Answer) : m_database.Run(Answer));
        m_turns.Expect(due);
        if (player != "") line.Player = player;
        return reply;

        (JsonObject, string, long) Answer(Session session)
        {
            var call = new Call(session, arguments, line, m_setup) { PasswordHash = hash };
            return (Requests.Answer(call), call.Player, call.Due);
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

    // Half a character can be written in JSON ("\ud800"). Unchecked, it would fail only where the text is used, or repeated in the reply.
    private static void CheckTexts(string request)
    {
        if (!request.Contains("\\ud", StringComparison.OrdinalIgnoreCase)) return;
        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(request));
        while (reader.Read())
            if (reader.ValueIsEscaped) reader.GetString();
    }

    private static string Finish(JsonObject reply, JsonNode? id)
    {
        reply[MessageField.k_requestId] = id;
        return reply.ToJsonString();
    }
}
