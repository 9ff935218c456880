namespace BobbleRally;

/// <summary>What has happened in the game, for all who listen on the <see cref="EventRouter"/>.</summary>
[GameEventEnum]
public enum GameEventCode
{
    None = -1,
    PlayerLevel_XPChanged,
    PlayerLevel_LevelChanged,
    Level_Reset,
    Level_Quit,
}
