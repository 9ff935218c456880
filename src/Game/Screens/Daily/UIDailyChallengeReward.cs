using System.Globalization;
using Engine;
using RewardType = BobbleRally.DailyChallengeManager.RewardType;

namespace BobbleRally;

/// <summary>A prize of the day and how much of it. Tokens also say how many are still missing.</summary>
public sealed class UIDailyChallengeReward : UIElement
{
    internal Picture m_image = null!;
    internal CoinIcon m_coin = null!;
    internal Label m_label = null!, m_countText = null!;

    public void SetInfo(DailyChallengeManager.RewardInfo rewardInfo)
    {
        var truck = rewardInfo.m_type == RewardType.TruckCurrency ? Game.SetLibrary.GetTruck(rewardInfo.m_truckType) : null;
        m_coin.Owner.SetActive(truck != null);
        if (truck != null) m_coin.Colours = truck.CoinColours;
        m_image.Sprite = truck != null ? null : Kit.Sprite(PictureOf(rewardInfo.m_type));
        m_image.Tint = truck != null ? Color.Clear : Color.White;
        m_label.Text = string.Create(CultureInfo.InvariantCulture, $"x{rewardInfo.m_quantity}");
        m_countText.Owner.SetActive(rewardInfo.IsSuperchargedTokens);
        if (rewardInfo.IsSuperchargedTokens) m_countText.Text = UIDailyQuellonReward.CountOf(Currency.GetBalance("SuperchargedCoins"));
    }

    /// <summary>From the icons folder.</summary>
    public static string PictureOf(RewardType type) => type switch
    {
        RewardType.TruckCurrency => "coin",
        RewardType.Premium => "gem",
        RewardType.MysteryBox => "gift",
        _ => "bolt",
    };
}
