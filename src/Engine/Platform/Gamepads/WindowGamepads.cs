using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>All gamepads that are there, as one: the player takes up whichever lies nearer.</summary>
internal sealed class WindowGamepads(Input input, Resources resources)
{
    private const int k_most = 4;
    private const float k_letGo = -0.5f;

    private readonly string?[] m_connected = new string?[k_most];       // names; "" for what isn't a pad
    private readonly bool[] m_held = new bool[KeyMap.Gamepad.Length];
    private readonly bool[,] m_hasRested = new bool[k_most, 2];
    private readonly PadTeacher m_teacher = new(resources);

    public void Feed()
    {
        if (HaveChanged()) input.FeedGamepads([.. m_connected.OfType<string>().Where(static name => name != "")]);
        // Keys go to the window in front by themselves. A player who drives there mustn't buy anything here.
        bool isMeant = input.Gamepads.Count > 0 && IsWindowFocused();
        for (int i = 0; i < KeyMap.Gamepad.Length; i++) FeedButton(i, isMeant && IsDown(KeyMap.Gamepad[i].Button));
        if (!isMeant) return;
        input.FeedPad(PadAxis.LeftX, TiltOf(GamepadAxis.LeftX));
        input.FeedPad(PadAxis.LeftY, -TiltOf(GamepadAxis.LeftY));
        input.FeedPad(PadAxis.RightX, TiltOf(GamepadAxis.RightX));
        input.FeedPad(PadAxis.RightY, -TiltOf(GamepadAxis.RightY));
        input.FeedPad(PadAxis.LeftTrigger, PullOf(GamepadAxis.LeftTrigger));
        input.FeedPad(PadAxis.RightTrigger, PullOf(GamepadAxis.RightTrigger));
    }

    private void FeedButton(int number, bool isDown)
    {
        if (m_held[number] == isDown) return;
        m_held[number] = isDown;
        input.Feed(KeyMap.Gamepad[number].Key, isDown);
    }

    private bool HaveChanged()
    {
        bool changed = false;
        for (int i = 0; i < k_most; i++)
        {
            bool isThere = IsGamepadAvailable(i);
            if (isThere == (m_connected[i] != null)) continue;
            m_connected[i] = !isThere ? null : GetGamepadName_(i) is var name && m_teacher.Teach(name) ? name : "";
            m_hasRested[i, 0] = m_hasRested[i, 1] = false;
            changed = true;
        }
        return changed;
    }

    private static bool IsDown(GamepadButton button)
    {
        for (int i = 0; i < k_most; i++)
            if (IsGamepadButtonDown(i, button)) return true;
        return false;
    }

    /// <summary>Of the stick that is pushed furthest.</summary>
    private static float TiltOf(GamepadAxis axis)
    {
        float furthest = 0;
        for (int i = 0; i < k_most; i++)
            if (GetGamepadAxisMovement(i, axis) is var tilt && MathF.Abs(tilt) > MathF.Abs(furthest)) furthest = tilt;
        return furthest;
    }

    // A trigger rests at -1. What has never been there is none: a stick of an unknown pad, or the 0 that raylib says where there is nothing.
    // Half pressed, the vehicle would drive by itself.
    private float PullOf(GamepadAxis axis)
    {
        float most = 0;
        for (int i = 0; i < k_most; i++)
        {
            float pull = GetGamepadAxisMovement(i, axis);
            ref bool hasRested = ref m_hasRested[i, axis == GamepadAxis.LeftTrigger ? 0 : 1];
            hasRested |= pull < k_letGo;
            if (hasRested) most = MathF.Max(most, (pull + 1) / 2);
        }
        return most;
    }
}
