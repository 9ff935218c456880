using Engine;

namespace BobbleRally;

/// <summary>The one door to the online service. As long as nothing stands behind it, nobody is connected.</summary>
public sealed class BraskBackend : BraskSingleton<BraskBackend>
{
    private const float k_defaultTimeout = 5;       // seconds

    private static readonly Dictionary<string, object?> s_noArguments = [];

    private IBackend? m_backend;

    /// <summary>With whether the player is new there.</summary>
    public event Action<bool>? ServerLogInSuccess;

    /// <summary>There is one to speak with, connected or not.</summary>
    public bool HasService => m_backend != null;

    public bool IsConnected => m_backend is { IsConnected: true };
    public bool IsLoggedIn => m_backend is { IsLoggedIn: true };

    /// <summary>Who the player is there; empty for nobody.</summary>
    public string UserId => m_backend?.UserId ?? "";

    /// <summary>The service knows less about children, and about everybody who hasn't told their age.</summary>
    public bool IsForChildren { get; set; } = true;

    public void Init(IBackend backend)
    {
        m_backend = backend;
        backend.LogInSuccess += newUser => ServerLogInSuccess?.Invoke(newUser);
    }

    /// <summary>Asks the service for something by name. Exactly one of the callbacks follows, never within the call.</summary>
    public void Execute(string function, Action<IReadOnlyDictionary<string, object?>?>? successCallback, Action<int, string>? failureCallback) =>
        Execute(function, s_noArguments, successCallback, failureCallback);

    public void Execute(
        string function,
        IReadOnlyDictionary<string, object?> data,
        Action<IReadOnlyDictionary<string, object?>?>? successCallback,
        Action<int, string>? failureCallback,
        float timeout = 0,
        bool persistent = false)
    {
        if (m_backend == null) BraskCore.Get.ExecuteOnMainThread(() => failureCallback?.Invoke(0, "There is no online service."));
        else m_backend.Execute(function, data, successCallback, failureCallback, timeout > 0 ? timeout : k_defaultTimeout, persistent);
    }

    /// <param name="callback">Whether it has worked.</param>
    public void RegisterForPushNotifications(string deviceToken, Action<bool> callback) =>
        new PushRegistrationRequest(deviceToken).Send(callback, (_, _) => callback(false));

    /// <summary>How the service is reached.</summary>
    public interface IBackend
    {
        event Action<bool>? LogInSuccess;

        bool IsConnected { get; }
        bool IsLoggedIn { get; }
        string UserId => "";

        void Execute(
            string function,
            IReadOnlyDictionary<string, object?> data,
            Action<IReadOnlyDictionary<string, object?>?>? successCallback,
            Action<int, string>? failureCallback,
            float timeout,
            bool persistent);
    }
}
