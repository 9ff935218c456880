// Passes on what happened to keys, mouse and gamepad since the last picture. Keys come from raylib's queue of presses, because
// a quick tap has come and gone before the game asks what is held.
using System.Numerics;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

internal sealed class WindowInput(Input input, Screen screen, Resources resources) : IDisposable
{
    private readonly bool[] m_held = new bool[Enum.GetValues<Key>().Length];
    private readonly WindowGamepads m_gamepads = new(input, resources);
    private readonly WindowClicks m_clicks = WindowClicks.Watch();
    private Vector2 m_pointer;
    private bool m_isPointerHere, m_hearsClicks;

    public void Dispose() => m_clicks.Dispose();

    public void Feed()
    {
        FeedKeys();
        FeedMouse();
        FeedText();
        m_gamepads.Feed();
    }

    private void FeedKeys()
    {
        for (int pressed = GetKeyPressed(); pressed != 0; pressed = GetKeyPressed())
            if (KeyMap.Find((KeyboardKey)pressed) is var key && IsForWindow(key)) screen.IsFullscreen = !screen.IsFullscreen;
            else if (key != Key.None)
            {
                Set(key, false);
                Set(key, true);
            }
        foreach (var (code, key) in KeyMap.Keyboard)
            if (m_held[(int)key] && IsKeyUp(code)) Set(key, false);
    }

    // The game never hears of them, or Enter would press something. On a Mac the menu has such a key.
    private bool IsForWindow(Key key) => key == Key.F11 || key == Key.Enter && (m_held[(int)Key.LeftAlt] || m_held[(int)Key.RightAlt]);

    private void FeedMouse()
    {
        while (m_clicks.TryTake(out var click))
        {
            m_hearsClicks = true;
            input.FeedClick(click.Button, click.IsDown, click.Place);
        }
        FeedPointer();
        if (GetMouseWheelMove() is var notches and not 0) input.FeedScroll(notches);
        // On a system that tells of no clicks, those count that raylib sees: all but the quickest.
        if (m_hearsClicks) return;
        foreach (var (button, key) in KeyMap.Mouse) Set(key, IsMouseButtonDown(button));
    }

    // Only when it has moved: a test or the agent may be steering the pointer.
    private void FeedPointer()
    {
        bool hasEntered = IsCursorOnScreen() && !m_isPointerHere;
        m_isPointerHere = IsCursorOnScreen();
        if (m_pointer == GetMousePosition()) return;
        m_pointer = GetMousePosition();
        if (hasEntered) input.PlacePointer(m_pointer);
        else input.FeedPointer(m_pointer);
    }

    private void FeedText()
    {
        for (int letter = GetCharPressed(); letter != 0; letter = GetCharPressed()) input.FeedText(char.ConvertFromUtf32(letter));
    }

    private void Set(Key key, bool isDown)
    {
        if (m_held[(int)key] == isDown) return;
        m_held[(int)key] = isDown;
        input.Feed(key, isDown);
    }
}
