/*
 * Each control does two things: it enters itself in the world's DebugHands, which returns what a
 * program wants done with it, and it draws itself through the panel's widgets. Without a window
 * there are no widgets, so the controls then draw nothing and keep the caller's value, but a
 * program can still use them.
 */
using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>
/// What a section of the <see cref="DebugPanel"/> is drawn with, again in each frame: <c>if (DebugGUI.Button("Fill")) Fill();</c>
/// </summary>
public static class DebugGUI
{
    private static DebugWidgets? Widgets => DebugPanel.Get.Widgets;
    private static DebugHands Hands => World.Current.Own<DebugHands>();

    /// <summary>Off: what follows is grey.</summary>
    public static bool IsEnabled
    {
        set => Widgets?.IsEnabled = value;
    }

    public static void Label(string text, float width = 0)
    {
        Hands.Add("label", text, "");
        Widgets?.Label(text, width);
    }

    public static bool Button(string text, float width = 0, DebugStyle? style = null)
    {
        bool isWanted = Hands.Add("button", text, "") != null;
        // The widget comes first in the condition, so it is drawn even when a program presses the
        // button.
        return Widgets?.Button(text, width, style ?? DebugPanel.OpenButtonStyle) == true || isWanted;
    }

    /// <returns>How it stands now.</returns>
    public static bool Toggle(string text, bool isOn)
    {
        bool isWanted = Hands.Add("toggle", text, isOn.ToString()) != null;
        // A program's wish flips what the widget returns: on and wanted gives off.
        return (Widgets?.Toggle(text, isOn) ?? isOn) != isWanted;
    }

    public static float Slider(string text, float value, float least, float most)
    {
        string? wanted = Hands.Add("slider", text, value.ToString(CultureInfo.InvariantCulture));
        float drawn = Widgets?.Slider(text, value, least, most) ?? value;
        // Text that is no number is ignored; with limits 0 and 1, a wished 3 becomes 1.
        return float.TryParse(wanted, CultureInfo.InvariantCulture, out float number) ? Math.Clamp(number, least, most) : drawn;
    }

    [ForPhones] public static string TextField(string text, float width = 0)
    {
        string? wanted = Hands.Add("field", "", text);
        string drawn = Widgets?.Field(text, width) ?? text;
        return wanted ?? drawn;
    }

    /// <summary>A button below which more is shown once it has been pressed.</summary>
    public static bool Fold(string text)
    {
        // Kept per world and by text, so two folds with the same text open together.
        var opened = World.Current.Own<Folds>().Opened;
        bool isOpen = opened.Contains(text);
        if (!Button(text, style: isOpen ? DebugPanel.TitleStyle : DebugPanel.OpenButtonStyle)) return isOpen;
        if (isOpen) opened.Remove(text);
        else opened.Add(text);
        // Also when it has just opened: its content begins in the next frame.
        return false;
    }

    public static void Space(float width) => Widgets?.Space(width);

    /// <summary>Side by side: <c>using (DebugGUI.Row()) { … }</c></summary>
    public static RowEnd Row()
    {
        Widgets?.BeginRow();
        return default;
    }

    private sealed class Folds
    {
        public HashSet<string> Opened { get; } = [];
    }

    public readonly struct RowEnd : IDisposable
    {
        public void Dispose() => Widgets?.EndRow();
    }
}
