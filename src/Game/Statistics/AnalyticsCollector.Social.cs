/*
 * Reports logins to social networks, and for Facebook also stores the user's gender and locale.
 */
using static BobbleRally.BraskSocial;

namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    public void FacebookPrompt(bool loggedIn) => Log("Flow.FacebookShown", Basic.With("Login", loggedIn));

    public void LogInToFacebook() => Log("LogIn.FaceBook", Basic);
    public void LogInToGameCenter() => Log("LogIn.GameCenter", Basic);
    public void LogInToGPGS() => Log("LogIn.GPGS", Basic);

    /// <summary>
    /// Other providers match no line and are ignored. Facebook takes the way through Welcome, which
    /// stores the user's details before the event is logged.
    /// </summary>
    private void OnSocialNetworkLogInSuccess(ESocialProvider eProvider)
    {
        if (eProvider == ESocialProvider.k_eGooglePlayGameServices) LogInToGPGS();
        if (eProvider == ESocialProvider.k_eGameCenter) LogInToGameCenter();
        if (eProvider == ESocialProvider.k_eFacebook) Welcome(BraskSocial.Get.PlayerUser);
    }

    private void Welcome(User user)
    {
        // Cuts the first three characters, "k_e", off the enum's name. Every value's name must
        // have this prefix.
        Usage.SetStringStat(UsageCounters.k_userGender, user.Gender.ToString()["k_e".Length..], bSave: false);
        Usage.SetStringStat(UsageCounters.k_userLocale, user.Locale is { Length: > 0 } locale ? locale : "Unknown", bSave: true);
        LogInToFacebook();
    }
}
