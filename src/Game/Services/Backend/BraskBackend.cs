// The one door to the online service: everybody in the game asks here, and hears here what the service has to say.
//   BraskBackend.Accounts   who the player is there, and what the service keeps of him
//   BraskBackend.IBackend   who speaks with the service behind this door
//   BraskBackend.Data       what it tells of players
using Engine;

namespace BobbleRally;

public sealed partial class BraskBackend : BraskSingleton<BraskBackend>
{
    private static readonly IReadOnlyDictionary<string, object?> NullArg = new Dictionary<string, object?>();

    // Seconds from the game's start: until then silence means nothing.
    private const double k_patience = 8;

    private IBackend? m_backend;
    private bool m_hasBeenConnected;

    /// <summary>With whether the player is new there.</summary>
    public event Action<bool>? ServerLogInSuccess;

    /// <summary>With who owns the account, if that was the reason, and all that the service has said.</summary>
    public event Action<AuthenticationError, PublicPlayerData?, IReadOnlyDictionary<string, object?>?>? ServerLogInFail;

    public event Action<bool>? ConnectionStateChanged;

    /// <summary>With the player who is logged in now.</summary>
    public event Action<string>? UserChanged;

    public event Action<IReadOnlyDictionary<string, object?>>? IncomingNotification;

    /// <summary>There is one to speak with, within reach or not.</summary>
    public bool HasService => World.Current.Own<ServiceAccess>().Connection != null;

    public string UserId => m_backend?.UserId ?? "";
    public bool IsConnected => m_backend is { IsConnected: true };

    /// <summary>It hasn't answered yet, and may at any moment.</summary>
    public bool IsConnecting => HasService && !IsConnected && !m_hasBeenConnected && World.Current.Time.RealNow < k_patience;

    public bool IsLoggedIn => m_backend is { IsLoggedIn: true };

    /// <summary>Seconds that a request waits when its sender doesn't say.</summary>
    public float DefaultTimeout { get; set; } = 5;

    /// <summary>The service knows less about children, and about everybody who hasn't told their age.</summary>
    public bool IsForChildren { get; set; } = true;

    private IBackend Backend => m_backend ?? throw new InvalidOperationException("Nobody speaks with the online service yet.");

    public void Init(IBackend backendImp)
    {
        m_backend = backendImp;
        backendImp.LogInSuccess += newUser => ServerLogInSuccess?.Invoke(newUser);
        backendImp.LogInFailure += (error, player, response) => ServerLogInFail?.Invoke(error, player, response);
        backendImp.ConnectionStateChanged += connected =>
        {
            m_hasBeenConnected = true;
            ConnectionStateChanged?.Invoke(connected);
        };
        backendImp.UserChanged += userId => UserChanged?.Invoke(userId);
        backendImp.IncomingNotification += message => IncomingNotification?.Invoke(message);
    }

    /// <summary>Asks the service for something by name. At most one of the callbacks follows, never within the call.</summary>
    public void Execute(
        string function, Action<IReadOnlyDictionary<string, object?>?>? successCallback, Action<int, string>? failureCallback, float timeout = 0) =>
        Execute(function, NullArg, successCallback, failureCallback, timeout);

    public void Execute(
        string function,
        IReadOnlyDictionary<string, object?> data,
        Action<IReadOnlyDictionary<string, object?>?>? successCallback,
        Action<int, string>? failureCallback,
        float timeout = 0,
        bool persistent = false) =>
        Backend.Execute(function, data, successCallback, failureCallback, timeout > 0 ? timeout : DefaultTimeout, persistent);
}
