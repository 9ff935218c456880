// The panel's controls as the window shows them.
//   DebugWidgets.Hands   what is pressed, pulled and typed
using System.Globalization;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Draws the debug panel and hears the developer's hands. Each call is a control and answers at once, so callers keep none of them.
/// Measures are in units of the panel's layout, from its upper left corner; a width of 0 is as wide as the text.
/// </summary>
internal sealed partial class DebugWidgets
{
    /// <summary>
    /// All in layout units but k_mostUnit, which caps the pixels that one unit may take.
    /// </summary>
    private const float k_line = 30, k_gap = 6, k_margin = 10, k_letters = 17, k_fieldWidth = 260, k_bar = 26, k_mostUnit = 4;

    private static readonly DebugStyle s_plain = new(0, 0xFFFFFF, cover: 0), s_field = new(0x0A1020, 0xFFFFFF), s_filled = new(0x3F7AD0, 0xFFFFFF);

    private readonly World m_world;
    private readonly Canvas m_canvas;
    private readonly Font? m_font;
    /// <summary>
    /// m_content lives inside the clip and scrolls with it; m_buttons sits on the canvas itself and
    /// is placed from the window's corner.
    /// </summary>
    private readonly DebugPlates m_buttons, m_content;
    private readonly Panel m_back;
    private readonly Clip m_window;
    private Vector2 m_size, m_pen, m_panelSize;
    /// <summary>
    /// m_scrollNext is the wish for the next picture, and m_length is what EndPanel measured last.
    /// </summary>
    private float m_unit, m_top, m_scroll, m_scrollNext, m_length;
    private bool m_isInPanel, m_isInRow;

    public DebugWidgets(World world)
    {
        m_world = world;
        m_font = world.Resources.Find<Font>("fonts/Fredoka");
        m_canvas = Interface.New<Canvas>("DebugCanvas");
        m_canvas.Owner.IsKept = true;
        m_canvas.Order = 10_000;
        m_back = Interface.New<Panel>("Back").In(m_canvas);
        m_window = Interface.New<Clip>("Sections").In(m_canvas);
        m_content = new DebugPlates(m_window, m_font);
        m_buttons = new DebugPlates(m_canvas, m_font);
    }

    /// <summary>
    /// When false, panel controls drawn from then on are pale, and no press counts.
    /// </summary>
    public bool IsEnabled { private get; set; } = true;

    /// <summary>How long the panel's content is so far.</summary>
    public float Reached => m_pen.Y + m_scroll;

    /// <summary>
    /// Comes before any control of a picture. Controls are known only by their number, so the count
    /// restarts here and the same calls get the same numbers, which m_held and m_typing rely on
    /// from picture to picture.
    /// </summary>
    public void Begin(Vector2 size)
    {
        m_size = size;
        // A window of a few pixels may be large in the next picture: letters made for it would take minutes to paint there.
        m_unit = MathF.Min(m_canvas.Box.Size.X / size.X, k_mostUnit);
        m_number = 0;
        // Hidden until BeginPanel shows them again, so a picture without a panel has none.
        m_back.Owner.SetActive(false);
        m_window.Owner.SetActive(false);
        ReadHands();
    }

    public void End()
    {
        m_buttons.HideOthers();
        m_content.HideOthers();
        // Last, because IsPressed still compares m_held in the picture in which the mouse button
        // goes up.
        ForgetHands();
    }

    public bool ButtonAt(Vector2 place, Vector2 size, string text, DebugStyle style)
    {
        // Without a text nothing is drawn, but the place can still be pressed.
        if (text != "") m_buttons.Show(place * m_unit, size * m_unit, k_letters * m_unit, text, style, Align.Middle);
        return IsPressed(place, size);
    }

    public void BeginPanel(Vector2 size, float top, DebugStyle background)
    {
        m_panelSize = size;
        m_top = top;
        m_isInPanel = true;
        // With a length of 900, a height of 600 and a top of 100, the scroll stays within 0 to
        // 400. The length is that of the picture before. The inner Max keeps the upper limit from
        // falling below 0, on which Clamp would throw.
        m_scroll = Math.Clamp(m_scrollNext - m_world.Input.Scroll * k_line * 2, 0, MathF.Max(0, m_length - (size.Y - top)));
        m_scrollNext = m_scroll;
        // The pen counts from the clip's upper edge, not the window's, so IsPressed adds m_top
        // again for these places.
        m_pen = new Vector2(k_margin, -m_scroll);
        m_back.Style = background.Face;
        m_back.At(Corner.TopLeft, 0, 0, size.X * m_unit, size.Y * m_unit).Owner.SetActive(true);
        m_window.At(Corner.TopLeft, 0, top * m_unit, size.X * m_unit, MathF.Max(size.Y - top, 0) * m_unit).Owner.SetActive(true);
    }

    public void EndPanel()
    {
        // Reached adds the scroll that the pen started with, so the length is the same wherever
        // the panel stands. HasScrollBar reads it just below.
        m_length = Reached + k_margin;
        m_isInPanel = false;
        if (HasScrollBar) ScrollByBar();
    }

