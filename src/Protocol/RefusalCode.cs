namespace BobbleRally;

/// <summary>Why the service refuses, where the game has to tell it from other reasons.</summary>
public static class RefusalCode
{
    /// <summary>Nobody is logged in on this line, or name and password don't match.</summary>
    public const int k_unknownPlayer = 401;

    /// <summary>The machine has to prove that it is the same one: with the error comes what it has to sign.</summary>
    public const int k_isUnsigned = 402;

    // When a duel is to begin.
    public const int k_hasMostDuels = 1;
    public const int k_isNoRival = 2;
}
