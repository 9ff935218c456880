namespace Engine;

/// <summary>A direction that keys and a stick share. Keys pull it over in a third of a second, and back; a stick is where it is.</summary>
public sealed class InputAxis
{
    private const float k_pull = 3;        // a second

    private bool m_isOnStick;

    public Key[] Negative { get; init; } = [];
    public Key[] Positive { get; init; } = [];
    public PadAxis? Stick { get; init; }
    public bool IsStickInverted { get; init; }

    /// <summary>Smaller movements of the stick are its own wobble.</summary>
    public float DeadZone { get; init; } = 0.19f;

    internal float Value { get; private set; }
    internal float RawValue { get; private set; }
    internal bool WentDown { get; private set; }

    internal void Read(Input input)
    {
        float stick = Stick is { } axis ? input.Pad(axis) * (IsStickInverted ? -1 : 1) : 0;
        if (MathF.Abs(stick) < DeadZone) stick = 0;
        WentDown = false;
        float keys = Pull(input, Positive) - Pull(input, Negative);
        RawValue = MathF.Abs(stick) > MathF.Abs(keys) ? stick : keys;
        Value = stick != 0 ? stick : Approach(m_isOnStick ? 0 : Value, keys);
        m_isOnStick = stick != 0;
    }

    private float Pull(Input input, Key[] keys)
    {
        float pull = 0;
        foreach (var key in keys)
        {
            if (input.IsHeld(key)) pull = 1;
            WentDown |= input.WentDown(key);
        }
        return pull;
    }

    // The other way round it starts from the middle, or a quick change of mind would feel like mud.
    private static float Approach(float value, float target)
    {
        if (value * target < 0) value = 0;
        float step = k_pull * World.FrameSeconds;
        return Math.Clamp(target, value - step, value + step);
    }
}
