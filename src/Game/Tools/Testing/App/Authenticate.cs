/*
 * Sends log-in and log-out requests for the provider chosen in a list, and reports how they end.
 * The requests return nothing that is used here: results arrive through the static events of
 * BraskSocial, whose handlers write to the test page. These are subscribed only while the screen
 * is enabled.
 */
using static BobbleRally.BraskSocial;
using static BobbleRally.Testing.TestPage;

namespace BobbleRally.Testing;

/// <summary>Logs in with any provider, including those that this machine doesn't have.</summary>
internal sealed class Authenticate : TestAppScreen
{
    /// <summary>
    /// The options are added in this array's order, so the index of the chosen option is also its
    /// index here.
    /// </summary>
    private readonly ESocialProvider[] m_socialProviders = Enum.GetValues<ESocialProvider>();
    private Options m_socialProvider = null!;

    private ESocialProvider Chosen => m_socialProviders[m_socialProvider.Index];

    protected override void OnCreated()
    {
        BraskSocial.Create();
        Show(
            TestParts.Row(m_socialProvider = TestParts.Choice("Social provider", 420)),
            TestParts.Row(TestParts.Press("LogIn", LogIn), TestParts.Press("LogOut", LogOut)));
        foreach (var provider in m_socialProviders) m_socialProvider.Add($"{provider}");
    }

    protected override void OnEnabled()
    {
        NetworkLogInSuccess += OnLogInSuccess;
        NetworkLogInFail += OnLogInFail;
        NetworkLogOut += OnLogOut;
    }

    /// <summary>
    /// Mirrors OnEnabled. Without it, each reopening of the screen would add the handlers again and
    /// one log-in would be reported several times.
    /// </summary>
    protected override void OnDisabled()
    {
        NetworkLogInSuccess -= OnLogInSuccess;
        NetworkLogInFail -= OnLogInFail;
        NetworkLogOut -= OnLogOut;
    }

    private void LogIn()
    {
        Say($"Social Provider: {Chosen}");
        BraskSocial.Get.LogIn(Chosen, bSilentLogInOnly: false);
    }

    private void LogOut()
    {
        Say($"Social Provider: {Chosen}");
        BraskSocial.Get.LogOut(Chosen);
    }

    private static void OnLogInSuccess(ESocialProvider provider) => Say($"Successfully logged into {provider}");

    private static void OnLogInFail(ESocialProvider provider) => Say($"Failed to log into {provider}");

    private static void OnLogOut(ESocialProvider provider) => Say($"Logged out of {provider}");
}
