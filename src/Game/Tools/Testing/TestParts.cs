/*
 * Builds the widgets of the test scenes with a common height and letter size, so that they line up
 * in a row.
 */
using Engine;

namespace BobbleRally.Testing;

/// <summary>The widgets of test scenes. Each goes into a <see cref="Row"/>, and rows go into <see cref="Rows"/>.</summary>
internal static class TestParts
{
    private const float k_height = 48, k_letters = 21, k_margin = 44;

    public static Button Press(string text, Action? act = null, string? name = null)
    {
        var button = Kit.Button(name ?? text, Styles.Blue, text, k_letters);
        if (act != null) button.Clicked += act;
        // A text 100 wide gives a button of 100 + 44 = 144. Without a display font the text counts
        // as 0, which leaves the margin.
        return button.Size((Kit.DisplayFont?.Measure(text, k_letters) ?? 0) + k_margin, k_height);
    }

    public static Label Text(string name, string text = "", float width = 0)
    {
        var label = Kit.Text(text, k_letters, name: name).Size(width, k_height);
        label.Align = Align.Start;
        // Width 0 means that the label fits its text; any greater width is fixed, and the text
        // wraps.
        label.FitsText = width == 0;
        label.Wraps = width > 0;
        return label;
    }

    public static TextField Field(string name, string hint = "", float width = 260) => Kit.TextField(name, hint).Size(width, k_height);

    /// <summary>
    /// Options goes onto the button's own object, since it requires a Button there. The caption is
    /// empty until the first Add.
    /// </summary>
    public static Options Choice(string name, float width = 300) =>
        Kit.Button(name, Styles.Card, "", k_letters, sign: Sign.Down).Size(width, k_height).Owner.Add<Options>();

    public static Stack Row(params ReadOnlySpan<Component?> parts)
    {
        var row = Kit.Line(12, parts).Size(0, k_height);
        row.Align = Align.Start;
        return row;
    }

    public static Stack Rows(params ReadOnlySpan<Component?> rows) => Kit.Column(10, rows);
}
