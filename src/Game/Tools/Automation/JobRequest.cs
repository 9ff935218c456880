using System.Globalization;
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Drov;

/// <summary>A request of a test driver.</summary>
public abstract partial class JobRequest(JsonObject data)
{
    [ForPhones] public JsonObject Data => data;

    protected static World World => World.Current;

    /// <summary>Null when there is no such command.</summary>
    public static JobRequest? Create(JsonObject data) =>
        RequestTable.Commands.TryGetValue(data["command"]?.ToString() ?? "", out var create) ? create(data) : null;

    /// <summary>Called on the game's thread. Null when the request needs another step.</summary>
    public abstract JobResponse? Process();

    /// <summary>For a step without an answer. If the clock has been stopped, this makes it run for one frame.</summary>
    protected static JobResponse? AfterNextFrame()
    {
        if (World.Own<Pace>() is { Speed: 0 } pace) pace.Ask(1);
        return null;
    }

    protected string? Text(string member) => data[member]?.ToString();

    protected float Number(string member) =>
        Text(member) is { } text ? float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture) : 0;

    protected bool Flag(string member) => Text(member) is { } text && bool.Parse(text);
}
