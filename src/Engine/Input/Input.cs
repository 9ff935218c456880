// What the player's hands do. The window, a test or the automation agent feeds it at any time; at the
// start of each frame it becomes a snapshot that stays the same for all callers.
using System.Numerics;

namespace Engine;

public sealed class Input
{
    // A nudge of the table moves a mouse too. In pixels a frame.
    private const float k_nudge = 3;

    private static readonly int s_keys = Enum.GetValues<Key>().Length;

    private readonly Queue<Change> m_events = new(), m_later = new();
    private readonly bool[] m_held = new bool[s_keys], m_wentDown = new bool[s_keys], m_wentUp = new bool[s_keys];
    private readonly float[] m_pad = new float[Enum.GetValues<PadAxis>().Length];
    private readonly Dictionary<string, InputAxis> m_axes = [];
    private string m_typed = "";
    private float m_scrolled;
    private Vector2 m_pointerNow;
    private bool m_wasTyping;

    /// <summary>In pixels of the window, from its top left corner.</summary>
    public Vector2 Pointer { get; private set; }

    public Vector2 PointerMove { get; private set; }

    /// <summary>The player's hand is on it: it moves, turns its wheel or presses.</summary>
    public bool IsPointerUsed =>
        PointerMove.LengthSquared() > k_nudge * k_nudge || Scroll != 0 || WentDown(Key.MouseLeft) || WentDown(Key.MouseRight);

    /// <summary>Notches of the mouse wheel in this frame, up is positive.</summary>
    public float Scroll { get; private set; }

    /// <summary>Letters typed in this frame.</summary>
    public string Text { get; private set; } = "";

    /// <summary>Names of the connected gamepads.</summary>
    public IReadOnlyList<string> Gamepads { get; private set; } = [];

    /// <summary>Mouse buttons count.</summary>
    public bool IsAnyHeld { get; private set; }

    /// <summary>A text field has the keyboard: the rest of the game sees no keys of it.</summary>
    public bool IsTyping { get; set; }

    public bool IsHeld(Key key) => m_held[(int)key] && !IsTaken(key);
    public bool WentDown(Key key) => m_wentDown[(int)key] && !IsTaken(key);
    public bool WentUp(Key key) => m_wentUp[(int)key];

    /// <summary>Only the text field itself asks this.</summary>
    public bool WentDownInText(Key key) => m_wentDown[(int)key];

    public float Pad(PadAxis axis) => m_pad[(int)axis];

    public void AddAxis(string name, InputAxis axis) => m_axes[name] = axis;

    public bool HasAxis(string name) => m_axes.ContainsKey(name);

    /// <summary>From -1 to 1, with the weight of a stick even from keys; 0 for a name that hasn't been added.</summary>
    public float Axis(string name) => m_axes.TryGetValue(name, out var axis) ? axis.Value : 0;

    /// <summary>The same without the weight.</summary>
    public float RawAxis(string name) => m_axes.TryGetValue(name, out var axis) ? axis.RawValue : 0;

    /// <summary>A key of the axis went down in this frame.</summary>
    public bool AxisWentDown(string name) => m_axes.TryGetValue(name, out var axis) && axis.WentDown;

    public void Feed(Key key, bool isDown) => m_events.Enqueue(new Change(key, isDown, null));

    /// <param name="place">The pointer is there in the frame that sees it, wherever it has gone since.</param>
    public void FeedClick(Key button, bool isDown, Vector2 place)
    {
        m_events.Enqueue(new Change(button, isDown, place));
        m_pointerNow = place;
    }

    public void FeedPointer(Vector2 position) => m_pointerNow = position;

    /// <summary>It is there without having moved: the window has just come under it.</summary>
    public void PlacePointer(Vector2 position) => Pointer = m_pointerNow = position;

    public void FeedScroll(float notches) => m_scrolled += notches;
    public void FeedText(string text) => m_typed += text;
    public void FeedPad(PadAxis axis, float value) => m_pad[(int)axis] = value;

    /// <summary>The last one takes its sticks and triggers along: it can't say any more that they were let go.</summary>
    public void FeedGamepads(IReadOnlyList<string> names)
    {
        Gamepads = names;
        if (names.Count == 0) Array.Clear(m_pad);
    }

    /// <summary>Lets go of everything, as when the window loses the focus.</summary>
    public void ReleaseAll()
    {
        m_events.Clear();
        for (int key = 0; key < s_keys; key++)
            if (m_held[key]) Feed((Key)key, false);
        Array.Clear(m_pad);
    }

    internal bool IsHeldInText(Key key) => m_held[(int)key];

    internal void BeginFrame()
    {
        m_wasTyping = IsTyping;
        Array.Clear(m_wentDown);
        Array.Clear(m_wentUp);
        var pointer = TakeKeys() ?? m_pointerNow;
        PointerMove = pointer - Pointer;
        Pointer = pointer;
        Scroll = m_scrolled;
        m_scrolled = 0;
        Text = m_typed;
        m_typed = "";
        IsAnyHeld = Array.IndexOf(m_held, true) >= 0;
        foreach (var axis in m_axes.Values) axis.Read(this);
    }

    // Also in the frame that ends the typing, or the Escape that leaves a field would leave the screen too.
    private bool IsTaken(Key key) => (IsTyping || m_wasTyping) && key < Key.MouseLeft;

    // A key changes at most once in a frame, and the rest waits for the next: a quick tap is seen by code that asks what is held.
    // Answers with the place of a click, if there is one.
    private Vector2? TakeKeys()
    {
        Vector2? place = null;
        while (m_events.TryDequeue(out var change))
        {
            int key = (int)change.Key;
            if (m_wentDown[key] || m_wentUp[key]) m_later.Enqueue(change);
            else if (m_held[key] != change.IsDown)
            {
                m_held[key] = change.IsDown;
                (change.IsDown ? m_wentDown : m_wentUp)[key] = true;
                place = change.Place ?? place;
            }
        }
        while (m_later.TryDequeue(out var change)) m_events.Enqueue(change);
        return place;
    }

    private readonly record struct Change(Key Key, bool IsDown, Vector2? Place);
}
