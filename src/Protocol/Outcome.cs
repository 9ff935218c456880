namespace BobbleRally;

/// <summary>How something has gone, where it can go in several ways without being an error.</summary>
public static class Outcome
{
    /// <summary>The field in which one of the outcomes below stands.</summary>
    public const string k_result = "result";

    public const string k_success = "success";

    // Of a friend's code: nobody has it, or one of the two has too many friends.
    public const string k_unknown = "unknown";
    public const string k_full = "full";

    // Of a saved game: another machine has saved since, or all other values are to go but those that come with the reply.
    public const string k_sync = "sync";
    public const string k_force = "force";
}
