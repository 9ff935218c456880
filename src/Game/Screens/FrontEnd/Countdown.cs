using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Time left, in the two units that matter. Its label is written anew only when it reads differently.</summary>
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

    /// <summary>"02:41:05". Whole days aren't shown.</summary>
    public static string Clock(int seconds) =>
        string.Create(CultureInfo.InvariantCulture, $"{seconds / 3600 % 24:D2}:{seconds / 60 % 60:D2}:{seconds % 60:D2}");

    /// <summary>The same without hours when there are none: "41:05".</summary>
    public static string ShortClock(int seconds) => seconds >= 3600
        ? Clock(seconds)
        : string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:D2}:{seconds % 60:D2}");

    internal static string Format(int seconds) => seconds >= 3600
        ? BraskCore.LocaliseFormat("TIME_HOURS", seconds / 3600, seconds / 60 % 60)
        : BraskCore.LocaliseFormat("TIME_MINUTES", seconds / 60, seconds % 60);
}
