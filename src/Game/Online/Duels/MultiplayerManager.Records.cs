namespace BobbleRally;

public sealed partial class MultiplayerManager
{
    /// <summary>What the player can do next in a duel. The service sends these names as texts.</summary>
    public enum ChallengeState
    {
        None,

        /// <summary>A new duel: the player drives first, without an opponent to beat.</summary>
        NewChallenge,

        /// <summary>As NewChallenge, but in a later round, or after leaving the duel and coming back.</summary>
        Create,

        /// <summary>The opponent has answered, and the player watches both runs side by side.</summary>
        Replay,

        /// <summary>The player drives against the opponent's recording.</summary>
        Respond,

        Waiting,

        /// <summary>The service hasn't found an opponent yet.</summary>
        AwaitingOpponent,
    }

    /// <summary>One player's run in a round.</summary>
    public sealed class RacePerformance
    {
        /// <summary>The vehicle's id.</summary>
        internal int m_vehicle;

        /// <summary>The vehicle's level.</summary>
        internal int m_prestige;

        internal float m_time;

        /// <summary>In whole metres.</summary>
        internal int m_distance;

        /// <summary>The run has gone further, or was faster if both have finished. Equal runs don't beat each other.</summary>
        internal static bool Beats((int Distance, float Time) run, (int Distance, float Time) other, int length) =>
            run.Distance >= length ? other.Distance < length || run.Time < other.Time : run.Distance > other.Distance;

        internal void Improve((int Distance, float Time) run, int vehicle, int length)
        {
            if (Beats(run, (m_distance, m_time), length))
            {
                m_vehicle = vehicle;
                m_distance = run.Distance;
                m_time = run.Time;
            }
        }

        internal void Take(ResponseHelper record)
        {
            m_vehicle = record.GetInt(RunField.k_vehicleId, 0);
            m_prestige = record.GetInt(RunField.k_prestigeValue, 0);
            m_time = record.GetFloat(RunField.k_timeTaken, 0);
            m_distance = record.GetInt(RunField.k_distanceCovered, 0);
        }
    }

    /// <summary>A duel as the service stores it, seen from the player's side. The list of duels and the race share the same object.</summary>
    public sealed class RaceInfo
    {
        private const string k_computer = " (CPU)";

        internal readonly RacePerformance m_opponentPerformance = new(), m_playerPerformance = new();

        internal string m_name = "", m_challengeId = "", m_opponentId = "", m_fbId = "", m_gpgsId = "";

        /// <summary>The name of the stage.</summary>
        internal string m_track = "";

        internal int m_wins, m_losses, m_round, m_avatar;

        /// <summary>Tries that are left in this round, and tries that have begun.</summary>
        internal int m_retries, m_attempts;

        internal ChallengeState m_state;
        internal bool m_isFriend;

        /// <summary>Somebody who knows the player's code has begun this duel, and the player hasn't driven in it yet.</summary>
        internal bool m_isInvitation;

        public bool IsNewChallenge => m_state == ChallengeState.NewChallenge;
        public bool IsCreatingChallenge => m_state == ChallengeState.Create;
        public bool IsReplaying => m_state == ChallengeState.Replay;
        public bool IsResponding => m_state == ChallengeState.Respond;
        public bool IsWaiting => m_state == ChallengeState.Waiting;
        public bool IsAwaitingOpponent => m_state == ChallengeState.AwaitingOpponent;

        [ForPhones] public int Attempts => m_attempts;
        public bool IsFriend => m_isFriend;
        public string FacebookID => m_fbId;
        public string GooglePlayServicesID => m_gpgsId;
        public int Avatar => m_avatar;
        public bool HasOpponent => m_name != "" || m_opponentId != "";

        /// <summary>
        /// Whether the player has won the round that is about to be watched. The opponent drove second, so an
        /// equal run wasn't enough to beat the player.
        /// </summary>
        public bool HasWonReplay => IsReplaying && !RacePerformance.Beats(
            (m_opponentPerformance.m_distance, m_opponentPerformance.m_time), (m_playerPerformance.m_distance, m_playerPerformance.m_time),
            Game.SetLibrary.FindStageByName(m_track).Data.Distance);

        /// <summary>The score without a round that the player hasn't watched yet, so that its result stays a surprise.</summary>
        public (int Wins, int Losses) KnownScore =>
            !IsReplaying ? (m_wins, m_losses)
            : HasWonReplay ? (Math.Max(m_wins - 1, 0), m_losses)
            : (m_wins, Math.Max(m_losses - 1, 0));

        public string RoundText => BraskCore.LocaliseFormat("ROUND_INDEX", m_round);

        /// <summary>One of the service's own drivers, as their names say. In the game, a picture says it.</summary>
        public bool IsComputer => m_name.EndsWith(k_computer, StringComparison.Ordinal);

        /// <summary>The player's own name for the opponent, if there is one.</summary>
        public string AliasName => IsComputer ? m_name[..^k_computer.Length] : HasOpponent ? Game.Player.GetFriendAlias(m_name) : m_name;

        /// <summary>A friend about whom the player has never been asked, and whose name says nothing.</summary>
        public bool NeedsAlias => IsFriend && MadeUpName.Is(m_name) && !Game.Player.HasFriendAlias(m_name);

        /// <summary>The player has no try left in this round, so it has to be closed before the duel can go on.</summary>
        public bool NeedsProgressing => !IsNewChallenge && !IsReplaying && !IsAwaitingOpponent && m_retries < 1;

        /// <summary>The duel has no opponent and can't be continued.</summary>
        public bool NeedsRemoving => !HasOpponent && (IsNewChallenge || IsCreatingChallenge);

        /// <summary>An unknown state counts as Waiting, where the player can do nothing.</summary>
        public void UpdateState(string state) => m_state =
            Enum.TryParse(state, out ChallengeState known) && known.ToString() == state ? known : ChallengeState.Waiting;

        /// <summary>Adopts a record of the service, which may leave out the opponent and the duel's id.</summary>
        internal void Take(ResponseHelper record)
        {
            m_challengeId = record.GetString(DuelField.k_challengeId, m_challengeId);
            m_opponentId = record.GetString(DuelField.k_opponentId, m_opponentId);
            m_name = record.GetString(DuelField.k_opponentName, m_name);
            m_isFriend = record.GetBool(DuelField.k_isFriend, m_isFriend);
            m_isInvitation = record.GetBool(DuelField.k_isInvitation, false);
            m_fbId = record.GetString(PlayerField.k_fbid, "");
            m_gpgsId = record.GetString(PlayerField.k_gpid, "");
            m_avatar = record.GetInt(PlayerField.k_avatarId, 0);
            m_track = record.GetString(RunField.k_track, "");
            m_round = record.GetInt(DuelField.k_round, 0);
            m_wins = record.GetInt(DuelField.k_wins, m_wins);
            m_losses = record.GetInt(DuelField.k_losses, m_losses);
            m_retries = record.GetInt(DuelField.k_retriesAvailable, 0);
            m_attempts = record.GetInt(DuelField.k_attempts, 0);
            UpdateState(record.GetString(DuelField.k_state, ""));
            if (record.GetPart(DuelField.k_opponentPerformance) is { } opponent) m_opponentPerformance.Take(opponent);
            if (record.GetPart(DuelField.k_yourPerformance) is { } own) m_playerPerformance.Take(own);
        }
    }
}
