namespace BobbleRally;

/// <summary>Points in time as saved games tell them to each other: in seconds since 1970.</summary>
public static class DateTimeExtensions
{
    public static double BraskToUnixTimestamp(this DateTime dateTime) => (dateTime.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds;

    public static DateTime BraskUnixTimestampToDateTime(this double unixTime) => DateTime.UnixEpoch.AddSeconds(unixTime);
}
