using System.Numerics;

namespace BobbleRally.Backend.Daily;

/// <summary>What winning all races of a set brings.</summary>
/// <param name="Type">As games call it.</param>
/// <param name="Truck">The vehicle whose coins they are; otherwise empty.</param>
public readonly record struct DailyPrize(string Type, string Truck, int Quantity);

/// <summary>The table of prizes.</summary>
public sealed record DailyPrizes
{
    public const string k_token = "SuperchargedToken";

    private const string k_premium = "Premium", k_coins = "TruckCurrency", k_box = "MysteryBox";

    /// <summary>One for each set of the day.</summary>
    public required SetPrizes[] Sets { get; init; }

    /// <summary>Players get no tokens before this set of stages is open to them: until then they couldn't drive the vehicles that tokens lead to.</summary>
    public int TokensFromSet { get; init; }

    /// <param name="openSets">Those of the player's stages, as bits.</param>
    /// <param name="vehicles">Of each set of stages.</param>
    public IEnumerable<DailyPrize> Find(long day, int set, long openSets, IReadOnlyList<DailyVehicle[]> vehicles)
    {
        var prizes = Sets[set];
        bool takesTokens = (openSets >> TokensFromSet & 1) != 0;
        int premium = prizes.Premium + (takesTokens ? 0 : prizes.PremiumForTokens);
        if (premium > 0) yield return new(k_premium, "", premium);
        if (prizes.BoxEvery > 0 && day % prizes.BoxEvery == 0) yield return new(k_box, "", 1);
        else if (prizes.Coins > 0) yield return new(k_coins, NewestVehicle(day, openSets, vehicles), prizes.Coins);
        if (takesTokens && prizes.Tokens > 0) yield return new(k_token, "", prizes.Tokens);
    }

    /// <summary>A vehicle of the newest set that the player has opened; each day it is another one's turn.</summary>
    private static string NewestVehicle(long day, long openSets, IReadOnlyList<DailyVehicle[]> vehicles)
    {
        int newest = Math.Clamp(BitOperations.Log2((ulong)Math.Max(openSets, 1)), 0, vehicles.Count - 1);
        return vehicles[newest][day % vehicles[newest].Length].Name;
    }

    public sealed record SetPrizes
    {
        public int Premium { get; init; }
        public int Coins { get; init; }

        /// <summary>So often, in days, a mystery box takes the place of the coins; 0 is never.</summary>
        public int BoxEvery { get; init; }

        public int Tokens { get; init; }

        /// <summary>In place of tokens, for players who can't use them yet.</summary>
        public int PremiumForTokens { get; init; }
    }
}
