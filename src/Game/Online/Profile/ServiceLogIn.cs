using System.Collections;
using Engine;
using ESocialProvider = BobbleRally.BraskSocial.ESocialProvider;

namespace BobbleRally;

/// <summary>Logs the player in to the online service as soon as it is within reach, by the best account that there is.</summary>
public sealed class ServiceLogIn : Component
{
    private const string k_testToken = "FbTestUserCode";        // developers play as somebody in the social network

    private Game.LoginMethod m_loginMethod;
    private Routine? m_tries;

    private static BraskBackend Backend => BraskBackend.Get;

    /// <summary>Called by the root, before anything can log in.</summary>
    public void Begin()
    {
        Backend.Init(new GameSparksBackend());
        Backend.ConnectionStateChanged += OnBackendStateChanged;
        Backend.ServerLogInSuccess += OnBackendLoginSuccess;
        Backend.ServerLogInFail += (_, _, _) => OnBackendLoginFailure();
        Backend.UserChanged += OnBackendUserChanged;
        BraskSocial.NetworkLogInSuccess += OnSocialLogInSuccess;
        BraskSocial.NetworkLogInFail += OnSocialLogInFail;
        BraskSocial.NetworkLogOut += OnSocialLogOut;
    }

    private void OnBackendStateChanged(bool connected)
    {
        BraskCore.Log("OnBackendStateChanged");
        StopTrying();
        if (!connected) return;
        BraskCore.Log("OnBackendStateChanged: Connected");
        LogIn(isSilent: false);
    }

    // The first account that applies. A member of a social network is logged in there first, and that log-in leads to the one here.
    private void LogIn(bool isSilent)
    {
        var social = BraskSocial.Get;
        if (BraskPlayerPrefs.GetString(k_testToken, "") is { Length: > 0 } token) LogInWithFacebook(token);
        else if (social.IsLoggedIn(ESocialProvider.k_eFacebook))
        {
            if (social.AccessToken(ESocialProvider.k_eFacebook) is { Length: > 0 } access)
            {
                LogInWithFacebook(access);
                return;
            }
            BraskCore.LogError("OnBackendStateChanged: Facebook couldn't get access code");
            LogInWithDevice();
        }
        else if (Game.Player.FbId != "" && social.IsAvailable(ESocialProvider.k_eFacebook)) social.LogIn(ESocialProvider.k_eFacebook, isSilent);
        else LogInWithoutFacebook();
    }

    private void LogInWithoutFacebook()
    {
        if (!LogInWithGameServices()) LogInWithDevice();
    }

    // Only where they can prove who the player is. The game's own stand-in for them can't.
    private bool LogInWithGameServices()
    {
        var social = BraskSocial.Get;
        if (social.IsLoggedIn(ESocialProvider.k_eGooglePlayGameServices) && social.ServerAuthCode() is { } proof)
        {
            m_loginMethod = Game.LoginMethod.Google;
            Backend.LogInWithPlayGameServices(proof, googlePlusScope: false, allowSwitch: true, allowConnect: true);
        }
        else if (social.IsLoggedIn(ESocialProvider.k_eGameCircle)) LogInWithDevice(BraskCore.DeviceIdentifier(), social.PlayerAlias);
        else if (social.IsLoggedIn(ESocialProvider.k_eGameCenter)) Run(BackendGCLogin());
        else return false;
        return true;
    }

    private void LogInWithFacebook(string token)
    {
        m_loginMethod = Game.LoginMethod.Facebook;
        Backend.LogInWithFacebook(token, allowSwitch: true, allowConnect: true, syncDisplayName: true);
    }

    private void LogInWithDevice() =>
        LogInWithDevice(BraskCore.IsDeviceTV ? BraskCore.DeviceIdentifier() : "", MadeUpName.Make());

    private void LogInWithDevice(string? deviceId, string displayName)
    {
        m_loginMethod = Game.LoginMethod.DeviceID;
        Backend.LogInWithDeviceId(deviceId ?? "", displayName);
    }

    private IEnumerator BackendGCLogin()
    {
        bool isWaiting = true;
        Action? logIn = null;
        BraskSocial.Get.GameCenterGenerateIdentitySignature((success, publicKeyUrl, timestamp, signature, salt) =>
        {
            isWaiting = false;
            if (success) logIn = () => Backend.LogInWithGameCenter(
                BraskSocial.Get.PlayerAlias, BraskSocial.Get.PlayerAlias, publicKeyUrl, signature, timestamp, salt, allowSwitch: true, allowConnect: true);
            else BraskCore.LogError("Identity signature generation failed");
        });
        while (isWaiting) yield return null;
        if (logIn == null) yield break;
        m_loginMethod = Game.LoginMethod.GameCenter;
        logIn();
    }

