using Engine;

namespace BobbleRally;

// What the player shows to others: a text with a picture.
public sealed partial class BraskSocial
{
    private const string k_sScreenShotFilename = "PostScreenshot.png";
    private const int k_mostPictureBytes = 2 << 20;

    public enum EAudienceFilter { k_eAll, k_eAppUsers, k_eAppNonUsers }

    public event Action<ESocialProvider>? PostSuccess;
    public event Action<ESocialProvider>? PostFail;

    /// <summary>With how many have been invited.</summary>
    public event Action<ESocialProvider, string>? PostSuccessResponse;

    /// <summary>Where players tell others what they think of the game.</summary>
    public static void OpenReviewPage() => BraskCore.ShowWebPage(Game.Data.ReviewPage);

    /// <summary>What the player sees now.</summary>
    public bool PostScreenShot(string sStatus, ESocialProvider eProviders)
    {
        BraskCore.TakeScreenshot(k_sScreenShotFilename, k_mostPictureBytes, file => Post(sStatus, file ?? "", eProviders));
        return true;
    }

    public bool PostTexture(string sStatus, Texture tex, ESocialProvider eProviders)
    {
        string file = Path.Combine(BraskCore.GetPictureStorageDirectory(), k_sScreenShotFilename);
        PngFile.Write(tex, file);
        return Post(sStatus, file, eProviders);
    }

    /// <param name="bytes">Of a PNG file.</param>
    public bool PostImage(string sStatus, byte[] bytes, ESocialProvider eProviders)
    {
        string file = Path.Combine(BraskCore.GetPictureStorageDirectory(), k_sScreenShotFilename);
        BraskSystem.FileWriteAllBytes(file, bytes);
        return Post(sStatus, file, eProviders);
    }

    /// <param name="sPathToImage">Empty without a picture.</param>
    /// <returns>Whether one of them shows a window of its own by now.</returns>
    public bool Post(string sStatus, string sPathToImage, ESocialProvider eProviders)
    {
        BraskCore.Log("BraskSocial.Post...");
        bool bDialog = false;
        foreach (var provider in Asked(eProviders)) bDialog |= provider.Post(sStatus, sPathToImage);
        return bDialog;
    }

    /// <summary>Asks friends whether they want to play, too.</summary>
    /// <returns>Whether there is a window by now in which the player chooses them.</returns>
    public bool SendRequest(string sMessage, string sTitle, EAudienceFilter eFilter, ESocialProvider eProviders)
    {
        bool bDialog = false;
        foreach (var provider in Asked(eProviders)) bDialog |= provider.Invite(sMessage, sTitle, eFilter);
        return bDialog;
    }

    /// <summary>For a provider: whether others can see it now.</summary>
    internal void TellOfPost(ESocialProvider provider, bool hasWorked) => (hasWorked ? PostSuccess : PostFail)?.Invoke(provider);

    internal void TellOfInvitations(ESocialProvider provider, string count) => PostSuccessResponse?.Invoke(provider, count);
}
