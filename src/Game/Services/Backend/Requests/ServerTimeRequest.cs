namespace BobbleRally;

/// <summary>The service's clock; null when it can't be read.</summary>
public sealed class ServerTimeRequest() : ServiceRequest<DateTimeOffset?>(EventName.k_getServerTime)
{
    protected override DateTimeOffset? Read(ResponseHelper reply) => ServerTrackedTimerManager.ParseTimeFromServerResponse(reply, VisitField.k_serverTime);
}
