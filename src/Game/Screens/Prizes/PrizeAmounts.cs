using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Large numbers that count up to what the player has won or is offered: a vehicle's coins, gems and tokens.</summary>
public sealed class PrizeAmounts : Component
{
    private float m_height, m_several;
    private Counter m_coins = null!, m_gems = null!, m_tokens = null!;

    public CoinColours Colours
    {
        set => m_coins.Coin!.Colours = value;
    }

    /// <param name="height">Of a single number.</param>
    /// <param name="several">How large each is beside others, as a share of that.</param>
    internal static PrizeAmounts Build(float height = 112, float several = 0.72f, TextStyle? style = null)
    {
        var amounts = Kit.Line(0.4f * height).Owner.Add<PrizeAmounts>();
        (amounts.m_height, amounts.m_several) = (height, several);
        amounts.m_coins = Part("Coins", null, height, style ?? Styles.Shout);
        amounts.m_gems = Part("Gems", "gem", height, style ?? Styles.Shout);
        amounts.m_tokens = Part("Tokens", "bolt", height, style ?? Styles.Shout);
        return amounts.With(amounts.m_coins, amounts.m_gems, amounts.m_tokens);
    }

    /// <summary>What comes with a vehicle for real money.</summary>
    public void Show(Products.Product offer, Truck truck)
    {
        Colours = truck.CoinColours;
        Show(offer.BundleCoins, offer.BundlePremium, tokens: 0);
    }

    /// <summary>Counts up from 0. Amounts of 0 are hidden.</summary>
    public void Show(int coins, int gems, int tokens)
    {
        var parts = (ReadOnlySpan<(Counter Part, int Amount)>)[(m_coins, coins), (m_gems, gems), (m_tokens, tokens)];
        int count = 0;
        foreach (var (part, amount) in parts)
        {
            part.Owner.SetActive(amount > 0);
            part.Show(0);
            part.Value = amount;
            if (amount > 0) count++;
        }
        foreach (var (part, _) in parts) Resize(part, count > 1 ? m_height * m_several : m_height);
    }

    /// <summary>Counts up to twice the amounts.</summary>
    public void Double()
    {
        m_coins.Value = 2 * m_coins.Value;
        m_gems.Value = 2 * m_gems.Value;
    }

    private static Counter Part(string name, string? icon, float height, TextStyle style)
    {
        var part = Kit.Line(0.14f * height).Size(0, height).Owner.Add<Counter>();
        part.Owner.Name = name;
        part.Owner.Require<Stack>().FitsContent = true;
        part.Format = static value => string.Create(CultureInfo.InvariantCulture, $"+{Kit.Number(value)}");
        part.Icon = Kit.Icon(icon ?? "coin").In(part);
        if (icon == null)
        {
            part.Icon.Sprite = null;
            part.Icon.Tint = Color.Clear;
            part.Coin = CoinIcon.Build("Coin", height * 0.86f).In(part.Icon).Fill();
        }
        part.Label = Kit.Title("", height, style, "Amount").In(part);
        part.Label.FitsText = true;
        return part;
    }

    private static void Resize(Counter part, float height)
    {
        part.Icon.Size(height * 0.86f, height * 0.86f);
        part.Label.Size = height;
        part.Label.Box.SizeDelta = new(0, height * 1.1f);
    }
}
