using System.Globalization;
using Engine;

namespace BobbleRally;

// What is saved of the player besides progress. A flag counts as set only when exactly 1 is saved.
public sealed partial class Player
{
    private const string k_isChildKey = "IsChild", k_fbIdKey = "FbId", k_aliasKey = "Alias";
    private const int k_racesToLearn = 3;

    private Sprite? m_profilePicture;

    public string Name
    {
        get => BraskPlayerPrefs.GetString("PlayerName", BraskCore.Localise("LEADERBOARD_YOU"));
        set => BraskPlayerPrefs.SetString("PlayerName", value);
    }

    /// <summary>Until the first-time steps are done.</summary>
    public bool IsFirstTimeUser
    {
        get => BraskPlayerPrefs.GetInt("FirstTimeUser", 0) == 0;
        set => SetFlag("FirstTimeUser", !value);
    }

    /// <summary>Every player is taken for one until the age is told.</summary>
    public bool IsChild
    {
        get
        {
            TakeOldChildFlag();
            return GetFlag(k_isChildKey, true);
        }
        set
        {
            SetFlag(k_isChildKey, value);
            FetchProfilePicture();
        }
    }

    public bool HasToldAge => BraskPlayerPrefs.HasKey(k_isChildKey);

    public int AvatarId
    {
        get => Game.Avatar;
        set
        {
            Game.Avatar = value;
            m_profilePicture = null;
        }
    }

    /// <summary>How others see the player: with the picture from the social network, if there is one, or else with the chosen face.</summary>
    public Sprite? AvatarTexture => m_profilePicture ?? Game.AvatarSprite(AvatarId);

    /// <summary>The player's id in the social network. It belongs to the machine, not to the saved game.</summary>
    public string FbId
    {
        get => World.Preferences.GetString(k_fbIdKey);
        set
        {
            World.Preferences.SetString(k_fbIdKey, value);
            FetchProfilePicture();
        }
    }

    /// <summary>Chests opened, and those of them that were opened early for premium currency.</summary>
    public int StuntChestNumber
    {
        get => StuntTracker.ChestNumber;
        set => StuntTracker.ChestNumber = value;
    }

    public int StuntChestNumberPremium
    {
        get => BraskPlayerPrefs.GetInt("StuntChestNumberPremium", 0);
        set => BraskPlayerPrefs.SetInt("StuntChestNumberPremium", value);
    }

    public bool HasUnlockedMultiplayer
    {
        get => Game.SetLibrary.IsSetUnlockedInMultiplayer(0);
        set => Game.SetLibrary.UnlockSetInMultiplayer(0, value);
    }

    /// <summary>Duels are open, but the player hasn't been told yet.</summary>
    public bool HasNewsOfDuels
    {
        get => GetFlag("HasNewsOfDuels");
        set => SetFlag("HasNewsOfDuels", value);
    }

    public bool HasSeenInviteFriendsReminder
    {
        get => GetFlag("HasSeenInviteFriendsReminder");
        set => SetFlag("HasSeenInviteFriendsReminder", value);
    }

    public bool MagnetAvailable
    {
        get => GetFlag("IsMagnetAvailable");
        set => SetFlag("IsMagnetAvailable", value);
    }

    public bool HasFlipped
    {
        get => GetFlag("HasFlipped");
        set => SetFlag("HasFlipped", value);
    }

    /// <summary>Jumps in which letting go of the gas kept the vehicle from its roof.</summary>
    public int SavedJumps
    {
        get => BraskPlayerPrefs.GetInt("SavedJumps", 0);
        set => BraskPlayerPrefs.SetInt("SavedJumps", value);
    }

    /// <summary>Rows of powder and raised bridges past which the player has got.</summary>
    public int SeenStops
    {
        get => BraskPlayerPrefs.GetInt("SeenBlasts", 0);
        set => BraskPlayerPrefs.SetInt("SeenBlasts", value);
    }

    /// <summary>Jumps in which the brake has brought the nose down in time.</summary>
    public int LoweredNoses
    {
        get => BraskPlayerPrefs.GetInt("LoweredNoses", 0);
        set => BraskPlayerPrefs.SetInt("LoweredNoses", value);
    }

