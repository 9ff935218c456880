// The game's only access to the online service: all requests start here, and its messages arrive here.
//   BraskBackend.Accounts   the player's account, and what the service stores about it
//   BraskBackend.IBackend   the interface of the client that speaks with the service
//   BraskBackend.Data       what the service tells of players
using Engine;

namespace BobbleRally;

public sealed partial class BraskBackend : BraskSingleton<BraskBackend>
{
    private static readonly IReadOnlyDictionary<string, object?> NullArg = new Dictionary<string, object?>();

    private IBackend? m_backend;
    private bool m_hasBeenConnected;

    /// <summary>The player has logged in. True if the service has created a new player.</summary>
    public event Action<bool>? ServerLogInSuccess;

    /// <summary>Gives the reason, the player who owns the account (if that was the reason), and the complete error of the service.</summary>
    public event Action<AuthenticationError, PublicPlayerData?, IReadOnlyDictionary<string, object?>?>? ServerLogInFail;

    public event Action<bool>? ConnectionStateChanged;

    /// <summary>Gives the id of the player who is logged in now.</summary>
    public event Action<string>? UserChanged;

    public event Action<IReadOnlyDictionary<string, object?>>? IncomingNotification;

    /// <summary>The game has a service, whether it is within reach or not.</summary>
    public bool HasService => World.Current.Own<ServiceAccess>().Connection != null;

    public string UserId => m_backend?.UserId ?? "";
    public bool IsConnected => m_backend is { IsConnected: true };

    /// <summary>The first connection may still come at any moment.</summary>
    public bool IsConnecting => HasService && !IsConnected && !m_hasBeenConnected && World.Current.Time.RealNow < NetworkPatience.k_firstLine;

    public bool IsLoggedIn => m_backend is { IsLoggedIn: true };

    /// <summary>There is a connection, but the last log-in has failed. It is tried again now and then.</summary>
    public bool IsShutOut { get; private set; }

    /// <summary>Races with others can be offered. They may still fail.</summary>
    public bool IsOpen => IsConnected && !IsShutOut;

    /// <summary>Seconds after which a request fails, unless its sender sets another limit.</summary>
    public float DefaultTimeout { get; set; } = NetworkPatience.k_reply;

    /// <summary>The service stores less about children, and about players who haven't told their age.</summary>
    public bool IsForChildren { get; set; } = true;

    private IBackend Backend => m_backend ?? throw new InvalidOperationException("Nobody speaks with the online service yet.");

    public void Init(IBackend backendImp)
    {
        m_backend = backendImp;
        backendImp.LogInSuccess += newUser =>
        {
            IsShutOut = false;
            ServerLogInSuccess?.Invoke(newUser);
        };
        backendImp.LogInFailure += (error, player, response) =>
        {
            IsShutOut = !IsLoggedIn;
            ServerLogInFail?.Invoke(error, player, response);
        };
        backendImp.ConnectionStateChanged += connected =>
        {
            m_hasBeenConnected = true;
            IsShutOut = false;
            ConnectionStateChanged?.Invoke(connected);
        };
        backendImp.UserChanged += userId => UserChanged?.Invoke(userId);
        backendImp.IncomingNotification += message => IncomingNotification?.Invoke(message);
    }

    /// <summary>Sends a request by name. At most one of the callbacks is called, and always after this method has returned.</summary>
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
