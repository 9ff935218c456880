namespace BobbleRally;

/// <summary>Why the service refuses, where the game has to tell it from other reasons.</summary>
public static class RefusalCode
{
    /// <summary>Nobody is logged in with this secret, or name and password don't match.</summary>
    public const int k_unknownPlayer = 401;

    // When a duel is to begin.
    public const int k_hasMostDuels = 1;
    public const int k_isNoRival = 2;
}
