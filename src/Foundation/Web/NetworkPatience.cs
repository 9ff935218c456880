namespace BobbleRally;

/// <summary>How long the game waits for others on the network, and when it tries again. Everything is in seconds.</summary>
public static class NetworkPatience
{
    /// <summary>For the line to the online service, and for a sign of life on it before it counts as broken.</summary>
    public const double k_line = 10;

    /// <summary>From the game's start: until then a service that hasn't answered may still do so.</summary>
    public const double k_firstLine = 8;

    /// <summary>Before the service is called again. Each pause is twice as long as the one before.</summary>
    public const double k_shortestPause = 0.5, k_longestPause = 4;

    /// <summary>The same for a player whom the service has refused.</summary>
    public const double k_shortestLogInPause = 15, k_longestLogInPause = 900;

    /// <summary>For the reply to a request.</summary>
    public const float k_reply = 5;

    /// <summary>Before a request is sent again that has to arrive, however long it takes.</summary>
    public const double k_resend = 30;

    /// <summary>Before the saved game is fetched again, if that has failed.</summary>
    public const double k_savedGame = 30;

    /// <summary>For a whole file, there or back.</summary>
    public const double k_file = 30;

    /// <summary>For an answer from a social network, and for a player who types a password there.</summary>
    public const double k_socialNetwork = 15, k_socialLogIn = 60;

    /// <summary>Until the online service, too, knows who has logged in there.</summary>
    public const double k_socialAccount = 10;
}
