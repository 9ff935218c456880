// Duels: one against one, whenever the other has time. One drives, the other answers against the recording, and so on, round after round.
//   MultiplayerManager.Records   a duel, and a run in it
//   MultiplayerManager.Requests  beginning one, ending one, and on to its next step
//   MultiplayerManager.Races     from the choice of a duel to its race, and who has won
//   MultiplayerManager.Results   no run is lost, whatever happens to the line or to the game
//   MultiplayerManager.Retries   another try, and what it costs
//   Duel                         the rules of such a race
using System.Globalization;
using Engine;

namespace BobbleRally;

public sealed partial class MultiplayerManager : OnlineRaces
{
    private const int k_defaultPrizeQuantity = 300;

    private const string
        k_doneRaceKey = "DoneMPRace",
        k_prizeQuantityKey = "MPPrizeQuantity",
        k_retryCostFuseKey = "PVPRetryCost",
        k_proposalChallengeReceivedKey = "MPProposalChallengeReceived",
        k_proposalChallengeAcceptedKey = "MPProposalChallengeAccepted",
        k_proposalChallengeSelectedKey = "MPProposalChallengeSelected",
        k_proposalChallengeIDKey = "MPProposalChallengeID";

    private readonly int[] m_pvpRetryCosts = [1000, 2000, 3000];
    private int m_prizeQuantity = k_defaultPrizeQuantity;

    /// <summary>In a race of one's own there is none, so nobody has to forget it.</summary>
    internal static RaceInfo? Current => (Game.RaceMode as Duel)?.Info;

    protected override string ScreenName => Game.k_multiplayerScreenName;

    public bool IsInChallenge => Current != null;
    public ChallengeState State => Current?.m_state ?? ChallengeState.None;
    public bool IsNewChallenge => State == ChallengeState.NewChallenge;
    public bool IsCreating => State == ChallengeState.Create;
    public bool IsReplaying => State == ChallengeState.Replay;
    public bool IsResponding => State == ChallengeState.Respond;
    public bool IsWaiting => State == ChallengeState.Waiting;
    public bool IsAwaitingOpponent => State == ChallengeState.AwaitingOpponent;

    public string ChallengeID => Current?.m_challengeId ?? "";
    public string Track => Current?.m_track ?? "";
    public string Username => Current?.m_name ?? "";
    public bool HasOpponent => Current is { HasOpponent: true };
    public bool IsOpponentAFriend => Current is { IsFriend: true };

    /// <summary>The opponent's, as the player calls them.</summary>
    public string AliasName => Current?.AliasName ?? "";

    /// <summary>The number of the opponent's picture; -1 without one.</summary>
    public int OpponentAvatar => Current?.Avatar ?? -1;
    public string FacebookID => Current?.FacebookID ?? "";
    public string GooglePlayServicesID => Current?.GooglePlayServicesID ?? "";

    public int Round => Current?.m_round ?? 0;
    public int NumWins => Current?.m_wins ?? 0;
    public int NumLosses => Current?.m_losses ?? 0;

    public int OpponentVehicle => Current?.m_opponentPerformance.m_vehicle ?? -1;
    public int OpponentDistance => Current?.m_opponentPerformance.m_distance ?? 0;
    public float OpponentTime => Current?.m_opponentPerformance.m_time ?? 0;
    public int PlayerVehicle => Current?.m_playerPerformance.m_vehicle ?? -1;
    public int PlayerDistance => Current?.m_playerPerformance.m_distance ?? 0;
    public float PlayerTime => Current?.m_playerPerformance.m_time ?? 0;

    /// <summary>In coins of the vehicle that has won the round.</summary>
    public int PrizeQuantity => m_prizeQuantity;

    /// <summary>As the list was last seen: all duels, and those in which it is the player's turn.</summary>
    public int TotalChallenges { get; set; }
    public int PendingChallenges { get; set; }

    /// <summary>False until the player has driven a duel to its results.</summary>
    public bool HasRaced => BraskPlayerPrefs.GetInt(k_doneRaceKey, -1) != -1;

    /// <summary>Somebody new has been challenged, so that there is a first duel. Until the list has been asked for.</summary>
    public bool ProposalChallengeRecieved { get; set; }

    public bool ProposalChallengeRecievedAnalyticsSent
    {
        get => BraskPlayerPrefs.GetInt(k_proposalChallengeReceivedKey, 0) == 1;
        set => BraskPlayerPrefs.SetInt(k_proposalChallengeReceivedKey, value ? 1 : 0);
    }

    public bool ProposalChallengeAccepted
    {
        get => BraskPlayerPrefs.GetInt(k_proposalChallengeAcceptedKey, 0) == 1;
        set => BraskPlayerPrefs.SetInt(k_proposalChallengeAcceptedKey, value ? 1 : 0);
    }

    public bool ProposalChallengeSelected
    {
        get => BraskPlayerPrefs.GetInt(k_proposalChallengeSelectedKey, 0) == 1;
        set => BraskPlayerPrefs.SetInt(k_proposalChallengeSelectedKey, value ? 1 : 0);
    }

    public string ProposalChallengeID
    {
        get => BraskPlayerPrefs.GetString(k_proposalChallengeIDKey, "");
        set => BraskPlayerPrefs.SetString(k_proposalChallengeIDKey, value);
    }

    /// <summary>From now on, races are those of this duel.</summary>
    public void SetMultiplayerInfo(RaceInfo raceInfo) => Game.RaceMode = new Duel(raceInfo);

    public void ClearMultiplayerInfo()
    {
        if (IsInChallenge) Game.RaceMode = new StageRace();
    }

    /// <summary>The player has seen how a duel ends: 0 under its key. The list makes it 1.</summary>
    public void RememberFirstRace()
    {
        if (!HasRaced) BraskPlayerPrefs.SetInt(k_doneRaceKey, 0);
    }

    public void RememberReturn()
    {
        if (BraskPlayerPrefs.GetInt(k_doneRaceKey, -1) == 0) BraskPlayerPrefs.SetInt(k_doneRaceKey, 1);
    }

    public void ApplyLatestABTestData()
    {
        m_prizeQuantity = BraskAnalytics.GetABTestAttributeInt(k_prizeQuantityKey, k_defaultPrizeQuantity);
        for (int step = 0; step < m_pvpRetryCosts.Length; step++)
            m_pvpRetryCosts[step] =
                BraskAnalytics.GetABTestAttributeInt(string.Create(CultureInfo.InvariantCulture, $"{k_retryCostFuseKey}{step + 1}"), m_pvpRetryCosts[step]);
    }
}
