using System.Globalization;

namespace BobbleRally;

public sealed partial class BraskSocial
{
    public enum EScoreSortOrder { k_eLowToHigh, k_eHighToLow }

    /// <summary>How a score is written: 1205 as k_eFixedPoint2DP is "12.05", and 6105 as k_eElapsedTimeHun is "0.01.01.05".</summary>
    public enum EScoreFormatType
    {
        k_eInteger, k_eFixedPoint1DP, k_eFixedPoint2DP, k_eFixedPoint3DP, k_eElapsedTimeMin, k_eElapsedTimeSec, k_eElapsedTimeHun, k_eMoneyWhole, k_eMoney2DP,
    }

    public enum EUserScope { k_eGlobal, k_eFriendsOnly }

    public enum ETimeScope { k_eToday, k_eWeek, k_eAllTime }

    /// <summary>A user's score on a board.</summary>
    public sealed class Score(long nValue, int nBraskUserID)
    {
        public long Value => nValue;
        public int BraskUserId => nBraskUserID;

        /// <summary>The providers that have confirmed the score; none when only this machine knows it.</summary>
        public ESocialProvider Provider { get; internal set; }
    }

    /// <summary>A leaderboard, best score first. Providers may keep it, too.</summary>
    public sealed class Leaderboard(string sName, EScoreFormatType eScoreFormat, EScoreSortOrder eScoreOrder)
    {
        private readonly List<Score> m_scores = [];

        public string Name => sName;

        /// <summary>The providers that keep this board.</summary>
        public ESocialProvider Provider { get; internal set; }

        public EUserScope UserScope { get; init; }
        public ETimeScope TimeScope { get; init; } = ETimeScope.k_eAllTime;

        /// <summary>The first and last place to load.</summary>
        public int From { get; init; } = 1;
        public int To { get; init; } = 1;

        public DateTimeOffset? ExpiryDate { get; internal set; }
        public string? ScoreType { get; internal set; }
        public IReadOnlyList<Score> Scores => m_scores;

        public bool HasExpired => ExpiryDate < Engine.World.Current.Time.UtcNow;

        /// <summary>False for an equal score.</summary>
        public bool IsBetter(long nScore, long than) => eScoreOrder == EScoreSortOrder.k_eLowToHigh ? nScore < than : nScore > than;

        internal int IndexOf(int nBraskUserID) => m_scores.FindIndex(score => score.BraskUserId == nBraskUserID);

        /// <returns>The user's score on the board now. An earlier and better one stays if only the best is kept.</returns>
        internal Score Insert(long nValue, int nBraskUserID, bool bKeepOnlyUsersBestScore)
        {
            int own = bKeepOnlyUsersBestScore ? IndexOf(nBraskUserID) : -1;
            if (own >= 0 && !IsBetter(nValue, m_scores[own].Value)) return m_scores[own];
            if (own >= 0) m_scores.RemoveAt(own);
            if (m_scores.Find(score => score.BraskUserId == nBraskUserID && score.Value == nValue) is { } same) return same;
            var inserted = new Score(nValue, nBraskUserID);
            int place = m_scores.FindIndex(score => IsBetter(nValue, score.Value));
            m_scores.Insert(place < 0 ? m_scores.Count : place, inserted);
            return inserted;
        }

        internal Score? Remove(int nBraskUserID)
        {
            int place = IndexOf(nBraskUserID);
            if (place < 0) return null;
            var removed = m_scores[place];
            m_scores.RemoveAt(place);
            removed.Provider = ESocialProvider.k_eNone;
            return removed;
        }

        /// <summary>Removes scores that no other provider has confirmed, except the player's own.</summary>
        internal void Remove(ESocialProvider eProviders, int player)
        {
            foreach (var score in m_scores.Where(score => (score.Provider & eProviders) != 0).ToArray())
            {
                score.Provider &= ~eProviders;
                if (score.Provider == ESocialProvider.k_eNone && score.BraskUserId != player) m_scores.Remove(score);
            }
        }

        /// <summary>Game services count times in milliseconds, and other numbers without their decimals.</summary>
        internal long ToServices(long nScore) => nScore * ServicesScale.Times / ServicesScale.By;

        internal long FromServices(long nValue) => nValue * ServicesScale.By / ServicesScale.Times;

        private (long Times, long By) ServicesScale => eScoreFormat switch
        {
            EScoreFormatType.k_eFixedPoint1DP => (1, 10),
            EScoreFormatType.k_eFixedPoint2DP => (1, 100),
            EScoreFormatType.k_eFixedPoint3DP => (1, 1000),
            EScoreFormatType.k_eElapsedTimeMin => (60000, 1),
            EScoreFormatType.k_eElapsedTimeSec => (1000, 1),
            EScoreFormatType.k_eElapsedTimeHun => (10, 1),
            _ => (1, 1),
        };

        public string Format(long nScore) => (nScore < 0 ? "-" : "") + eScoreFormat switch
        {
            EScoreFormatType.k_eInteger => Math.Abs((decimal)nScore).ToString("N0", Localisation.Here.Culture),
            EScoreFormatType.k_eFixedPoint1DP => Split(nScore, 10),
            EScoreFormatType.k_eFixedPoint2DP or EScoreFormatType.k_eMoney2DP => Split(nScore, 100),
            EScoreFormatType.k_eFixedPoint3DP => Split(nScore, 1000),
            EScoreFormatType.k_eElapsedTimeMin => Split(nScore, 60),
            EScoreFormatType.k_eElapsedTimeSec => Split(nScore, 60, 60),
            EScoreFormatType.k_eElapsedTimeHun => Split(nScore, 100, 60, 60),
            _ => Split(nScore),
        };

        // Starts with the last part: 123456 by 100, 60 and 60 is "0.20.34.56".
        private static string Split(long score, params ReadOnlySpan<int> parts)
        {
            string text = "";
            ulong rest = (ulong)Math.Abs((decimal)score);
            foreach (int part in parts)
            {
                int digits = (part - 1).ToString(CultureInfo.InvariantCulture).Length;
                text = $".{(rest % (ulong)part).ToString(CultureInfo.InvariantCulture).PadLeft(digits, '0')}{text}";
                rest /= (ulong)part;
            }
            return rest.ToString(CultureInfo.InvariantCulture) + text;
        }
    }
}
