namespace BobbleRally;

/// <summary>All that the prizes of a day have brought into the wallet, by currency.</summary>
public sealed record DailyPrizeClaim(IReadOnlyDictionary<string, int> Coins, int Tokens);
