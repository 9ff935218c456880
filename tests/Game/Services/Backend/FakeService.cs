using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

/// <summary>A replacement for the online service, with prepared answers: "HeadlessGame.Open(prepare: service.Join)".</summary>
internal sealed class FakeService : IServiceConnection
{
    private readonly Queue<IReadOnlyDictionary<string, object?>> m_messages = new();
    private int m_lines;

    public string Address { get; init; } = "fake";
    public string Place => KeyFault == null ? "http://fake.invalid/" : throw KeyFault;

    /// <summary>If set, the service wants a signature from the player's machine, and that fails there.</summary>
    public Exception? KeyFault { get; set; }

    public int Line { get; private set; }

    /// <summary>If false, there is no connection until <see cref="ComeUp"/> is called.</summary>
    public bool IsUp { get; init; } = true;

    /// <summary>The id of the player.</summary>
    public string Player { get; set; } = "7";

    /// <summary>The names of requested events. Other requests are listed by their kind.</summary>
    public List<string> Asked { get; } = [];

    public List<JsonObject> Requests { get; } = [];

    /// <summary>The answers to events and requests. Those without an answer fail.</summary>
    public Dictionary<string, JsonObject> Answers { get; } = [];

    /// <summary>Events that are refused, with the number of the reason.</summary>
    public Dictionary<string, int> Refusals { get; } = [];

    /// <summary>A request has come, with its name.</summary>
    public event Action<string>? Heard;

    /// <summary>If true, no answers are sent.</summary>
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
        Heard?.Invoke(name);
        if (IsSilent) return;
        var reply = Answer(request, name);
        reply["requestId"] = request["requestId"]!.DeepClone();
        m_messages.Enqueue(ServiceJson.Read(reply.ToJsonString()));
    }

    /// <summary>Sends a message without being asked.</summary>
    public void Tell(JsonObject message) => m_messages.Enqueue(ServiceJson.Read(message.ToJsonString()));

    public bool TryReceive([MaybeNullWhen(false)] out IReadOnlyDictionary<string, object?> message) => m_messages.TryDequeue(out message);

    private JsonObject Answer(JsonObject request, string name)
    {
        if (KeyFault != null && name == RequestKind.k_device)
            return new() { ["error"] = new JsonObject { ["CODE"] = RefusalCode.k_isUnsigned, ["riddle"] = "riddle" } };
        if (name.EndsWith("AuthenticationRequest", StringComparison.Ordinal) || name.EndsWith("ConnectRequest", StringComparison.Ordinal))
            return Answers.GetValueOrDefault(name)?.DeepClone().AsObject()
                ?? new() { ["userId"] = Player, ["newPlayer"] = false };
        if (Refusals.TryGetValue(name, out int code)) return new() { ["error"] = new JsonObject { ["message"] = "refused", ["CODE"] = code } };
        if (!Answers.TryGetValue(name, out var answer)) return new() { ["error"] = new JsonObject { ["message"] = "no answer" } };
        return request.ContainsKey("eventKey") ? new() { ["scriptData"] = answer.DeepClone() } : answer.DeepClone().AsObject();
    }
}
