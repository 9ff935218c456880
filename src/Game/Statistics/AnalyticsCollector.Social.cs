using static BobbleRally.BraskSocial;

namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    public void FacebookPrompt(bool loggedIn) => Log("Flow.FacebookShown", ("Login", loggedIn));

    public void LogInToFacebook() => Log("LogIn.FaceBook",
        ("UserGender", BraskSocial.Get.PlayerUser.Gender.ToString()["k_e".Length..]),
        ("UserLocale", BraskSocial.Get.PlayerUser.Locale is { Length: > 0 } locale ? locale : "Unknown"));

    public void LogInToGPGS() => Log("LogIn.GPGS");

    private void OnSocialNetworkLogInSuccess(ESocialProvider eProvider)
    {
        if (eProvider == ESocialProvider.k_eFacebook) LogInToFacebook();
        if (eProvider == ESocialProvider.k_eGooglePlayGameServices) LogInToGPGS();
    }
}
