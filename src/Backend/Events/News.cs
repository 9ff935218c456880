using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Events;

/// <summary>What the service tells a player of its own accord.</summary>
internal static class News
{
    public static string Write(string kind, JsonObject data) => new JsonObject
    {
        ["@class"] = ".ScriptMessage",
        ["extCode"] = kind,
        ["messageId"] = Guid.NewGuid().ToString("N"),
        ["notification"] = false,
        ["data"] = data,
    }.ToJsonString();
}