    /// <summary>All that has been drawn from there on, or as much of it as there is room for.</summary>
    public void BringIntoView(float top) => m_scrollNext = MathF.Max(m_scroll, MathF.Min(top, Reached - (m_panelSize.Y - m_top)));

    public void Label(string text, float width) => Put(text, MathF.Max(width, WidthOf(text)), s_plain, Align.Start);

    public bool Button(string text, float width, DebugStyle style) => IsPressed(Put(text, width, style, Align.Middle));

    /// <summary>
    /// A press flips the value: on and pressed gives off, and without a press it comes back as it
    /// was.
    /// </summary>
    public bool Toggle(string text, bool isOn) => isOn != IsPressed(Put($"{(isOn ? "On" : "Off")}  {text}", 0, isOn ? s_filled : s_field, Align.Start));

    /// <summary>
    /// Needs least and most to differ, for the share divides by their distance. A value of 3
    /// between 1 and 5 fills 130 of the 260 units.
    /// </summary>
    public float Slider(string text, float value, float least, float most)
    {
        var place = Put("", k_fieldWidth, s_field, Align.Middle);
        float share = (value - least) / (most - least);
        m_content.Show(ToWindow(place.Min), new Vector2(place.Width * share, place.Height) * m_unit, k_letters * m_unit, "", s_filled, Align.Middle);
        // The text has a plate of its own without a face, over the filled part, so that the
        // filling doesn't cover it.
        m_content.Show(ToWindow(place.Min), place.Size * m_unit, k_letters * m_unit,
            string.Create(CultureInfo.InvariantCulture, $"{text}  {value:0.###}"), s_plain, Align.Middle);
        // Pull takes the number of the last Put, so no other control may come in between.
        return Pull(place) is { } pulled ? float.Lerp(least, most, pulled) : value;
    }

    public string Field(string text, float width)
    {
        // Asked before Put counts on; afterwards the same field is m_number - 1.
        bool hasKeyboard = m_typing == m_number;
        var place = Put(hasKeyboard ? text + "|" : text, width == 0 ? k_fieldWidth : width, s_field, Align.Start);
        return Type(text, m_number - 1, IsPressed(place));
    }

    /// <summary>
    /// Draws nothing and takes no number. Outside a row the width has no effect, and a line is left
    /// free.
    /// </summary>
    public void Space(float width) => Move(new Vector2(width, k_line));

    public void BeginRow() => m_isInRow = true;

    public void EndRow()
    {
        m_isInRow = false;
        m_pen = new Vector2(k_margin, m_pen.Y + k_line + k_gap);
    }

    private float Room => m_panelSize.Y - m_top;

    private bool HasScrollBar => m_length > Room;

    // Serves a mouse without a wheel.
    private void ScrollByBar()
    {
        // Measured from the window's corner, as the bar doesn't scroll with the content.
        var way = new Rect(new Vector2(m_panelSize.X - k_bar, m_top), new Vector2(k_bar, Room));
        // With a room of 500, a length of 1000 and a scroll of 250, the handle is 250 high and
        // begins 125 below the top.
        var seen = new Rect(way.Min + new Vector2(0, m_scroll / m_length * Room), new Vector2(k_bar, Room * Room / m_length));
        m_buttons.Show(way.Min * m_unit, way.Size * m_unit, k_letters, "", s_field, Align.Middle);
        m_buttons.Show(seen.Min * m_unit, seen.Size * m_unit, k_letters, "", s_filled, Align.Middle);
        // The share of the way becomes a scroll, which the next BeginPanel limits.
        if (PullDown(way, seen) is { } top) m_scrollNext = top * m_length;
    }

    private Rect Put(string text, float width, DebugStyle style, Align align)
    {
        if (width == 0) width = WidthOf(text);
        var place = new Rect(m_pen, new Vector2(width, k_line));
        bool isSeen = place.Max.Y > 0 && place.Min.Y < m_panelSize.Y - m_top;
        // What has scrolled out of view gets no plate, but still moves the pen and takes a number,
        // or scrolling would change the length and the numbers of those after it.
        if (isSeen) m_content.Show(ToWindow(place.Min), place.Size * m_unit, k_letters * m_unit, text, IsEnabled ? style : Pale(style), align);
        Move(place.Size);
        m_number++;
        return place;
    }

    private float WidthOf(string text) => (m_font?.Measure(text, k_letters) ?? 0) + 2 * k_margin;

    /// <summary>
    /// In a row, a control 80 wide at 10 puts the next one at 96; otherwise the next one starts at
    /// the margin, below.
    /// </summary>
    private void Move(Vector2 size) =>
        m_pen = m_isInRow ? m_pen + new Vector2(size.X + k_gap, 0) : new Vector2(k_margin, m_pen.Y + size.Y + k_gap);

    private Vector2 ToWindow(Vector2 place) => place * m_unit;

    /// <summary>
    /// Works on copies, as the styles are shared.
    /// </summary>
    private static DebugStyle Pale(DebugStyle style) => style with { Face = style.Face with { Alpha = style.Face.Alpha / 3 } };
}
