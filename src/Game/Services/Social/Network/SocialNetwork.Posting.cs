using System.Globalization;

namespace BobbleRally;

internal sealed partial class SocialNetwork
{
    /// <summary>The text is posted with a link to the game. The network accepts no pictures.</summary>
    public override bool Post(string sStatus, string sPathToImage) => Show(tell => client.Post(m_settings.PostPage, sStatus, hasWorked =>
    {
        BraskCore.Log($"{k_log}Post {(hasWorked ? "succeeded" : "failed or cancelled")}.");
        tell(hasWorked);
    }));

    public override bool Invite(string sMessage, string sTitle, BraskSocial.EAudienceFilter eFilter) =>
        Show(tell => client.Invite(sMessage, sTitle, eFilter, invited =>
        {
            if (invited is { } count) Social.TellOfInvitations(Kind, count.ToString(CultureInfo.InvariantCulture));
            else tell(false);
        }));

    /// <summary>
    /// Opens a dialog of the network. If the player has withdrawn the game's permissions, they are logged out
    /// instead, and asked again at the next log-in.
    /// </summary>
    /// <returns>True when the dialog is open by now.</returns>
    private bool Show(Action<Action<bool>> open)
    {
        bool isShown = false;
        CheckPermissions(m_settings.Permissions, isGranted =>
        {
            isShown = isGranted;
            if (isGranted) open(hasWorked => Social.TellOfPost(Kind, hasWorked));
            else Social.LogOut(Kind);
        });
        return isShown;
    }

    /// <summary>Whether the player has given all of these permissions. Without an answer, the result is false.</summary>
    private void CheckPermissions(string[] required, Action<bool> answered)
    {
        if (required.Length == 0) answered(true);
        else Ask<IReadOnlyList<string>>(client.GetPermissions, reply => answered(reply.Value is { } granted && required.All(granted.Contains)));
    }

    /// <summary>Asks for permission to post the player's scores. Scores are requested whatever the player answers.</summary>
    private void RequestPublishPermissions() => CheckPermissions(m_settings.PublishPermissions, isGranted =>
    {
        BraskCore.Log(k_log + (isGranted ? "Publish permissions already granted." : "Requesting publish permissions..."));
        if (isGranted) Social.RequestScores(Kind);
        else client.LogIn(m_settings.PublishPermissions, _ => Social.RequestScores(Kind));
    });
}
