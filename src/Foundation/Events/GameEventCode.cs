namespace BobbleRally;

/// <summary>
/// What has happened in the game, for all who listen on the <see cref="EventRouter"/>: whoever counts, saves, rewards or congratulates.
/// Who tells doesn't know who listens. In brackets: what comes with it.
/// </summary>
[GameEventEnum]
public enum GameEventCode
{
    None = -1,
    PlayerLevel_XPChanged,
    PlayerLevel_LevelChanged,
    Level_Reset,
    Level_Quit,

    /// <summary>It has become the player's, or isn't any more. (the truck)</summary>
    Vehicle_OwnershipChanged,

    /// <summary>It has come home for good. (a VehicleUnlock)</summary>
    Vehicle_Unlocked,

    /// <summary>Or isn't any more. (the truck)</summary>
    Vehicle_Supercharged,

    /// <summary>(a PartUpgrade)</summary>
    Vehicle_PartUpgraded,

    /// <summary>(a PrestigeStep)</summary>
    Vehicle_PrestigeReached,

    /// <summary>It is open again, and empty. (a StuntChestReset)</summary>
    StuntChest_Reset,
}
