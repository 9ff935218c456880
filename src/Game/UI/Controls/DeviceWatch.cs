using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What the player's hands are on.</summary>
public enum DeviceInUse { Pointer, Keyboard, Gamepad }

/// <summary>Tells by what happens in a frame. Keys that mean the same to every player, such as Escape, tell nothing.</summary>
internal static class DeviceWatch
{
    private const float k_leastTilt = 0.5f;

    // Those that drive too: after a race by keys, the results show their focus.
    private static readonly Key[] s_keys = [Key.Left, Key.Right, Key.Up, Key.Down, Key.A, Key.D, Key.W, Key.S, Key.Enter, Key.Space, Key.Tab];

    /// <summary>None while the player does nothing. A press counts more than a mouse that is pushed aside.</summary>
    public static DeviceInUse? Find(Input input) =>
        IsGamepadUsed(input) ? DeviceInUse.Gamepad : IsKeyboardUsed(input) ? DeviceInUse.Keyboard : input.IsPointerUsed ? DeviceInUse.Pointer : null;

    private static bool IsKeyboardUsed(Input input)
    {
        foreach (var key in s_keys)
            if (input.WentDownInText(key)) return true;
        return input.Text.Length > 0;
    }

    private static bool IsGamepadUsed(Input input)
    {
        for (var key = Key.PadA; key <= Key.PadRight; key++)
            if (input.WentDown(key)) return true;
        var stick = new Vector2(input.Pad(PadAxis.LeftX), input.Pad(PadAxis.LeftY));
        return stick.Length() > k_leastTilt || input.Pad(PadAxis.RightTrigger) > k_leastTilt || input.Pad(PadAxis.LeftTrigger) > k_leastTilt;
    }
}
