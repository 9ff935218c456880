using Engine;

namespace BobbleRally;

// Lets the player show a text and a picture to others.
public sealed partial class BraskSocial
{
    private const string k_sScreenShotFilename = "PostScreenshot.png";
    private const int k_mostPictureBytes = 2 << 20;

    public enum EAudienceFilter { k_eAll, k_eAppUsers, k_eAppNonUsers }

    public event Action<ESocialProvider>? PostSuccess;
    public event Action<ESocialProvider>? PostFail;

    /// <summary>Gives how many friends were invited.</summary>
    public event Action<ESocialProvider, string>? PostSuccessResponse;

    /// <summary>The web page on which players review the game.</summary>
    public static void OpenReviewPage() => BraskCore.ShowWebPage(Game.Data.ReviewPage);

    /// <summary>Posts a picture of the screen as it is now.</summary>
    [ForPhones] public bool PostScreenShot(string sStatus, ESocialProvider eProviders)
    {
        BraskCore.TakeScreenshot(k_sScreenShotFilename, k_mostPictureBytes, file => Post(sStatus, file ?? "", eProviders));
        return true;
    }

    [ForPhones] public bool PostTexture(string sStatus, Texture tex, ESocialProvider eProviders)
    {
        string file = Path.Combine(BraskCore.GetPictureStorageDirectory(), k_sScreenShotFilename);
        PngFile.Write(tex, file);
        return Post(sStatus, file, eProviders);
    }

    /// <param name="bytes">The contents of a PNG file.</param>
    [ForPhones] public bool PostImage(string sStatus, byte[] bytes, ESocialProvider eProviders)
    {
        string file = Path.Combine(BraskCore.GetPictureStorageDirectory(), k_sScreenShotFilename);
        BraskSystem.FileWriteAllBytes(file, bytes);
        return Post(sStatus, file, eProviders);
    }

    /// <param name="sPathToImage">Empty for a post without a picture.</param>
    /// <returns>True when a provider has opened a window for it.</returns>
    public bool Post(string sStatus, string sPathToImage, ESocialProvider eProviders)
    {
        BraskCore.Log("BraskSocial.Post...");
        bool bDialog = false;
        foreach (var provider in Asked(eProviders)) bDialog |= provider.Post(sStatus, sPathToImage);
        return bDialog;
    }

    /// <summary>Invites friends to the game.</summary>
    /// <returns>True when a window has opened in which the player chooses them.</returns>
    [ForPhones] public bool SendRequest(string sMessage, string sTitle, EAudienceFilter eFilter, ESocialProvider eProviders)
    {
        bool bDialog = false;
        foreach (var provider in Asked(eProviders)) bDialog |= provider.Invite(sMessage, sTitle, eFilter);
        return bDialog;
    }

    /// <summary>Providers call this with the result of a post.</summary>
    internal void TellOfPost(ESocialProvider provider, bool hasWorked) => (hasWorked ? PostSuccess : PostFail)?.Invoke(provider);

    internal void TellOfInvitations(ESocialProvider provider, string count) => PostSuccessResponse?.Invoke(provider, count);
}
