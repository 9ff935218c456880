using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Large numbers that count up to what the player has won: a vehicle's coins, gems and tokens.</summary>
public sealed class PrizeAmounts : Component
{
    private const float k_height = 112, k_several = 0.72f;

    private Counter m_coins = null!, m_gems = null!, m_tokens = null!;

    public CoinColours Colours
    {
        set => m_coins.Coin!.Colours = value;
    }

    internal static PrizeAmounts Build()
    {
        var amounts = Kit.Line(44).Owner.Add<PrizeAmounts>();
        amounts.m_coins = Part("Coins", null);
        amounts.m_gems = Part("Gems", "gem");
        amounts.m_tokens = Part("Tokens", "bolt");
        return amounts.With(amounts.m_coins, amounts.m_gems, amounts.m_tokens);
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
        foreach (var (part, _) in parts) Resize(part, count > 1 ? k_height * k_several : k_height);
    }

    /// <summary>Counts up to twice the amounts.</summary>
    public void Double()
    {
        m_coins.Value = 2 * m_coins.Value;
        m_gems.Value = 2 * m_gems.Value;
    }

    private static Counter Part(string name, string? icon)
    {
        var part = Kit.Line(16).Size(0, k_height).Owner.Add<Counter>();
        part.Owner.Name = name;
        part.Owner.Require<Stack>().FitsContent = true;
        part.Format = static value => string.Create(CultureInfo.InvariantCulture, $"+{Kit.Number(value)}");
        part.Icon = Kit.Icon(icon ?? "coin").In(part);
        if (icon == null)
        {
            part.Icon.Sprite = null;
            part.Icon.Tint = Color.Clear;
            part.Coin = CoinIcon.Build("Coin", k_height * 0.86f).In(part.Icon).Fill();
        }
        part.Label = Kit.Title("", k_height, Styles.Shout, "Amount").In(part);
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
