using Engine;

namespace BobbleRally;

/// <summary>What the player reads of the controls. It names the keys of the device that is in the player's hands.</summary>
public static class ControlTexts
{
    /// <summary>How a race begins.</summary>
    public static string HowToGo => Find("RACE_HINT", "RACE_HINT_KEYBOARD", "RACE_HINT_GAMEPAD", "RACE_HINT_REMOTE");

    /// <summary>"the gas (right arrow key)", to stand in a sentence.</summary>
    public static string Gas => Find("CONTROL_GAS", "CONTROL_GAS_KEYBOARD", "CONTROL_GAS_GAMEPAD", "CONTROL_GAS_REMOTE");

    public static string Brake => Find("CONTROL_BRAKE", "CONTROL_BRAKE_KEYBOARD", "CONTROL_BRAKE_GAMEPAD", "CONTROL_BRAKE_REMOTE");

    /// <summary>What is written on it. None for a pointer: the pedal itself is there.</summary>
    public static string BrakeKey => Game.GameController?.Device switch
    {
        DeviceInUse.Gamepad => "X",
        DeviceInUse.Keyboard => "←",
        _ => "",
    };

    /// <summary>The wheel of years.</summary>
    public static string HowToTurn => Find("WELCOME_TURN", "WELCOME_TURN_KEYBOARD", "WELCOME_TURN_GAMEPAD", "WELCOME_TURN_REMOTE");

    private static string Find(string pointer, string keyboard, string gamepad, string remote) => BraskCore.Localise(Game.GameController?.Device switch
    {
        DeviceInUse.Gamepad => gamepad,
        _ when BraskCore.IsDeviceTV => remote,
        DeviceInUse.Keyboard => keyboard,
        _ => pointer,
    });
}
