// A ghost with its name and result.
//   ReplayDescription.File   its file
namespace BobbleRally;

/// <summary>A ghost to race against, or the player's own best: who drove it, how far and how fast, and the recording.</summary>
public sealed partial class ReplayDescription
{
    /// <summary>What the player's own best is called in its file. Screens show a translation.</summary>
    public const string k_ownBest = "PB";

    private const string k_noAvatar = "NONE";

    // If a player has several accounts, the picture comes from the first of these. Leaderboards have an order of their own.
    private static readonly (string Key, string Prefix)[] s_avatars =
        [(PlayerField.k_fbid, "FB:"), (PlayerField.k_gyid, "GY:"), (PlayerField.k_gpid, "GP:"), (PlayerField.k_avatarId, "AV:")];

    public ReplayDescription() { }

    public ReplayDescription(int distanceCovered, float timeTaken, string displayName, ReplayManager.ReplayType replayType, int trackVersion, byte[] ghostData)
    {
        DistanceCovered = distanceCovered;
        TimeTaken = timeTaken;
        DisplayName = displayName;
        ReplayType = replayType;
        TrackVersion = trackVersion;
        GhostData = ghostData;
    }

    /// <summary>In whole metres.</summary>
    public int DistanceCovered { get; private set; }
    public float TimeTaken { get; private set; }
    public string DisplayName { get; set; } = "";

    /// <summary>The source of the picture. "AV:2", for example, is the third of the game's own; built-in ghosts just have a number.</summary>
    public string AvatarInfo { get; set; } = k_noAvatar;
    public ReplayManager.ReplayType ReplayType { get; set; }

    /// <summary>The version of the stage on which the run was driven.</summary>
    public int TrackVersion { get; private set; }

    /// <summary>The recording, in the format of <see cref="RaceRecorder"/>.</summary>
    public byte[] GhostData { get; private set; } = [];

    /// <summary>The player has beaten this ghost in the last race. Not saved.</summary>
    public bool WasBeaten { get; set; }

    public void SetGhostData(byte[] bytes) => GhostData = bytes;

    /// <summary>Makes it the player's own best. The service only knows under which name the player has driven.</summary>
    public void SetOwnBest()
    {
        DisplayName = k_ownBest;
        ReplayType = ReplayManager.ReplayType.Best;
    }

    /// <summary>
    /// Reads everything but the recording, which the caller has to decode or download. False, without changing anything, if the reply has no run.
    /// </summary>
    public bool ParseFromResponse(ResponseHelper response, ReplayManager.ReplayType replayType)
    {
        if (!response.ContainsKey(RunField.k_distanceCovered) || !response.ContainsKey(RunField.k_timeTaken)) return false;
        if (!response.ContainsKey(RunField.k_ghostData) && !response.ContainsKey(RunField.k_downloadUrl)) return false;
        DistanceCovered = response.GetInt(RunField.k_distanceCovered, 0);
        TimeTaken = response.GetFloat(RunField.k_timeTaken, 0);
        ReplayType = replayType;
        if (!response.ContainsKey(PlayerField.k_displayName))
        {
            DisplayName = BraskCore.Localise("MP_ANONYMOUS");
            return true;
        }
        DisplayName = Game.Player.GetFriendAlias(response.GetString(PlayerField.k_displayName, ""));
        foreach (var (key, prefix) in s_avatars)
        {
            if (!response.ContainsKey(key)) continue;
            AvatarInfo = prefix + response.GetString(key, "");
            break;
        }
        return true;
    }
}
