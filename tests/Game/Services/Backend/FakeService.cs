using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

/// <summary>An online service that answers what it is told to, and remembers what it was asked: "HeadlessGame.Open(prepare: service.Join)".</summary>
internal sealed class FakeService : IServiceConnection
{
    private readonly Queue<string> m_messages = new();
    private int m_lines;

    public string Address => "fake";
    public int Line { get; private set; }

    /// <summary>Off: nobody can be reached until <see cref="ComeUp"/>.</summary>
    public bool IsUp { get; init; } = true;

    /// <summary>Whom it takes the player for.</summary>
    public string Player { get; set; } = "7";

    /// <summary>Events by name, other requests by kind.</summary>
    public List<string> Asked { get; } = [];

    public List<JsonObject> Requests { get; } = [];

    /// <summary>By event. The others fail.</summary>
    public Dictionary<string, JsonObject> Answers { get; } = [];

    /// <summary>By event: the number with which it is refused.</summary>
    public Dictionary<string, int> Refusals { get; } = [];

    /// <summary>Nothing comes back.</summary>
    public bool IsSilent { get; set; }

    public void Join(World world) => world.Own<ServiceAccess>().Connection = this;

    public void Open()
    {
        if (IsUp) ComeUp();
    }

    public void ComeUp() => Line = ++m_lines;

    public void Close() => Line = 0;

    public void Dispose() => Close();

    public void Send(string message)
    {
        var request = JsonNode.Parse(message)!.AsObject();
        string name = (request["eventKey"] ?? request["@class"])!.GetValue<string>();
        Asked.Add(name);
        Requests.Add(request);
        if (IsSilent) return;
        var reply = Answer(request, name);
        reply["requestId"] = request["requestId"]!.DeepClone();
        m_messages.Enqueue(reply.ToJsonString());
    }

    /// <summary>Of its own accord.</summary>
    public void Tell(JsonObject message) => m_messages.Enqueue(message.ToJsonString());

    public bool TryReceive([MaybeNullWhen(false)] out string message) => m_messages.TryDequeue(out message);

    private JsonObject Answer(JsonObject request, string name)
    {
        if (name.EndsWith("AuthenticationRequest", StringComparison.Ordinal) || name.EndsWith("ConnectRequest", StringComparison.Ordinal))
            return Answers.GetValueOrDefault(name)?.DeepClone().AsObject()
                ?? new() { ["userId"] = Player, ["newPlayer"] = false, ["secret"] = "secret of " + Player };
        if (Refusals.TryGetValue(name, out int code)) return new() { ["error"] = new JsonObject { ["message"] = "refused", ["CODE"] = code } };
        if (!Answers.TryGetValue(name, out var answer)) return new() { ["error"] = new JsonObject { ["message"] = "no answer" } };
        return request.ContainsKey("eventKey") ? new() { ["scriptData"] = answer.DeepClone() } : answer.DeepClone().AsObject();
    }
}
