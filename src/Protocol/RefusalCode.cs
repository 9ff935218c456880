namespace BobbleRally;

/// <summary>Why the service refuses, where the game has to tell it from other reasons.</summary>
public static class RefusalCode
{
    /// <summary>Nobody is logged in on this line, or name and password don't match.</summary>
    public const int k_unknownPlayer = 401;

    /// <summary>The machine has to prove that it is the same one: with the error comes what it has to sign.</summary>
    public const int k_isUnsigned = 402;

    /// <summary>Something is wrong with the service itself.</summary>
    public const int k_hasFailed = 500;

    // When a duel is to begin.
    public const int k_hasMostDuels = 1;
    public const int k_isNoRival = 2;

    /// <summary>The other one has to answer earlier duels first. This never happens among friends.</summary>
    public const int k_hasNoRoom = 3;

    /// <summary>A guest has only one duel at a time with the same player.</summary>
    public const int k_hasDuel = 4;

    // When a duel is to go on.
    public const int k_isOver = 5;
    public const int k_isNotOnTurn = 6;
}
