using System.Globalization;

namespace BobbleRally;

/// <summary>The service's clock; none when it can't be read.</summary>
public sealed class ServerTimeRequest() : ServiceRequest<DateTimeOffset?>(Game.k_serverTimeKey)
{
    protected override DateTimeOffset? Read(ResponseHelper reply)
    {
        const DateTimeStyles Universal = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        string text = reply.GetString("serverTime", "");
        return DateTimeOffset.TryParseExact(text, "yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture, Universal, out var time) ? time : null;
    }
}
