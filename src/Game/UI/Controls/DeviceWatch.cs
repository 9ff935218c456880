using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The device that the player is using.</summary>
public enum DeviceInUse { Pointer, Keyboard, Gamepad }

/// <summary>Finds out which device the player is using. Keys that everybody uses, such as Escape, don't count.</summary>
internal static class DeviceWatch
{
    private const float k_leastTilt = 0.5f;

    // Includes the keys for driving, so that the results after a race show the focus to a player who drives with the keyboard.
    private static readonly Key[] s_keys = [Key.Left, Key.Right, Key.Up, Key.Down, Key.A, Key.D, Key.W, Key.S, Key.Enter, Key.Space, Key.Tab];

    /// <summary>Null while the player does nothing. A pressed key counts more than a moved mouse.</summary>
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
