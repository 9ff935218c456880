using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally;

public sealed partial class DailyChallengeManager
{
    /// <summary>A race of the day.</summary>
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

        /// <summary>Takes the levels in the order of the parts.</summary>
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

        internal void Write(BinaryWriter writer)
        {
            writer.Write(m_track);
            writer.Write(m_truckType);
            foreach (var upgrade in m_truckUpgrades) writer.Write(upgrade.m_level);
        }

        /// <summary>Changes nothing when the end is missing.</summary>
        internal void Read(BinaryReader reader)
        {
            string track = reader.ReadString();
            string truckType = reader.ReadString();
            SetUpgradeInfo(reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
            m_track = track;
            m_truckType = truckType;
        }
    }
}
