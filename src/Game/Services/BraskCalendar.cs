namespace BobbleRally;

/// <summary>The player's calendar. Desktops offer the game no access to it.</summary>
public sealed class BraskCalendar : BraskSingleton<BraskCalendar>
{
    [ForPhones] public static string CalendarPermissionStatus() => "UNSUPPORTED";

    [ForPhones] public static void CalendarRequestAccess() { }
}
