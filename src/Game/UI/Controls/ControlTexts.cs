namespace BobbleRally;

/// <summary>Texts about the controls. They name the keys of the device that the player is using.</summary>
public static class ControlTexts
{
    /// <summary>Tells the player how to start a race.</summary>
    public static string HowToGo => Find("RACE_HINT", "RACE_HINT_KEYBOARD", "RACE_HINT_GAMEPAD", "RACE_HINT_REMOTE");

    /// <summary>The labels of their keys. Empty for a pointer, as the player sees the pedals themselves.</summary>
    public static (string Gas, string Brake) Keys => Game.GameController?.Device switch
    {
        DeviceInUse.Gamepad => ("A", "X"),
        DeviceInUse.Keyboard => ("→", "←"),
        _ => ("", ""),
    };

    /// <summary>Tells the player how to turn the wheel of years.</summary>
    public static string HowToTurn => Find("WELCOME_TURN", "WELCOME_TURN_KEYBOARD", "WELCOME_TURN_GAMEPAD", "WELCOME_TURN_REMOTE");

    private static string Find(string pointer, string keyboard, string gamepad, string remote) => BraskCore.Localise(Game.GameController?.Device switch
    {
        DeviceInUse.Gamepad => gamepad,
        _ when BraskCore.IsDeviceTV => remote,
        DeviceInUse.Keyboard => keyboard,
        _ => pointer,
    });
}
