namespace BobbleRally;

/// <summary>What stands on the debug panel, for programs that use it as a developer does.</summary>
public sealed class DebugHands
{
    private (string Section, int Number, string? Value)? m_wish;

    /// <param name="Section">Empty for the panel's own buttons.</param>
    /// <param name="Number">Its place in the section, from 0.</param>
    public readonly record struct Control(string Section, int Number, string Kind, string Text, string Value);

    /// <summary>The controls of the last frame, in their order.</summary>
    public List<Control> Controls { get; } = [];

    internal string Section { get; set; } = "";

    /// <summary>Uses a control in the next frame, if it is there.</summary>
    /// <param name="value">For a slider or a text field.</param>
    public void Use(string section, int number, string? value) => m_wish = (section, number, value);

    /// <summary>Enters a control in the list.</summary>
    /// <returns>The value that a program gives it in this frame, or none.</returns>
    internal string? Add(string kind, string text, string value)
    {
        var control = new Control(Section, Controls.Count(other => other.Section == Section), kind, text, value);
        Controls.Add(control);
        if (m_wish is not { } wish || (wish.Section, wish.Number) != (control.Section, control.Number)) return null;
        m_wish = null;
        return wish.Value ?? "";
    }

    internal void BeginPass()
    {
        Controls.Clear();
        Section = "";
    }
}
