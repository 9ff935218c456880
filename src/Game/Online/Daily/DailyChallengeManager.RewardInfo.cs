namespace BobbleRally;

public sealed partial class DailyChallengeManager
{
    /// <summary>The names travel as texts.</summary>
    public enum RewardType { None, TruckCurrency, Premium, MysteryBox, SuperchargedToken }

    /// <summary>A prize of the day.</summary>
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

        internal void Write(BinaryWriter writer)
        {
            writer.Write(m_type.ToString());
            writer.Write(m_truckType);
            writer.Write(m_quantity);
            writer.Write(m_currencyQuantity);
        }

        /// <summary>Changes nothing when the end is missing.</summary>
        internal void Read(BinaryReader reader)
        {
            if (!Enum.TryParse(reader.ReadString(), out RewardType type)) throw new InvalidDataException("No prize of this kind is known.");
            string truckType = reader.ReadString();
            int quantity = reader.ReadInt32();
            int currencyQuantity = reader.ReadInt32();
            SetInfo(type, truckType, quantity);
            m_currencyQuantity = currencyQuantity;
        }
    }
}
