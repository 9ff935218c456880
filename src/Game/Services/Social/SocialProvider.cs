using ESocialProvider = BobbleRally.BraskSocial.ESocialProvider;

namespace BobbleRally;

/// <summary>
/// One of those behind <see cref="BraskSocial"/>: a social network, game services, whatever passes pictures on. Each overrides what it can
/// do, and the rest does nothing. How it reaches the world outside is its own affair.
/// </summary>
internal abstract class SocialProvider(BraskSocial social)
{
    /// <summary>Its one bit.</summary>
    public abstract ESocialProvider Kind { get; }

    /// <summary>As players know it.</summary>
    public virtual string Name => "";

    /// <summary>Proves to others who the player is.</summary>
    public virtual string? AccessToken => null;

    /// <summary>As it says itself. For the game the player is logged in as soon as it knows, too, who that is.</summary>
    public virtual bool IsLoggedIn => false;

    protected BraskSocial Social => social;

    /// <summary>Once, and never for children. A log-in of an earlier day may be back at once.</summary>
    public virtual void Start() { }

    /// <summary>Ends in <see cref="BraskSocial.Welcome"/> or <see cref="BraskSocial.Refuse"/>, always.</summary>
    public virtual void LogIn(bool bSilentLogInOnly) { }

    /// <summary>The core has forgotten its users and scores by then. Ends in <see cref="BraskSocial.Leave"/>.</summary>
    public virtual void LogOut() { }

    /// <summary>Those of the player's friends who play this game; -1 as long as nobody knows.</summary>
    public virtual int NumFriends => -1;

    public virtual string? FriendId(int nFriendIndex) => null;

    /// <param name="sUserId">Anybody's whom it knows.</param>
    /// <param name="action">Gets the file, or none.</param>
    public virtual void FetchPicture(string sUserId, Action<byte[]?> action) => action(null);

    /// <summary>Of everybody whom it knows and who has none yet.</summary>
    protected void FetchMissingPictures()
    {
        foreach (var user in Social.Users.Where(user => user.NeedsPicture(Kind)).ToArray())
        {
            string id = user.IdOf(Kind)!;
            user.ExpectPicture(Kind);
            FetchPicture(id, file =>
            {
                if (ProfilePictures.Read(file) is { } picture) Social.TakePicture(user, Kind, id, picture);
            });
        }
    }

    // Boards. The core keeps them and the player's best; a provider that takes one hears of each improvement.

    public virtual bool TakesBoard(string sLeaderboardName) => false;

    public virtual void PostScore(string sLeaderboardName, long nScore) { }

    /// <summary>Those of others. Each that comes goes to <see cref="BraskSocial.MergeScore"/>, and then <see cref="BraskSocial.TellOfScores"/>.</summary>
    public virtual void RequestScores() { }

    /// <summary>On a screen of its own; all boards when the name is empty.</summary>
    public virtual void ShowBoard(string sLeaderboardName) { }

    // Achievements. The core keeps how much of each is reached.

    public virtual void ReportAchievement(string sAchievementName, float fPercentComplete) { }

    public virtual void ShowAchievements() { }

    /// <summary>A text with a picture, for others to see. Ends in <see cref="BraskSocial.TellOfPost"/>.</summary>
    /// <param name="sPathToImage">Empty without one.</param>
    /// <returns>Whether it shows a window of its own by now.</returns>
    public virtual bool Post(string sStatus, string sPathToImage) => false;

    /// <summary>The player chooses friends who are asked to play. Ends in <see cref="BraskSocial.TellOfInvitations"/>, or as a post does.</summary>
    public virtual bool Invite(string sMessage, string sTitle, BraskSocial.EAudienceFilter eFilter) => false;
}
