namespace BobbleRally;

/// <summary>The player's calendar, which the game can't reach here.</summary>
public sealed class BraskCalendar : BraskSingleton<BraskCalendar>
{
    public static string CalendarPermissionStatus() => "UNSUPPORTED";

    public static void CalendarRequestAccess() { }
}
