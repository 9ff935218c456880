// Translates calls of the game into requests to the service, and replies into the game's own types.
//   GameSparksBackend.LogIn      all ways to log in
//   GameSparksBackend.Accounts   the player's account and friends
using Engine;

namespace BobbleRally;

public sealed partial class GameSparksBackend : BraskBackend.IBackend
{
    private readonly ServiceClient m_client = ServiceClient.Get;
    /// <summary>
    /// Set by each loss of the connection and kept through the return, until CatchUp clears it.
    /// </summary>
    private bool m_hasMissedNews;

    public GameSparksBackend()
    {
        m_client.AvailabilityChanged += OnAvailabilityChanged;
        // The lambda reads UserChanged each time it runs, so listeners that subscribe after
        // construction are reached too.
        m_client.UserChanged += userId => UserChanged?.Invoke(userId);
        m_client.MessageReceived += OnMessage;
    }

    public event Action<bool>? ConnectionStateChanged;
    public event Action<string>? UserChanged;
    public event Action<IReadOnlyDictionary<string, object?>>? IncomingNotification;

    public string UserId => m_client.UserId;
    public bool IsConnected => m_client.IsAvailable;
    /// <summary>
    /// Both are needed: an authenticated client without a user id still counts as logged out.
    /// </summary>
    public bool IsLoggedIn => m_client.IsAuthenticated && UserId != "";

    /// <summary>Nothing to do: <see cref="ServiceClient"/> connects by itself.</summary>
    public void Connect() { }

    public void Disconnect() => m_client.Disconnect();

    public void Reconnect() => m_client.Reconnect();

    public void LogOut() => m_client.Reset();

    public void Execute(
        string function,
        IReadOnlyDictionary<string, object?> data,
        Action<IReadOnlyDictionary<string, object?>?>? successCallback,
        Action<int, string>? failureCallback,
        float timeout,
        bool persistent)
    {
        // Rounds to whole units, with halves going to the even number: 2.5 becomes 2, and 0.4
        // becomes 0, the same as giving no timeout.
        SendEvent(function, data, Answer, (int)MathF.Round(timeout), persistent);

        void Answer(ClientReply reply)
        {
            // A reply without script data, or with some other type there, still counts as success,
            // so the callback must accept null. On failure without error details it gets an empty
            // object as text.
            if (reply.HasWorked) successCallback?.Invoke(reply.Data.GetValueOrDefault(MessageField.k_scriptData) as IReadOnlyDictionary<string, object?>);
            else failureCallback?.Invoke(reply.Code, ServiceJson.Write(reply.Errors ?? new Dictionary<string, object?>()));
        }
    }

    /// <summary>
    /// Copies the data, so the caller's dictionary stays unchanged. The event key is written last
    /// and replaces an entry of the same name.
    /// </summary>
    private void SendEvent(string function, IReadOnlyDictionary<string, object?> data, Action<ClientReply> answered, int timeout = 0, bool isDurable = false) =>
        Send(RequestKind.k_event, new Dictionary<string, object?>(data) { [MessageField.k_eventKey] = function }, answered, isDurable, timeout);

    /// <summary>
    /// Player and service address are read at the moment of the call, so a durable request stays
    /// tied to those it was made for, even if either changes later.
    /// </summary>
    private void Send(string kind, IReadOnlyDictionary<string, object?> fields, Action<ClientReply> answered, bool isDurable = false, int timeout = 0) =>
        m_client.Send(new ClientRequest(kind, fields, answered)
        {
            Id = m_client.NextId(),
            Player = UserId,
            Service = World.Current.Own<ServiceAccess>().Address,
            IsDurable = isDurable,
            IsKept = isDurable,
            Timeout = timeout,
        });

    private void OnAvailabilityChanged(bool available)
    {
        // Only a loss sets the flag; with a plain assignment, the return of the connection would
        // erase it before CatchUp could act.
        m_hasMissedNews |= !available;
        ConnectionStateChanged?.Invoke(available);
    }

    /// <summary>Messages of other players may have been lost while the connection was broken. This makes the screens that show such news ask again.</summary>
    private void CatchUp()
    {
        // Goes out through the same event as real messages, but with this one field only, so
        // listeners can't count on ExtCode or MessageId.
        if (m_hasMissedNews) IncomingNotification?.Invoke(new Dictionary<string, object?> { [DuelField.k_refreshMpScreen] = true });
        m_hasMissedNews = false;
    }

    private void OnMessage(IReadOnlyDictionary<string, object?> message)
    {
        if (IncomingNotification == null) return;
        var reader = new ResponseHelper(message);
        var data = message.GetValueOrDefault(MessageField.k_data) as IReadOnlyDictionary<string, object?>;
        // The message's own data is copied to the top level, then three fields from its envelope
        // are added, replacing any of the same name. Without data, listeners get just these three.
        IncomingNotification(new Dictionary<string, object?>(data ?? new Dictionary<string, object?>())
        {
            ["ExtCode"] = reader.GetString(MessageField.k_extCode, ""),
            ["MessageId"] = reader.GetString(MessageField.k_messageId, ""),
            ["Notification"] = reader.GetBool(MessageField.k_notification, false),
        });
    }
}
