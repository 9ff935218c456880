using System.Text;
using Engine;
using RewardInfo = BobbleRally.DailyChallengeManager.RewardInfo;
using RewardType = BobbleRally.DailyChallengeManager.RewardType;

namespace BobbleRally;

/// <summary>
/// Today's prizes. Tokens may be among them, and enough of those supercharge a vehicle; where all are supercharged already, coins take its place.
/// </summary>
internal sealed class DailyPrizeList
{
    /// <summary>From the press of the button until the prizes are in the wallet: which ones, and of which set.</summary>
    public const string k_collectingKey = "DCCollecting";

    private const string k_firstSuperchargedTruck = "SandHopper", k_superchargedCoins = "SuperchargedCoins";

    private readonly RewardInfo[] m_rewards = [.. Enumerable.Range(0, DailyChallengeManager.k_maxRewards).Select(static _ => new RewardInfo())];

    /// <summary>Filled anew with each sync, and never replaced. Those without data are left over.</summary>
    public IReadOnlyList<RewardInfo> Slots => m_rewards;

    public int MaxSuperchargedTokens { get; private set; } = 7;

    /// <summary>Coins in a box, and for a vehicle that is won and supercharged already.</summary>
    public int NormalCurrencyRewardQuantity { get; private set; } = 2000;

    public float SuperchargedRewardMultiplier { get; private set; } = 3;

    public bool HasEnoughTokens => Currency.GetBalance(k_superchargedCoins) >= MaxSuperchargedTokens;

    /// <summary>The player has asked for prizes that aren't in the wallet yet.</summary>
    public bool IsCollecting => ServiceNotes.Has(k_collectingKey);

    public List<RewardInfo> GetRewards(bool includeSuperchargedTokens) =>
        [.. m_rewards.Where(reward => reward.HasData && (includeSuperchargedTokens || !reward.IsSuperchargedTokens))];

    public void ApplyLatestABTestData()
    {
        MaxSuperchargedTokens = BraskAnalytics.GetABTestAttributeInt("SuperchargedTokens", 7, nLeast: 1);
        NormalCurrencyRewardQuantity = BraskAnalytics.GetABTestAttributeInt("DCNormalCurrencyRewardQuantity", 2000);
        SuperchargedRewardMultiplier = BraskAnalytics.GetABTestAttributeFloat("DCSuperchargedRewardMultiplier", 3);
    }

    public void Reset()
    {
        foreach (var reward in m_rewards) reward.Reset();
    }

    public void Take(List<ResponseHelper> rewards)
    {
        Reset();
        for (int i = 0; i < Math.Min(rewards.Count, m_rewards.Length); i++)
        {
            var reward = rewards[i];
            if (!Enum.TryParse(reward.GetString(DailyField.k_type, ""), out RewardType type) || !Enum.IsDefined(type)) continue;
            string truckType = reward.GetString(DailyField.k_truck, "");
            int quantity = reward.GetInt(DailyField.k_quantity, 0);
            if (type == RewardType.TruckCurrency && Game.SetLibrary.GetTruck(truckType) is { IsSupercharged: true })
                quantity = (int)(quantity * SuperchargedRewardMultiplier);
            m_rewards[i].SetInfo(type, truckType, quantity);
        }
    }

    /// <summary>Remembers the prizes until they are paid: after the next answer, the service may already speak of those of another set.</summary>
    /// <returns>Whether they are those of the supercharged set.</returns>
    public bool BeginCollecting(bool isSupercharged)
    {
        if (IsCollecting) return RecallPrizes();
        RememberPrizes(isSupercharged);
        return isSupercharged;
    }

    /// <summary>Back into the slots.</summary>
    /// <returns>Whether they are those of the supercharged set.</returns>
    public bool RecallPrizes()
    {
        Reset();
        try
        {
            using var reader = new BinaryReader(new MemoryStream(Convert.FromBase64String(ServiceNotes.GetString(k_collectingKey, ""))));
            bool isSupercharged = reader.ReadBoolean();
            for (int i = 0; i < m_rewards.Length && reader.BaseStream.Position < reader.BaseStream.Length; i++) m_rewards[i].Read(reader);
            return isSupercharged;
        }
        catch (Exception error) when (error.IsDamage())
        {
            BraskCore.LogError($"[DailyChallengeManager] - The prizes can't be read: {error.Message}");
            return false;
        }
    }

    public void EndCollecting() => ServiceNotes.Delete(k_collectingKey);

    /// <param name="onComplete">The vehicle's name, its coins before, and those that it has got. No name: the player hasn't enough tokens.</param>
    public void AwardSuperchargedPrize(Action<string, int, int>? onComplete)
    {
        var tokens = new Currency.Amount(k_superchargedCoins, MaxSuperchargedTokens);
        if (!HasEnoughTokens || !Game.Currency.RemoveFromBalance(tokens, "DailyChallenge", "SuperchargedReward", useRainbow: false, logAnalytics: true))
        {
            onComplete?.Invoke("", 0, 0);
            return;
        }
        var truck = FindPrizeVehicle();
        int before = Currency.GetBalance(truck.CurrencyName);
        int coins = truck.IsSupercharged ? (int)(NormalCurrencyRewardQuantity * SuperchargedRewardMultiplier) : 0;
        if (coins > 0) Game.Currency.AddToBalance(new(truck.CurrencyName, coins), logAnalytics: false, isPurchase: false);
        else truck.IsSupercharged = true;
        onComplete?.Invoke(truck.Name, before, coins);
    }

    private void RememberPrizes(bool isSupercharged)
    {
        var content = new MemoryStream();
        using (var writer = new BinaryWriter(content, Encoding.UTF8, leaveOpen: true))
        {
            writer.Write(isSupercharged);
            foreach (var reward in GetRewards(includeSuperchargedTokens: true)) reward.Write(writer);
        }
        ServiceNotes.Set(k_collectingKey, Convert.ToBase64String(content.ToArray()));
    }

    private static Truck FindPrizeVehicle()
    {
        if (Game.SetLibrary.GetTruck(k_firstSuperchargedTruck) is { IsSupercharged: false } first) return first;
        var all = Game.SetLibrary.Sets.Where(set => !set.IsLocked).SelectMany(set => set.Trucks).ToList();
        var plain = all.FindAll(truck => !truck.IsSupercharged);
        return World.Current.Random.Pick(plain.Count > 0 ? plain : all);
    }
}
