namespace BobbleRally;

/// <summary>A request to the service, and the callback that waits for its reply.</summary>
/// <param name="kind">The value of "@class".</param>
/// <param name="fields">The client adds the player and the number of the request.</param>
/// <param name="answered">Called once with the reply, in a later frame.</param>
internal sealed class ClientRequest(string kind, IReadOnlyDictionary<string, object?> fields, Action<ClientReply>? answered)
{
    public string Kind => kind;
    public IReadOnlyDictionary<string, object?> Fields => fields;

    /// <summary>By this number, the service notices when a request arrives twice.</summary>
    public string Id { get; init; } = "";

    /// <summary>The request is repeated until there is a reply, however long that takes.</summary>
    public bool IsDurable { get; init; }

    /// <summary>
    /// The request is saved, and sent after the next start if the game ends first. Queries and log-ins needn't be:
    /// the game makes new ones after each start.
    /// </summary>
    public bool IsKept { get; init; }

    /// <summary>Seconds to wait for a connection, and as many again for the reply. 0 means the client's default.</summary>
    public int Timeout { get; init; }

    public bool IsLogIn { get; init; }

    /// <summary>
    /// The player for whom the request is meant; empty for whoever is logged in. Only a saved request from an earlier
    /// start has to wait until its player is back.
    /// </summary>
    public string Player { get; init; } = "";

    /// <summary>The <see cref="ServiceAccess.Address"/> of the service for which the request is meant. No other one gets it.</summary>
    public string Service { get; init; } = "";

    /// <summary>In the client's time.</summary>
    public double Deadline { get; set; }

    public bool IsSent { get; set; }

    public void End(ClientReply reply) => answered?.Invoke(reply);
}

/// <summary>The reply of the service, or an error that the client reports in its place.</summary>
internal sealed class ClientReply(IReadOnlyDictionary<string, object?> data)
{
    public IReadOnlyDictionary<string, object?> Data => data;

    /// <summary>Null when the request has worked.</summary>
    public IReadOnlyDictionary<string, object?>? Errors => data.GetValueOrDefault(MessageField.k_error) as IReadOnlyDictionary<string, object?>;

    public bool HasWorked => !data.ContainsKey(MessageField.k_error);

    /// <summary>A <see cref="RefusalCode"/>; 0 when the reason makes no difference.</summary>
    public int Code => new ResponseHelper(Errors).GetInt(MessageField.k_code, 0);

    public static ClientReply Failure(string message) => new(new Dictionary<string, object?>
    {
        [MessageField.k_error] = new Dictionary<string, object?> { [MessageField.k_message] = message },
    });
}
