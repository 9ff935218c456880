using System.Collections;
using System.Text;

namespace BobbleRally;

// Enough tokens supercharge a vehicle. Where all are supercharged already, coins take its place.
public sealed partial class DailyChallengeManager
{
    private const string k_firstSuperchargedTruck = "SandHopper", k_superchargedCoins = "SuperchargedCoins";

    // From the press of the button until the prizes are in the wallet: which ones, and of which set.
    private const string k_collectingKey = "DCCollecting";

    private int m_maxSuperchargeTokens = 7, m_normalCurrencyRewardQuantity = 2000;
    private float m_superchargedRewardMultiplier = 3;

    public int MaxSuperchargedTokens => m_maxSuperchargeTokens;

    /// <summary>Coins in a box, and for who has won a vehicle that is supercharged already.</summary>
    public int NormalCurrencyRewardQuantity => m_normalCurrencyRewardQuantity;

    public float SuperchargedRewardMultiplier => m_superchargedRewardMultiplier;

    public bool IsEligibleForQuellonPrize => Currency.GetBalance(k_superchargedCoins) >= MaxSuperchargedTokens;

    public int RewardCount => m_rewards.Count(static reward => reward.HasData);

    public int SuperchargedTokensToReward => m_rewards.Where(static reward => reward.IsSuperchargedTokens).Sum(static reward => reward.m_quantity);

    /// <summary>The player has asked for prizes whose way home was cut off.</summary>
    public bool IsCollecting => BraskPlayerPrefs.HasKey(k_collectingKey, bUseCloudIfAvailable: false);

    public List<RewardInfo> GetRewards(bool includeSuperchargedTokens) =>
        [.. m_rewards.Where(reward => reward.HasData && (includeSuperchargedTokens || !reward.IsSuperchargedTokens))];

    /// <summary>
    /// For who has won all races. The service opens the next set with its answer; when that gets lost, asking once more changes nothing
    /// there, and the prizes are remembered here until they are paid.
    /// </summary>
    /// <param name="onComplete">Hears whether they may be paid now, and whether they are those of the supercharged set. Tells the player if not.</param>
    public void Collect(Action<bool, bool> onComplete)
    {
        if (CanAsk) Run(Collecting(onComplete));
        else onComplete(false, false);
    }

    /// <summary>They are in the wallet.</summary>
    public void EndCollecting() => BraskPlayerPrefs.DeleteKey(k_collectingKey, bUseCloudIfAvailable: false);

    /// <param name="onComplete">The vehicle's name, its coins before, and those that it has got. No name: the player hasn't enough tokens.</param>
    public void AwardSuperchargedPrize(Action<string, int, int>? onComplete)
    {
        var tokens = new Currency.Amount(k_superchargedCoins, MaxSuperchargedTokens);
        if (!IsEligibleForQuellonPrize
            || !Game.Currency.RemoveFromBalance(tokens, "DailyChallenge", "SuperchargedReward", useRainbow: false, logAnalytics: true))
        {
            onComplete?.Invoke("", 0, 0);
            return;
        }
        var truck = FindPrizeVehicle();
        int before = Currency.GetBalance(truck.CurrencyName);
        int coins = truck.IsSupercharged ? (int)(m_normalCurrencyRewardQuantity * m_superchargedRewardMultiplier) : 0;
        if (coins > 0) Game.Currency.AddToBalance(new(truck.CurrencyName, coins), logAnalytics: false, isPurchase: false);
        else truck.IsSupercharged = true;
        onComplete?.Invoke(truck.Name, before, coins);
    }

    private Truck FindPrizeVehicle()
    {
        if (Game.SetLibrary.GetTruck(k_firstSuperchargedTruck) is { IsSupercharged: false } first) return first;
        var all = Game.SetLibrary.Sets.Where(set => !set.IsLocked).SelectMany(set => set.Trucks).ToList();
        var plain = all.FindAll(truck => !truck.IsSupercharged);
        return World.Random.Pick(plain.Count > 0 ? plain : all);
    }

    private IEnumerator Collecting(Action<bool, bool> onComplete)
    {
        bool isSupercharged = IsCollecting ? RecallPrizes() : IsSupercharged;
        if (!IsCollecting) RememberPrizes();
        yield return BraskPlayerPrefs.UntilSaved();
        Progress(success =>
        {
            UILoadingPopup.Close();
            if (success) RecallPrizes();
            onComplete(success, isSupercharged);
        }, closeLoadingOnComplete: false);
    }

    private void RememberPrizes()
    {
        var content = new MemoryStream();
        using (var writer = new BinaryWriter(content, Encoding.UTF8, leaveOpen: true))
        {
            writer.Write(IsSupercharged);
            WriteRewards(writer, GetRewards(includeSuperchargedTokens: true));
        }
        BraskPlayerPrefs.SetString(k_collectingKey, Convert.ToBase64String(content.ToArray()), bUseCloudIfAvailable: false);
    }

    /// <summary>Back into the slots. The answer is whether they are those of the supercharged set.</summary>
    private bool RecallPrizes()
    {
        ResetRewards();
        try
        {
            using var reader = new BinaryReader(
                new MemoryStream(Convert.FromBase64String(BraskPlayerPrefs.GetString(k_collectingKey, "", bUseCloudIfAvailable: false))));
            bool isSupercharged = reader.ReadBoolean();
            for (int i = 0; i < m_rewards.Length && reader.BaseStream.Position < reader.BaseStream.Length; i++) ReadReward(reader, m_rewards[i]);
            return isSupercharged;
        }
        catch (Exception error) when (error.IsDamage())
        {
            BraskCore.LogError($"[DailyChallengeManager] - The prizes can't be read: {error.Message}");
            return false;
        }
    }
}
