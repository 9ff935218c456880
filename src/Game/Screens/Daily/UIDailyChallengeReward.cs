/*
 * Fills one prize plate from a RewardInfo: the icon, the amount, the kind of prize and, for
 * supercharged tokens, the player's count. SetInfo sets all parts on each call, so a plate can be
 * reused for a prize of another kind. The width of the texts is measured last, since it depends on
 * what has just been written into them.
 */
using System.Globalization;
using Engine;
using RewardType = BobbleRally.DailyChallengeManager.RewardType;

namespace BobbleRally;

/// <summary>A prize of the day and its amount. Tokens also show how many are still missing.</summary>
public sealed class UIDailyChallengeReward : UIElement
{
    internal Picture m_image = null!;
    internal CoinIcon m_coin = null!;
    internal Label m_label = null!, m_prizeType = null!, m_countText = null!;
    internal Stack m_texts = null!;

    private static readonly TextStyle
        s_truckCurrency = new(0xff8a5c, 0xff8a5c), s_premium = new(0x53e387, 0x53e387),
        s_mysteryBox = new(0x5cc4ff, 0x5cc4ff), s_supercharged = new(0xffe600, 0xffe600);

    public void SetInfo(DailyChallengeManager.RewardInfo rewardInfo)
    {
        // Null for prizes that aren't vehicle coins, and also if the vehicle isn't found. The
        // plate then falls back to a plain picture, which for vehicle coins is "coin", and the
        // name stays empty.
        var truck = rewardInfo.m_type == RewardType.TruckCurrency ? Game.SetLibrary.GetTruck(rewardInfo.m_truckType) : null;
        m_coin.Owner.SetActive(truck != null);
        if (truck != null) m_coin.Colours = truck.CoinColours;
        // The drawn coin and the picture exclude each other. With a vehicle, the picture loses its
        // sprite and is made transparent, so that it doesn't cover the coin.
        m_image.Sprite = truck != null ? null : Kit.Sprite(PictureOf(rewardInfo.m_type));
        m_image.Tint = truck != null ? Color.Clear : Color.White;
        m_label.Text = rewardInfo.IsSuperchargedTokens
            ? BraskCore.LocaliseFormat("PRIZE_TOKENS", rewardInfo.m_quantity) : string.Create(CultureInfo.InvariantCulture, $"x{rewardInfo.m_quantity}");
        (m_prizeType.Text, m_prizeType.Style) = rewardInfo.m_type switch
        {
            RewardType.TruckCurrency => (BraskCore.LocaliseFormat("PRIZE_COINS", truck?.LocalisedName ?? ""), s_truckCurrency),
            RewardType.Premium => (BraskCore.Localise("PRIZE_GEMS"), s_premium),
            RewardType.MysteryBox => (BraskCore.Localise("PRIZE_MYSTERYBOX"), s_mysteryBox),
            _ => (UIDailyQuellonReward.Explain(), s_supercharged),
        };
        // As wide as the wider text, rounded up so that nothing is cut off: 41.2 and 63.5 give 64.
        // A prize type that is switched off doesn't count. The height is kept.
        m_texts.Size(MathF.Ceiling(MathF.Max(m_label.Width, m_prizeType.Owner.IsSwitchedOn ? m_prizeType.Width : 0)), m_texts.Box.SizeDelta.Y);
        m_countText.Owner.SetActive(rewardInfo.IsSuperchargedTokens);
        if (rewardInfo.IsSuperchargedTokens) m_countText.Text = UIDailyQuellonReward.CountOf(Currency.GetBalance("SuperchargedCoins"));
    }

    /// <summary>The name of its picture in the icons folder.</summary>
    public static string PictureOf(RewardType type) => type switch
    {
        RewardType.TruckCurrency => "coin",
        RewardType.Premium => "gem",
        RewardType.MysteryBox => "gift",
        _ => "bolt",
    };
}