    private void OnBackendLoginSuccess(bool newPlayer)
    {
        BraskCore.Log($"Backend login success, login method:{m_loginMethod}");
        if (m_loginMethod == Game.LoginMethod.Facebook) BraskPlayerPrefs.SetInt(Game.k_hasLoggedIntoFB, 1);
        m_loginMethod = Game.LoginMethod.None;
        StopTrying();
        if (!Game.Player.IsChild && Game.IsXPromoEnabled) CrossPromo.Get.AskForNews();
    }

    private void OnBackendLoginFailure()
    {
        BraskCore.Log("Backend login failure");
        m_loginMethod = Game.LoginMethod.None;
        if (!Backend.IsLoggedIn) m_tries ??= Run(TryAgain());
    }

    /// <summary>The line may stay up for days, and nothing else would log the player in. The longer the service refuses, the less it is asked.</summary>
    private IEnumerator TryAgain()
    {
        for (double pause = NetworkPatience.k_shortestLogInPause; ; pause = Math.Min(pause * 2, NetworkPatience.k_longestLogInPause))
        {
            yield return Wait.RealSeconds(pause);
            if (Backend.IsConnected && m_loginMethod == Game.LoginMethod.None) LogIn(isSilent: true);
        }
    }

    private void StopTrying()
    {
        m_tries?.Stop();
        m_tries = null;
    }

    /// <summary>The service has the progress of the new player, and the boards on this machine are still those of the last one.</summary>
    private void OnBackendUserChanged(string userId)
    {
        var profile = Game.CloudProfileManager;
        if (profile.LastUserIdLoaded == "" || profile.LastUserIdLoaded == userId) return;
        BraskCore.Log("Backend user changed");
        profile.AutoResolutionEnabled = false;
        profile.ReloadProfile();
        Leaderboard.DeleteAllSaves();
        Game.Manager<ServiceWakeUp>().ExpectAnother();
    }

    private void OnSocialLogInSuccess(ESocialProvider provider)
    {
        BraskCore.Log($"OnSocialLogInSuccess: {provider}");
        if (provider == ESocialProvider.k_eFacebook) TakeFacebookUser();
        else
        {
            World.Preferences.SetInt(Game.k_socialRefused, 0);
            if (Backend.IsLoggedIn && Game.Player.FbId == "") LogInWithGameServices();
        }
    }

    private void TakeFacebookUser()
    {
        var social = BraskSocial.Get;
        if (Backend.IsConnected)
        {
            LogInWithFacebook(social.AccessToken(ESocialProvider.k_eFacebook) ?? "");
            BraskPlayerPrefs.CloudSync();
        }
        Game.Player.FbId = social.FBLocalUserID;
        Game.Player.Name = social.PlayerAlias;
    }

    // A player who has once declined isn't asked again at every start.
    private void OnSocialLogInFail(ESocialProvider provider)
    {
        BraskCore.Log($"OnSocialLogInFail: {provider}");
        if (provider == ESocialProvider.k_eFacebook) OnFacebookFail();
        const ESocialProvider GameServices = ESocialProvider.k_eGameCenter | ESocialProvider.k_eGameCircle | ESocialProvider.k_eGooglePlayGameServices;
        if ((provider & GameServices) != 0 && !World.Preferences.Has(Game.k_socialRefused)) World.Preferences.SetInt(Game.k_socialRefused, 1);
    }

    /// <summary>Unless the player has declined, the account there still counts, also online: the service asks the network itself.</summary>
    private void OnFacebookFail()
    {
        var social = BraskSocial.Get;
        if (social.LastError == BraskSocial.k_unwilling) ForgetFacebookUser();
        else if (Backend is { IsConnected: true, IsLoggedIn: false } && social.AccessToken(ESocialProvider.k_eFacebook) is { Length: > 0 } token)
            LogInWithFacebook(token);
    }

    /// <summary>The player goes on with the account of the game services, or of this machine.</summary>
    private void OnSocialLogOut(ESocialProvider provider)
    {
        BraskCore.Log($"OnSocialLogOut: {provider}");
        if (provider != ESocialProvider.k_eFacebook) return;
        ForgetFacebookUser();
        if (Backend.IsLoggedIn) LogInWithoutFacebook();
    }

    // The log-in to the online service may have waited for the one to the network.
    private void ForgetFacebookUser()
    {
        Game.Player.FbId = "";
        if (Backend is { IsConnected: true, IsLoggedIn: false }) LogInWithoutFacebook();
    }
}
