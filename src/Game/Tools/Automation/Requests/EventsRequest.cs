using System.Text.Json.Nodes;

namespace BobbleRally.Drov;

/// <summary>The analytics events since the start of the game. With "from": 3, only the fourth and later ones.</summary>
internal sealed class EventsRequest(JsonObject data) : JobRequest(data)
{
    public override JobResponse Process() => World.Own<Providers>().Find<IEventSink>() is EventLog log
        ? new JSONResponse(new JsonArray([.. log.Lines.Skip((int)Number("from")).Select(static line => JsonNode.Parse(line))]))
        : throw new InvalidOperationException("The game tells nothing: start it with --dev.");
}
