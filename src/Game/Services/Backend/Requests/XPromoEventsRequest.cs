namespace BobbleRally;

/// <summary>Campaigns for other games that run now.</summary>
public sealed class XPromoEventsRequest() : ServiceRequest<IReadOnlyList<string>>("GetXPromoEvents")
{
    protected override IReadOnlyList<string> Read(ResponseHelper reply) => [.. reply.GetList<object>("events").OfType<string>()];
}
