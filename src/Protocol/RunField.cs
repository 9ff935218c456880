namespace BobbleRally;

/// <summary>A run on a stage, and its recording, the ghost.</summary>
public static class RunField
{
    /// <summary>The stage's name.</summary>
    public const string k_track = "track";

    /// <summary>In whole metres.</summary>
    public const string k_distanceCovered = "distanceCovered";

    /// <summary>In seconds.</summary>
    public const string k_timeTaken = "timeTaken";
    public const string k_vehicleId = "vehicleId";

    /// <summary>The vehicle's level.</summary>
    public const string k_prestigeValue = "prestigeValue";

    // Where the game leaves the ghost, after a race on a stage and after one in a duel. They differ by accident, and stay so: games that
    // players have already ask for each as it is.
    public const string k_uploadUrl = "uploadUrl";
    public const string k_duelUploadUrl = "uploadURL";

    /// <summary>Where the ghost is.</summary>
    public const string k_downloadUrl = "downloadUrl";

    /// <summary>Or the ghost itself, as Base64.</summary>
    public const string k_ghostData = "ghostData";

    // A run with its ghost: of a stage, and of a duel or the race of the day.
    public const string k_replay = "replay";
    public const string k_replayInformation = "replayInformation";
}
