using Engine;

namespace BobbleRally;

/// <summary>
/// What a desktop has in place of a phone's list of programs to share with: the text can be pasted anywhere, and the picture lies among the
/// player's own.
/// </summary>
internal sealed class Sharing(BraskSocial social) : SocialProvider(social)
{
    public override BraskSocial.ESocialProvider Kind => BraskSocial.ESocialProvider.k_eShare;

    public override bool Post(string sStatus, string sPathToImage)
    {
        World.Current.Screen.Copy(sStatus);
        BraskCore.Log(sPathToImage == "" ? "BraskSocial[Share]: the text is in the clipboard"
            : $"BraskSocial[Share]: the text is in the clipboard, the picture in {sPathToImage}");
        Social.TellOfPost(Kind, hasWorked: true);
        return false;
    }
}