    /// <summary>The mascot has hit the ground before, and the player has seen what follows.</summary>
    public bool HasCrashed
    {
        get => GetFlag("HasCrashed");
        set => SetFlag("HasCrashed", value);
    }

    /// <summary>Gas and brake are explained, or have been held in a few races: no popup needs to come first.</summary>
    public bool HasLearntToDrive => HasSeenTutorial(0) && HasSeenTutorial(1) || Game.SetLibrary.TotalNumRuns >= k_racesToLearn;

    /// <summary>The garage has promised its parts for after the next race. Only the end of a race keeps that promise, won or lost.</summary>
    public bool IsAwaitingParts
    {
        get => GetFlag("IsAwaitingParts");
        set => SetFlag("IsAwaitingParts", value);
    }

    public bool MayBuyParts => !IsFirstTimeUser && !IsAwaitingParts;

    /// <summary>A player who has never driven has nothing to choose there.</summary>
    public bool MayEnterGarage => !IsFirstTimeUser || Game.SetLibrary.TotalNumRuns > 0;

    /// <summary>With a single stage open, there is nothing to choose either.</summary>
    public bool MaySeeMap => !IsFirstTimeUser && HasLearntToDrive || Game.SetLibrary.TotalCompletedStages > 0;

    /// <summary>0 of the gas, 1 of the brake, 2 of the mascot.</summary>
    public bool HasSeenTutorial(int index) => GetFlag(string.Create(CultureInfo.InvariantCulture, $"Tutorial{index}"));

    public void SetTutorialSeen(int index, bool hasSeen) => SetFlag(string.Create(CultureInfo.InvariantCulture, $"Tutorial{index}"), hasSeen);

    /// <summary>For developers.</summary>
    public bool IsUnlimitedFuel { get; set; }

    public bool IsFriendsOnlyLeaderboard => true;
    public int NumFriends { get; set; }

    /// <summary>When the last race began; the results look at it.</summary>
    public bool StuntBarFullAtLevelStart { get; set; }

    /// <summary>
    /// The player's own name for a friend at this service, which no service hears of. Older games didn't say where the friend is, so what they have saved
    /// counts everywhere.
    /// </summary>
    public string GetFriendAlias(string name) => BraskPlayerPrefs.GetString(
        AliasKeyOf(name), BraskPlayerPrefs.GetString(name + k_aliasKey, name, bUseCloudIfAvailable: false), bUseCloudIfAvailable: false);

    public bool HasFriendAlias(string name) => Array.Exists([AliasKeyOf(name), name + k_aliasKey], static key => BraskPlayerPrefs.HasKey(key, false));

    public void SetFriendAlias(string name, string alias)
    {
        if (alias != "") BraskPlayerPrefs.SetString(AliasKeyOf(name), alias, bUseCloudIfAvailable: false);
        else foreach (string key in (string[])[AliasKeyOf(name), name + k_aliasKey]) BraskPlayerPrefs.DeleteKey(key, bUseCloudIfAvailable: false);
    }

    // Friends are known by the machine where their service runs. It may get another port or a certificate, and they are still the same.
    private static string AliasKeyOf(string name) => MachineKey.Of($"{World.Current.Own<ServiceAccess>().Connection?.Address} {name}{k_aliasKey}");

    private void FetchProfilePicture()
    {
        string id = FbId;
        m_profilePicture = null;
        if (IsChild) return;
        Game.GetFacebookProfilePic(id, picture =>
        {
            if (picture != null && id == FbId && !IsChild) m_profilePicture = new Sprite(picture);
        });
    }

    private static bool GetFlag(string key, bool otherwise = false) => BraskPlayerPrefs.GetInt(key, otherwise ? 1 : 0) == 1;

    private static void SetFlag(string key, bool value) => BraskPlayerPrefs.SetInt(key, value ? 1 : 0);

    // Early versions kept it with the machine.
    private void TakeOldChildFlag()
    {
        if (!World.Preferences.Has(k_isChildKey)) return;
        SetFlag(k_isChildKey, World.Preferences.GetInt(k_isChildKey) == 1);
        World.Preferences.Delete(k_isChildKey);
    }
}
