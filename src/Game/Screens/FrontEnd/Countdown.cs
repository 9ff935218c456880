using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Shows the time that is left, in its two largest units. The label is updated only when its text changes.</summary>
internal sealed class Countdown(Label label, Func<int, string>? format = null)
{
    private int m_shown = -1;

    public void Show(double seconds)
    {
        int left = (int)Math.Ceiling(Math.Max(seconds, 0));
        if (left == m_shown) return;
        m_shown = left;
        label.Text = (format ?? Format)(left);
    }

    /// <summary>Such as "02:41:05". Whole days are left out.</summary>
    public static string Clock(int seconds) =>
        string.Create(CultureInfo.InvariantCulture, $"{seconds / 3600 % 24:D2}:{seconds / 60 % 60:D2}:{seconds % 60:D2}");

    /// <summary>The same, but without the hours if there are none: "41:05".</summary>
    public static string ShortClock(int seconds) => seconds >= 3600
        ? Clock(seconds)
        : string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:D2}:{seconds % 60:D2}");

    internal static string Format(int seconds) => seconds >= 3600
        ? BraskCore.LocaliseFormat("TIME_HOURS", seconds / 3600, seconds / 60 % 60)
        : BraskCore.LocaliseFormat("TIME_MINUTES", seconds / 60, seconds % 60);
}
