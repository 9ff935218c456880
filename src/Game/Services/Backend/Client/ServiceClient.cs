using System.Diagnostics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Sends all requests of the game to the online service and hands each reply to its callback. When the connection breaks, unanswered requests are
/// sent again; each has a number, so the service doesn't carry out any of them twice.
/// </summary>
public sealed partial class ServiceClient : BraskSingleton<ServiceClient>
{
    // A service that never stops talking mustn't stop the game.
    private static readonly TimeSpan s_timeToListen = TimeSpan.FromMilliseconds(4);

    private readonly List<ClientRequest> m_requests = [];
    private readonly string m_start = Guid.NewGuid().ToString("N")[..16];
    private readonly HashSet<IServiceConnection> m_left = [];
    private IServiceConnection? m_connection;
    private Outbox m_outbox = null!;
    private int m_line, m_lastId;
    private bool m_hasOpened;
    private string m_lastFault = "";

    public event Action<bool>? AvailabilityChanged;

    /// <summary>A message that the service has sent without being asked.</summary>
    public event Action<IReadOnlyDictionary<string, object?>>? MessageReceived;

    /// <summary>There is a connection to the service.</summary>
    public bool IsAvailable => m_line != 0;

    public void Disconnect() => m_connection?.Close();

    public void Reconnect() => m_connection?.Open();

    /// <summary>Goes on with the service at another place. What the last one still has to hear is kept until the player is back there.</summary>
    /// <param name="place">Null: the service inside of the game.</param>
    public void ChangeService(Uri? place)
    {
        m_connection?.Close();
        LookAtLine();
        foreach (var request in m_requests.ToArray())
        {
            request.IsSent = false;
            if (request.IsKept) m_requests.Remove(request);
            else End(request, ClientReply.Failure("The player has gone to another service."));
        }
        if (m_connection != null) m_left.Add(m_connection);
        World.Own<ServiceAccess>().Choose(place);       // only now: until here, everybody has still heard of the last one
        m_connection = World.Own<ServiceAccess>().Connection;
        Reset();
    }

    internal void Send(ClientRequest request)
    {
        if (request.IsLogIn) m_requests.RemoveAll(static earlier => earlier.IsLogIn);      // the last one counts
        if (request.IsKept) m_outbox.Add(request);
        request.Deadline = Time.RealNow + TimeoutOf(request);
        m_requests.Add(request);
    }

    /// <summary>A number that no other request has, not even one from an earlier start of the game.</summary>
    internal string NextId() => $"{m_start}-{++m_lastId}";

    protected override void OnCreated()
    {
        m_connection = World.Own<ServiceAccess>().Connection;
        m_outbox = new Outbox(World);
    }

    protected override void OnFrame()
    {
        if (!m_hasOpened) OpenInTime();
        LookAtLine();
        TakeMessages();
        if (m_requests.Count == 0) return;
        if (IsAvailable) SendWaiting();
        GiveUpOverdue();
    }

    protected override void OnDestroyed()
    {
        if (m_connection != null) m_left.Add(m_connection);
        foreach (var connection in m_left) connection.Dispose();
    }

    private static double TimeoutOf(ClientRequest request) => request.Timeout > 0 ? request.Timeout : NetworkPatience.k_reply;

    private void OpenInTime()
    {
        if (World.IsStarting) return;         // connecting would slow that down
        m_hasOpened = true;
        m_connection?.Open();
    }

    private void LookAtLine()
    {
        int line = m_connection?.Line ?? 0;
        if (line == m_line) return;
        bool wasUp = IsAvailable;
        m_line = line;
        IsAuthenticated = false;
        m_riddle = "";
        foreach (var request in m_requests) request.IsSent = false;
        if (wasUp) AvailabilityChanged?.Invoke(false);
        if (IsAvailable) AvailabilityChanged?.Invoke(true);
    }

    // What takes longer waits for the next frame.
    private void TakeMessages()
    {
        long start = Stopwatch.GetTimestamp();
        while (m_connection != null && m_connection.TryReceive(out var message))
        {
            Take(message);
            if (Stopwatch.GetElapsedTime(start) > s_timeToListen) return;
        }
    }

    private void SendWaiting()
    {
        foreach (var request in m_requests)
        {
            // Before the log-in, the service refuses everything else.
            if (request.IsSent || !IsAuthenticated && !request.IsLogIn) continue;
            try { m_connection!.Send(ServiceJson.Write(FieldsOf(request))); }
            catch (Exception error)
            {
                // The others follow in the next frame.
                GiveUp(request, error);
                return;
            }
            request.IsSent = true;
            request.Deadline = Time.RealNow + (request.IsDurable ? NetworkPatience.k_resend : TimeoutOf(request));
        }
    }

    // Whatever this machine can't write or sign now, it can't in the next frame either. A log-in is tried again later, with the same error.
    private void GiveUp(ClientRequest request, Exception error)
    {
        string fault = $"ServiceClient: {request.Kind} can't be sent: {error}";
        if (fault != m_lastFault) BraskCore.LogError(fault);
        m_lastFault = fault;
        End(request, ClientReply.Failure(error.Message));
    }

    private Dictionary<string, object?> FieldsOf(ClientRequest request)
    {
        var fields = new Dictionary<string, object?>(request.Fields) { [MessageField.k_class] = request.Kind, [MessageField.k_requestId] = request.Id };
        if (request.Kind == RequestKind.k_device) Sign(fields);
        return fields;
    }

    // By index and from the end, as a callback may send a new request at once.
    private void GiveUpOverdue()
    {
        for (int i = m_requests.Count - 1; i >= 0; i--)
        {
            if (i >= m_requests.Count || m_requests[i] is not { } request || Time.RealNow < request.Deadline) continue;
            if (request.IsDurable) request.IsSent = false;
            else End(request, ClientReply.Failure("The service doesn't answer."));
        }
    }

    private void Take(IReadOnlyDictionary<string, object?> data)
    {
        if (data.GetValueOrDefault(MessageField.k_requestId) is not string id) MessageReceived?.Invoke(data);
        else if (m_requests.Find(request => request.Id == id) is { } request) TakeReply(request, new ClientReply(data));
    }

    private void TakeReply(ClientRequest request, ClientReply reply)
    {
        if (reply.Code == RefusalCode.k_isUnsigned && request.IsLogIn && TakeRiddle(request, reply)) return;
        if (reply.HasWorked && request.IsLogIn) Enter(reply);
        bool isForgotten = reply.Code == RefusalCode.k_unknownPlayer && !request.IsLogIn;
        if (isForgotten && request.IsDurable) request.IsSent = false;
        else End(request, reply);
        if (isForgotten) EnterAgain();
    }

    private void End(ClientRequest request, ClientReply reply)
    {
        m_requests.Remove(request);
        if (request.IsKept) m_outbox.Remove(request);
        request.End(reply);
    }
}
