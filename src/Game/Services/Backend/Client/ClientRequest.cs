namespace BobbleRally;

/// <summary>Something to ask the service, and who waits for the reply.</summary>
/// <param name="kind">Its "@class".</param>
/// <param name="fields">The client adds who asks and the request's number.</param>
/// <param name="answered">Hears the reply once, in a later frame.</param>
internal sealed class ClientRequest(string kind, IReadOnlyDictionary<string, object?> fields, Action<ClientReply>? answered)
{
    public string Kind => kind;
    public IReadOnlyDictionary<string, object?> Fields => fields;

    /// <summary>The service knows a request that arrives twice by it.</summary>
    public string Id { get; init; } = "";

    /// <summary>It is sent until it has been answered, however long that takes.</summary>
    public bool IsDurable { get; init; }

    /// <summary>Also when the game ends before. Questions needn't, nor log-ins: each start of the game asks and logs in anew.</summary>
    public bool IsKept { get; init; }

    /// <summary>Seconds that it may wait for a line, and again for its reply; 0 leaves that to the client.</summary>
    public int Timeout { get; init; }

    public bool IsLogIn { get; init; }

    /// <summary>For whom it was meant; empty for whoever plays. Only a request from an earlier start of the game has to wait until he is back.</summary>
    public string Player { get; init; } = "";

    /// <summary>In the client's time.</summary>
    public double Deadline { get; set; }

    public bool IsSent { get; set; }

    public void End(ClientReply reply) => answered?.Invoke(reply);
}

/// <summary>The service's reply, or what the client says in its place.</summary>
internal sealed class ClientReply(IReadOnlyDictionary<string, object?> data)
{
    private const string k_error = "error";

    public IReadOnlyDictionary<string, object?> Data => data;

    /// <summary>None when it has worked.</summary>
    public IReadOnlyDictionary<string, object?>? Errors => data.GetValueOrDefault(k_error) as IReadOnlyDictionary<string, object?>;

    public bool HasWorked => !data.ContainsKey(k_error);

    /// <summary>In the error, for who has to tell them apart.</summary>
    public int Code => new ResponseHelper(Errors).GetInt("CODE", 0);

    public static ClientReply Failure(string message) =>
        new(new Dictionary<string, object?> { [k_error] = new Dictionary<string, object?> { ["message"] = message } });
}
