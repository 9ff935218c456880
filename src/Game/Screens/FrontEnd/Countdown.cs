using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Time left, in the two units that matter. Its label is written anew only when it reads differently.</summary>
internal sealed class Countdown(Label label)
{
    private int m_shown = -1;

    public void Show(double seconds)
    {
        int left = (int)Math.Ceiling(Math.Max(seconds, 0));
        if (left == m_shown) return;
        m_shown = left;
        label.Text = Format(left);
    }

    internal static string Format(int seconds) => seconds >= 3600
        ? string.Create(CultureInfo.InvariantCulture, $"{seconds / 3600:D2}H {seconds / 60 % 60:D2}M")
        : string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:D2}M {seconds % 60:D2}S");
}
