// Friends, boards and achievements of social networks and game services.
//   BraskSocial                providers, log-ins and events
//   BraskSocial.Users          the player, and users that the providers know
//   BraskSocial.User           one such user
//   BraskSocial.Boards         boards and the player's best on each
//   BraskSocial.Leaderboard    one such board
//   BraskSocial.Days           when each score was driven
//   BraskSocial.Places         reads the places on a board
//   BraskSocial.Achievements   what the player has reached
//   BraskSocial.Posting        what the player shows to others
//   SocialProvider             the base of all providers
using Engine;

namespace BobbleRally;

/// <summary>
/// The game's access to all <see cref="SocialProvider"/>s. Each call goes to those of the given providers that this machine has. If it has none, the
/// player is never logged in, and boards and achievements stay in the saved game.
/// </summary>
public sealed partial class BraskSocial : BraskSingleton<BraskSocial>
{
    public const string k_unwilling = "The player has closed the page.";

    private readonly List<SocialProvider> m_providers = [];
    private bool m_hasStarted;

    [Flags]
    public enum ESocialProvider
    {
        k_eNone = 0,
        k_eUnassigned = 1,
        k_eFacebook = 2,
        k_eTwitter = 4,
        k_eGameCenter = 8,
        k_eGameCircle = 16,
        k_eGooglePlayGameServices = 32,
        k_eShare = 64,
        k_eGetSocial = 128,
        k_eAmazon = 256,
        k_eApple = 512,
        k_eAll = 0x0FFFFFFF,
    }

    /// <summary>The player has logged in with this provider.</summary>
    public static event Action<ESocialProvider>? NetworkLogInSuccess
    {
        add => World.Current.Own<Listeners>().LogInSuccess += value;
        remove => World.Current.Own<Listeners>().LogInSuccess -= value;
    }

    public static event Action<ESocialProvider>? NetworkLogInFail
    {
        add => World.Current.Own<Listeners>().LogInFail += value;
        remove => World.Current.Own<Listeners>().LogInFail -= value;
    }

    public static event Action<ESocialProvider>? NetworkLogOut
    {
        add => World.Current.Own<Listeners>().LogOut += value;
        remove => World.Current.Own<Listeners>().LogOut -= value;
    }

    /// <summary>Users of these providers have new pictures, or have been removed.</summary>
    [ForPhones] public static event Action<ESocialProvider>? NewUserData
    {
        add => World.Current.Own<Listeners>().NewUserData += value;
        remove => World.Current.Own<Listeners>().NewUserData -= value;
    }

    [ForPhones] public static event Action<User>? ProfilePictureLoaded
    {
        add => World.Current.Own<Listeners>().ProfilePictureLoaded += value;
        remove => World.Current.Own<Listeners>().ProfilePictureLoaded -= value;
    }

    /// <summary>Why the last log-in has failed; <see cref="k_unwilling"/> when the player has cancelled it.</summary>
    public string LastError { get; private set; } = "";

    private ESocialProvider ProvidersActive => m_providers.Aggregate(ESocialProvider.k_eNone, static (all, provider) => all | provider.Kind);

    /// <summary>Starts the providers. Not to be called for children, nor before the player has told their age.</summary>
    public void Init()
    {
        BraskCore.Log("BraskSocial: Init");
        if (m_hasStarted) return;
        m_hasStarted = true;
        foreach (var provider in m_providers) provider.Start();
    }

    /// <summary>For all players who aren't children: starts the providers, and logs in unless the player has refused that before.</summary>
    public void Begin()
    {
        Init();
        if (World.Preferences.GetInt(Game.k_socialRefused) == 0) LogIn(Game.DeviceSocialProvider, bSilentLogInOnly: false);
    }

    /// <summary>This machine has all of these providers.</summary>
    public bool IsAvailable(ESocialProvider eProviders) => (eProviders & ProvidersActive) == eProviders;

