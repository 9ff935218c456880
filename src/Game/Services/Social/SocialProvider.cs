using ESocialProvider = BobbleRally.BraskSocial.ESocialProvider;

namespace BobbleRally;

/// <summary>
/// One of the providers behind <see cref="BraskSocial"/>, such as a social network or game services. Each overrides what
/// it can do; everything else does nothing.
/// </summary>
internal abstract class SocialProvider(BraskSocial social)
{
    /// <summary>Exactly one flag.</summary>
    public abstract ESocialProvider Kind { get; }

    /// <summary>The name that players know.</summary>
    public virtual string Name => "";

    /// <summary>Proves to other services who the player is.</summary>
    public virtual string? AccessToken => null;

    /// <summary>Whether the provider itself considers the player logged in. The game does so only when it also knows the player's id.</summary>
    public virtual bool IsLoggedIn => false;

    protected BraskSocial Social => social;

    /// <summary>Called once, and never for children. May restore a log-in of an earlier day at once.</summary>
    public virtual void Start() { }

    /// <summary>Always ends with a call of <see cref="BraskSocial.Welcome"/> or <see cref="BraskSocial.Refuse"/>.</summary>
    public virtual void LogIn(bool bSilentLogInOnly) { }

    /// <summary>BraskSocial has removed the provider's users and scores by then. Ends with a call of <see cref="BraskSocial.Leave"/>.</summary>
    public virtual void LogOut() { }

    /// <summary>The player's friends who play this game; -1 while that is unknown.</summary>
    public virtual int NumFriends => -1;

    public virtual string? FriendId(int nFriendIndex) => null;

    /// <param name="sUserId">The id of any user that the provider knows.</param>
    /// <param name="action">Gets the file, or null.</param>
    public virtual void FetchPicture(string sUserId, Action<byte[]?> action) => action(null);

    /// <summary>Requests the pictures of all users of this provider that haven't got one yet.</summary>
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

    // Boards. BraskSocial keeps them with the player's best scores, and reports each improvement to the providers that accepted the board.

    public virtual bool TakesBoard(string sLeaderboardName) => false;

    public virtual void PostScore(string sLeaderboardName, long nScore) { }

    /// <summary>
    /// Requests the scores of other users. Each is handed to <see cref="BraskSocial.MergeScore"/>, followed by one
    /// <see cref="BraskSocial.TellOfScores"/>.
    /// </summary>
    public virtual void RequestScores() { }

    /// <summary>Opens the provider's own screen; with an empty name it shows all boards.</summary>
    public virtual void ShowBoard(string sLeaderboardName) { }

    // Achievements. BraskSocial keeps the progress of each.

    public virtual void ReportAchievement(string sAchievementName, float fPercentComplete) { }

    public virtual void ShowAchievements() { }

    /// <summary>Shows a text and a picture to others. Ends with a call of <see cref="BraskSocial.TellOfPost"/>.</summary>
    /// <param name="sPathToImage">Empty without a picture.</param>
    /// <returns>True when the provider has opened a window for it.</returns>
    public virtual bool Post(string sStatus, string sPathToImage) => false;

    /// <summary>
    /// Lets the player invite friends. Ends with a call of <see cref="BraskSocial.TellOfInvitations"/>, or of
    /// <see cref="BraskSocial.TellOfPost"/> if it fails.
    /// </summary>
    public virtual bool Invite(string sMessage, string sTitle, BraskSocial.EAudienceFilter eFilter) => false;
}
