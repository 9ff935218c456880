// A ghost with a name.
//   ReplayDescription.File   how it is kept
namespace BobbleRally;

/// <summary>A ghost to race against, or the player's own best: whose it is, how far and how fast it went, and the recording.</summary>
public sealed partial class ReplayDescription
{
    private const string k_noAvatar = "NONE";

    // In the order in which a reply's accounts count.
    private static readonly (string Key, string Prefix)[] s_avatars = [("fbid", "FB:"), ("gyid", "GY:"), ("gpid", "GP:"), ("avatarId", "AV:")];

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

    /// <summary>Where its picture comes from: "AV:2" is the game's own third, and so on. A built-in ghost has its number here.</summary>
    public string AvatarInfo { get; set; } = k_noAvatar;
    public ReplayManager.ReplayType ReplayType { get; set; }

    /// <summary>The stage's version when it was driven.</summary>
    public int TrackVersion { get; private set; }

    /// <summary>As a <see cref="RaceRecorder"/> writes it.</summary>
    public byte[] GhostData { get; private set; } = [];

    /// <summary>By the player, in the last race. Not saved.</summary>
    public bool WasBeaten { get; set; }

    public void SetGhostData(byte[] bytes) => GhostData = bytes;

    /// <summary>Everything but the ghost, which the caller decodes or fetches. False, and nothing changes, when the reply describes none.</summary>
    public bool ParseFromResponse(ResponseHelper response, ReplayManager.ReplayType replayType)
    {
        if (!response.ContainsKey("distanceCovered") || !response.ContainsKey("timeTaken")) return false;
        if (!response.ContainsKey("ghostData") && !response.ContainsKey("downloadUrl")) return false;
        DistanceCovered = response.GetInt("distanceCovered", 0);
        TimeTaken = response.GetFloat("timeTaken", 0);
        ReplayType = replayType;
        if (!response.ContainsKey("displayName"))
        {
            DisplayName = BraskCore.Localise("MP_ANONYMOUS");
            return true;
        }
        DisplayName = Game.Player.GetFriendAlias(response.GetString("displayName", ""));
        foreach (var (key, prefix) in s_avatars)
        {
            if (!response.ContainsKey(key)) continue;
            AvatarInfo = prefix + response.GetString(key, "");
            break;
        }
        return true;
    }
}
