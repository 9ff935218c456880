namespace BobbleRally.Backend;

/// <summary>
/// The way on which a game's requests come, one after the other. Who has logged in on it is known until it ends, so nothing goes over it with
/// which others could say that they are this player.
/// </summary>
/// <param name="address">Where this player's game fetches and leaves ghosts, with a slash at the end.</param>
/// <param name="allowance">Null when the service runs in the game: there, players could only fill their own disks.</param>
public sealed class Line(string address, IAllowance? allowance = null)
{
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(1);

    private string? m_riddle;
    private DateTimeOffset m_riddleEnds;

    public string Address => address;
    public IAllowance? Allowance => allowance;

    /// <summary>
    /// Whether a game that has called this address can have reached the service on this line, with no false one in between. The service inside of the
    /// game has no such neighbours.
    /// </summary>
    public Func<Uri, bool> IsAt { get; init; } = static _ => true;

    /// <summary>Who has logged in last; null before that.</summary>
    public string? Player { get; internal set; }

    /// <summary>A text that nobody has seen before. The game signs it to log in.</summary>
    internal string MakeRiddle(DateTimeOffset now)
    {
        m_riddleEnds = now + s_patience;
        return m_riddle = Accounts.Secrets.Random();
    }

    /// <returns>The last one, once and only for a moment; null when there is none.</returns>
    internal string? TakeRiddle(DateTimeOffset now)
    {
        string? riddle = now < m_riddleEnds ? m_riddle : null;
        m_riddle = null;
        return riddle;
    }
}
