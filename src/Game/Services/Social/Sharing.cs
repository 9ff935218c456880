using Engine;

namespace BobbleRally;

/// <summary>
/// Desktops have no menu for sharing, as phones do. Instead, the text is copied to the clipboard, and the picture is saved among the player's own.
/// </summary>
internal sealed class Sharing(BraskSocial social) : SocialProvider(social)
{
    public override BraskSocial.ESocialProvider Kind => BraskSocial.ESocialProvider.k_eShare;

    public override bool Post(string sStatus, string sPathToImage)
    {
        World.Current.Screen.Copy(sStatus);
        BraskCore.Log("BraskSocial[Share]: the text is in the clipboard" + (sPathToImage == "" ? "" : $", the picture in {sPathToImage}"));
        Social.TellOfPost(Kind, hasWorked: true);
        return false;
    }
}
