/*
 * Draws the whole panel anew in each pass: the list of controls is cleared, the sections are
 * drawn, then the top buttons, and last the slide moves on. A press changes the panel's state at
 * once but shows in the next pass, because the drawing it concerns is already done. Without a
 * window the widgets stay null, yet the pass runs, so that programs can use the controls.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class DebugPanel
{
    private const float k_transitionSpeed = 3;      // heights of the panel a second
    private const int k_leastWidth = 320, k_mostWidth = 5120;

    private int m_screenWidth = 1024;
    private float m_transitionScale;

    public static DebugStyle TopOpenButtonStyle { get; } = new(0x1D2B53, 0xFFFFFF, cover: 0.55f);
    public static DebugStyle OpenButtonStyle { get; } = new(0x2F4B7C, 0xFFFFFF);
    public static DebugStyle CloseButtonStyle { get; } = new(0xA23B3B, 0xFFFFFF);
    public static DebugStyle BackgroundStyle { get; } = new(0x0E1524, 0xFFFFFF, cover: 0.86f);
    public static DebugStyle TitleStyle { get; } = new(0xE0A030, 0x201008);

    internal DebugWidgets? Widgets { get; private set; }

    /// <summary>Off: only programs open it, and the hands reach what lies there in the game.</summary>
    public bool IsForHands { get; set; } = true;

    /// <summary>The size of the buttons at the panel's top.</summary>
    public Vector2 ButtonSize { get; set; } = new(200, 50);

    /// <summary>Off: the button that opens the panel is there, but can't be seen.</summary>
    public bool ShouldDebugButtonBeVisible { get; set; } = true;

    /// <summary>Wide windows show the panel larger, instead of more of it.</summary>
    public bool ScalesPanel { get; set; }

    // Game time may stand still meanwhile.
    protected override void OnAfterFrame()
    {
        World.Own<DebugHands>().BeginPass();
        // A window 2048 wide with m_screenWidth at 1024 gives a scale of 2, so the layout is half
        // as large; below 1024 the scale stays 1.
        float scale = ScalesPanel ? MathF.Max(World.Screen.Size.X / m_screenWidth, 1) : 1;
        var layout = World.Screen.Size / scale;
        if (World.Screen.HasWindow) Widgets ??= new DebugWidgets(World);
        Widgets?.Begin(layout);
        DisplayDebugPanel(layout);
        DrawTopButtons(layout.X);
        Widgets?.End();
        m_transitionScale = Math.Clamp(m_transitionScale + (m_isVisible ? 1 : -1) * k_transitionSpeed * Time.RealDelta, 0, 1);
    }

    protected override void OnDestroyed() => Close();

    private void DrawTopButtons(float width)
    {
        var middle = new Vector2((width - ButtonSize.X) / 2, 0);
        if (!m_isVisible)
        {
            if (Press(middle, ShouldDebugButtonBeVisible ? "Open Debug" : "", TopOpenButtonStyle)) SetVisible(true);
            return;
        }
        if (Press(middle, "Close Debug", CloseButtonStyle)) SetVisible(false);
        // A smaller layout width means larger controls: 1024 goes to 768, and 324 would go to 243
        // but stops at 320.
        if (Press(Vector2.Zero, "Chunkier", OpenButtonStyle)) m_screenWidth = Math.Max(m_screenWidth * 3 / 4, k_leastWidth);
        if (Press(new Vector2(width - ButtonSize.X, 0), "Slimmer", OpenButtonStyle)) m_screenWidth = Math.Min(m_screenWidth * 4 / 3, k_mostWidth);
    }

    private bool Press(Vector2 place, string text, DebugStyle style)
    {
        World.Own<DebugHands>().Section = "";
        bool isWanted = World.Own<DebugHands>().Add("button", text, "") != null;
        // A closed panel with IsForHands off draws no button, but a program's press still counts.
        return (m_isVisible || IsForHands) && Widgets?.ButtonAt(place, ButtonSize, text, style) == true || isWanted;
    }

    private void DisplayDebugPanel(Vector2 layout)
    {
        // Tests the slide and not m_isVisible, so the sections are still drawn while the panel
        // closes.
        if (m_transitionScale == 0) return;
        m_debugSections.RemoveAll(static section => section.IsGone);
        Widgets?.BeginPanel(new Vector2(layout.X, MathF.Max(layout.Y * m_transitionScale, 1)), ButtonSize.Y * 1.25f, BackgroundStyle);
        // Over a copy, since a callback may unregister a section, which would break a loop over
        // the list itself.
        foreach (var section in m_debugSections.ToArray()) Draw(section);
        Widgets?.EndPanel();
    }

    private void Draw(DebugSection section)
    {
        World.Own<DebugHands>().Section = section.Name;
        bool wasOpened = section.IsOpened;
        float top = Widgets?.Reached ?? 0;
        if (DebugGUI.Button(section.Name, style: wasOpened ? TitleStyle : OpenButtonStyle)) section.IsOpened = section.IsNew = !wasOpened;
        if (!wasOpened) return;
        // A callback that throws costs only its own section, and one that leaves the controls grey
        // doesn't pass that on to the next.
        try { section.Callback(); }
        catch (Exception error)
        {
            DebugGUI.Label("Error in the code! See console!");
            DebugGUI.Label(error.Message);
            if (section.Error != error.Message) World.Log(LogKind.Error, error.ToString());
            section.Error = error.Message;
        }
        finally { DebugGUI.IsEnabled = true; }
        // The flag is still set from the pass before, as the callback first runs one pass after
        // the press. Only now is the section's content laid out below its top.
        if (section.IsNew) Widgets?.BringIntoView(top);
        section.IsNew = false;
    }
}
