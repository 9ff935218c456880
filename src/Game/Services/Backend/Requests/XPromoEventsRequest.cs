namespace BobbleRally;

/// <summary>The campaigns for other games that are running now.</summary>
public sealed class XPromoEventsRequest() : ServiceRequest<IReadOnlyList<string>>("GetXPromoEvents")
{
    protected override IReadOnlyList<string> Read(ResponseHelper reply) => [.. reply.GetList<object>("events").OfType<string>()];
}
