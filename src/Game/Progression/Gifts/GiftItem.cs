using System.Globalization;

namespace BobbleRally;

/// <summary>One free gift: the seconds that it takes to charge, and how much of which currency is in it.</summary>
public sealed record GiftItem(int Time, IReadOnlyDictionary<string, int> Rewards)
{
    private const int k_coinsForGem = 2;

    private static readonly string[] s_vehicles = ["Micro", "MonsterRod", "APC", "Buggy", "Tank", "Bouncer", "BigRig", "OpenClassic"];

    /// <summary>All that a gift can hold, in the order in which it is paid out.</summary>
    public static IReadOnlyList<string> Currencies { get; } = [.. s_vehicles.Select(vehicle => vehicle + Currency.k_normal), Currency.k_premium];

    /// <summary>The first coins that are in it.</summary>
    public Currency.Amount? GetSoftCurrency =>
        Currencies.Where(type => type != Currency.k_premium).Select(GetCurrency).FirstOrDefault(amount => amount is { Quantity: > 0 });

    public Currency.Amount? GetPremiumCurrency => GetCurrency(Currency.k_premium);

    /// <summary>A new one each time: a full wallet changes what it is given.</summary>
    public Currency.Amount? GetCurrency(string type) => Rewards.TryGetValue(type, out int quantity) ? new(type, quantity) : null;

    /// <summary>The same with gems in the place of coins for vehicles that the player doesn't own.</summary>
    public GiftItem ForOwner()
    {
        var coins = Rewards.Where(static reward => IsForNobody(reward.Key)).ToDictionary();
        if (coins.Count == 0) return this;
        var rewards = Rewards.Where(reward => !coins.ContainsKey(reward.Key)).ToDictionary();
        rewards[Currency.k_premium] = rewards.GetValueOrDefault(Currency.k_premium) + coins.Values.Sum() / k_coinsForGem;
        return this with { Rewards = rewards };
    }

    /// <summary>"250 BuggyCoins, 5 Premium", or with the signs that the letters of some fonts have for coins and gems.</summary>
    public string GetRewardString(bool useFontSymbols)
    {
        string award = "";
        foreach (string type in Currencies)
        {
            if (GetCurrency(type) is not { Quantity: > 0 and var quantity }) continue;
            string name = !useFontSymbols ? type : type == Currency.k_premium ? "]" : type[..^Currency.k_normal.Length] + "[";
            award = AppendGiftValue(award, string.Create(CultureInfo.InvariantCulture, $"{quantity} {name}"));
        }
        return award;
    }

    public static string AppendGiftValue(string awardString, string appendString) =>
        awardString == "" ? appendString : $"{awardString}, {appendString}";

    private static bool IsForNobody(string currency) =>
        currency.EndsWith(Currency.k_normal, StringComparison.Ordinal) && Game.Fleet.Find(currency[..^Currency.k_normal.Length]) is { IsUnlocked: false };
}

/// <summary>The player has taken a gift.</summary>
/// <param name="Vehicle">The one whose coins were in it, if any.</param>
/// <param name="WithRemind">The player wants to be reminded of the next one.</param>
public sealed record GiftCollected(int Coins, string Vehicle, int Premium, bool WithRemind);
