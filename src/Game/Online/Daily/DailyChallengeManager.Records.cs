using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally;

public sealed partial class DailyChallengeManager
{
    /// <summary>The names travel as texts.</summary>
    public enum RewardType { None, TruckCurrency, Premium, MysteryBox, SuperchargedToken }

    public sealed class RaceInfo
    {
        internal readonly UpgradeInfo[] m_truckUpgrades = [new(Part.Engine), new(Part.Tyres), new(Part.Suspension), new(Part.Tilt)];

        /// <summary>The name of its stage.</summary>
        internal string m_track = "";

        internal string m_truckType = "";

        /// <summary>The next one to drive.</summary>
        internal bool m_isCurrentChallenge;

        /// <summary>Won.</summary>
        internal bool m_isCompleted;

        /// <summary>A part that everybody drives with.</summary>
        internal sealed class UpgradeInfo(Part part)
        {
            public readonly Part m_part = part;
            public int m_level = 1;
        }

        public bool HasData => m_track != "" && m_truckType != "";

        public void Reset()
        {
            m_track = m_truckType = "";
            m_isCurrentChallenge = m_isCompleted = false;
        }

        /// <summary>In the order of the parts.</summary>
        public void SetUpgradeInfo(params ReadOnlySpan<int> upgrades)
        {
            for (int i = 0; i < upgrades.Length; i++) m_truckUpgrades[i].m_level = Math.Max(1, upgrades[i]);
        }

        /// <param name="truckType">Without one, everybody drives as the stage's best ghost does.</param>
        public void SetInfo(StageInfo stageInfo, string truckType, bool isCurrentChallenge, bool isCompleted)
        {
            if (truckType == "" && stageInfo.Data.Ghosts is [.., var best]) truckType = best.TruckType;
            m_track = stageInfo.Name;
            m_truckType = truckType == "" ? Truck.k_defaultTruckType : truckType;
            m_isCurrentChallenge = isCurrentChallenge;
            m_isCompleted = isCompleted;
        }

        internal int LevelOf(Part part) => Array.Find(m_truckUpgrades, upgrade => upgrade.m_part == part)?.m_level ?? 1;
    }

    public sealed class RewardInfo
    {
        private const int k_nonMysteryBoxCompletionValue = 1;

        internal RewardType m_type;

        /// <summary>Whose coins it pays. For a box that is decided when it is opened.</summary>
        internal string m_truckType = "";

        /// <summary>Coins, gems or tokens, or the number of boxes.</summary>
        internal int m_quantity;

        /// <summary>What each prize pays: for a box, what is in it.</summary>
        internal int m_currencyQuantity;

        /// <summary>Prizes that have been shown.</summary>
        internal int m_completedCount;

        public bool HasData => m_type != RewardType.None;
        public bool IsSuperchargedTokens => m_type == RewardType.SuperchargedToken;
        public string CurrencyType => m_type == RewardType.Premium ? Currency.k_premium : m_truckType + Currency.k_normal;

        /// <summary>Boxes are opened one by one; anything else is a single prize.</summary>
        public bool IsCompleted => m_completedCount >= Target;

        private int Target => m_type == RewardType.MysteryBox ? m_quantity : k_nonMysteryBoxCompletionValue;

        public void PrizeCompleted() => m_completedCount = Math.Min(m_completedCount + 1, Target);

        public void SetInfo(RewardType type, string truckType, int quantity)
        {
            m_type = type;
            m_truckType = truckType;
            m_quantity = quantity;
            if (type != RewardType.MysteryBox) m_currencyQuantity = quantity;
        }

        public void Reset()
        {
            m_type = RewardType.None;
            m_truckType = "";
            m_quantity = m_completedCount = 0;
        }
    }
}
