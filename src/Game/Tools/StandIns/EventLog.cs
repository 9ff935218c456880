using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally;

/// <summary>
/// Writes all analytics events as lines of JSON, each with its time and values. They are appended to events.jsonl in the data folder, and the
/// automation agent can read those of this run.
/// </summary>
public sealed class EventLog(World world) : IEventSink
{
    private const int k_most = 2000;

    private static readonly JsonSerializerOptions s_plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly List<string> m_lines = [];

    /// <summary>The events of this run. If there are too many, only the last ones are kept.</summary>
    public IReadOnlyList<string> Lines => m_lines;

    public void Write(string sEventName, IReadOnlyDictionary<string, string> parameters)
    {
        var values = new JsonObject(parameters.Select(static parameter => KeyValuePair.Create(parameter.Key, (JsonNode?)parameter.Value)));
        string line = new JsonObject { ["time"] = world.Time.UtcNow, ["event"] = sEventName, ["values"] = values }.ToJsonString(s_plain);
        if (m_lines.Count == k_most) m_lines.RemoveAt(0);
        m_lines.Add(line);
        Append(line);
    }

    private void Append(string line)
    {
        if (world.DataFolder is not { } folder) return;
        try { File.AppendAllText(Path.Combine(folder, "events.jsonl"), line + "\n"); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { world.Log(LogKind.Warning, $"EventLog: {error.Message}"); }
    }
}
