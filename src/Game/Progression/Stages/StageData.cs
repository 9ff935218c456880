namespace BobbleRally;

/// <summary>What a designer says about a stage, in content/stages.</summary>
public sealed record StageData(string Name, int Distance, StageInfo.Checkpoint[] Checkpoints)
{
    /// <summary>The weakest first. They are recorded by studio/Drives and stand in content/ghosts.</summary>
    public StageInfo.Ghost[] Ghosts { get; set; } = [];

    /// <summary>The level asset; without a name, the one that is called like the stage.</summary>
    public string LevelName { get; set; } = "";

    /// <summary>Changes with the track: older recordings don't fit it any more.</summary>
    public int Version { get; init; }

    /// <summary>The level that a vehicle's parts have by then. The studio's drivers come with it.</summary>
    public int MadeFor { get; set; } = 1;

    /// <summary>Which of the track's checkpoints is the finish, counted from 1.</summary>
    public int EndCheckpoint { get; set; } = 1;

    /// <summary>In premium currency, for players who don't want to finish the stage before it.</summary>
    public int Cost { get; set; } = 3000;
    public string Image { get; set; } = "";
    public string AudioSnapshot { get; set; } = "";

    /// <summary>On the boards of social networks and game services; without a name, the stage's own.</summary>
    public string LeaderboardName { get; set; } = "";
    public bool UnlockByDefault { get; init; }
    public bool UnlockSetInMultiplayer { get; init; }

    /// <summary>The vehicle that the stage is made for, and the one that the player will have instead.</summary>
    public string RequiredVehicle { get; set; } = "";
    public string PreviousVehicle { get; set; } = "";
}