    /// <summary>The player is logged in with all of these providers, and their id is known.</summary>
    public bool IsLoggedIn(ESocialProvider eProviders)
    {
        var loggedIn = Asked(eProviders).Where(static provider => provider.IsLoggedIn)
            .Aggregate(ESocialProvider.k_eNone, static (all, provider) => all | provider.Kind);
        return (loggedIn & PlayerUser.Provider) == eProviders;
    }

    /// <summary>Logs in with those of these providers that this machine has. Events tell later whether each has worked.</summary>
    public void LogIn(ESocialProvider eProviders, bool bSilentLogInOnly)
    {
        if (!m_hasStarted) Init();
        foreach (var provider in Asked(eProviders)) provider.LogIn(bSilentLogInOnly);
    }

    public void LogOut(ESocialProvider eProviders)
    {
        var asked = eProviders & ProvidersActive;
        RemoveScores(asked);
        RemoveUsers(asked);
        foreach (var provider in Asked(asked)) provider.LogOut();
    }

    /// <summary>The social network's name, as players know it; empty without one.</summary>
    public string NetworkName => Asked(ESocialProvider.k_eFacebook).FirstOrDefault()?.Name ?? "";

    /// <summary>Proves to other services who the player is. Null without the social network.</summary>
    public string? AccessToken(ESocialProvider eProviders) => Asked(eProviders & ESocialProvider.k_eFacebook).FirstOrDefault()?.AccessToken;

    /// <summary>The same for the game services, which never give one here.</summary>
    public string? ServerAuthCode() => null;

    /// <summary>Gets whether it has worked, the address of the public key, the signature's time, the signature and its salt.</summary>
    public void GameCenterGenerateIdentitySignature(Action<bool, string, long, string, string> completionHandler) =>
        completionHandler(false, "", 0, "", "");

    protected override void OnCreated()
    {
        PlayerUser = GetAddUser(k_sDefaultPlayerAlias);
        m_providers.AddRange(FindProviders());
        BraskCore.Log($"BraskSocial: providers active = {(int)ProvidersActive}");
    }

    protected override void OnFrame() => TellOfPictures();

    /// <summary>Providers call this when the player has logged in.</summary>
    /// <param name="name">Empty when the provider doesn't say.</param>
    internal void Welcome(SocialProvider provider, string id, string name)
    {
        PlayerUser.Join(provider.Kind, id);
        PlayerUser.Name = PlayerAlias = name == "" ? k_sDefaultPlayerAlias : name;
        Tell(static listeners => listeners.LogInSuccess, provider.Kind);
    }

    /// <summary>Providers call this when a log-in has failed.</summary>
    internal void Refuse(SocialProvider provider, string error)
    {
        LastError = error;
        Tell(static listeners => listeners.LogInFail, provider.Kind);
    }

    /// <summary>Providers call this when the player has logged out.</summary>
    internal void Leave(SocialProvider provider) => Tell(static listeners => listeners.LogOut, provider.Kind);

    // A new provider needs a line here. Which of them exist depends on the machine.
    private IEnumerable<SocialProvider> FindProviders()
    {
        if (World.Own<Providers>().Find<IGameServices>() is { } services) yield return new GameServicesProvider(this, services);
        if (World.Own<Providers>().Find<ISocialNetwork>() is { } network) yield return new SocialNetwork(this, network);
        yield return new Sharing(this);
    }

    /// <summary>Those of the given providers that this machine has.</summary>
    private IEnumerable<SocialProvider> Asked(ESocialProvider eProviders) => m_providers.Where(provider => (provider.Kind & eProviders) != 0);

    private void Tell(Func<Listeners, Action<ESocialProvider>?> listeners, ESocialProvider providers) => listeners(World.Own<Listeners>())?.Invoke(providers);

    private sealed class Listeners
    {
        public Action<ESocialProvider>? LogInSuccess { get; set; }
        public Action<ESocialProvider>? LogInFail { get; set; }
        public Action<ESocialProvider>? LogOut { get; set; }
        public Action<ESocialProvider>? NewUserData { get; set; }
        public Action<User>? ProfilePictureLoaded { get; set; }
    }
}
