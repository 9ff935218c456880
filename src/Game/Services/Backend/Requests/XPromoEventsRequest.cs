namespace BobbleRally;

/// <summary>The campaigns for other games that are running now.</summary>
public sealed class XPromoEventsRequest() : ServiceRequest<IReadOnlyList<string>>(EventName.k_getXPromoEvents)
{
    protected override IReadOnlyList<string> Read(ResponseHelper reply) => [.. reply.GetList<object>(VisitField.k_events).OfType<string>()];
}
