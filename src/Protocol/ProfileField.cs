namespace BobbleRally;

/// <summary>The player's saved game at the service.</summary>
public static class ProfileField
{
    public const string k_userProfile = "userProfile";

    // Both stand in the saved game itself. Only a game that knows the newest version may write the next one.
    public const string k_version = "version";
    public const string k_device = "device";

    /// <summary>The saved game at the service that this one is to replace is put aside.</summary>
    public const string k_keepOther = "keepOther";

    /// <summary>The saved game of this machine that the player has given up. It is put aside.</summary>
    public const string k_givenUp = "givenUp";

    /// <summary>The one at the service, when another machine has saved since.</summary>
    public const string k_currentProfile = "currentProfile";

    /// <summary>The game takes over the saved game of the service without asking the player.</summary>
    public const string k_force = "force";

    /// <summary>Values that the game takes over when it has saved.</summary>
    public const string k_forceBack = "forceBack";
}
