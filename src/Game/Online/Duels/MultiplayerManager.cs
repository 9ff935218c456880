// Duels between two players who needn't be online together. One drives, the other answers against the recording, and so on in each round.
//   MultiplayerManager.Records   a duel, and a run in it
//   MultiplayerManager.Requests  begins a duel, closes a round, deletes a duel
//   MultiplayerManager.Races     starts the race of a duel, and judges who has won
//   MultiplayerManager.Results   keeps each run until the service has it
//   MultiplayerManager.Retries   further tries, and what they cost
//   MultiplayerManager.Refusals  tells the player what hasn't worked
//   Duel                         the rules of the race
using System.Globalization;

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

    /// <summary>The duel that is being driven. Null during any other race.</summary>
    internal static RaceInfo? Current => (Game.RaceMode as Duel)?.Info;

    protected override string ScreenName => Game.k_multiplayerScreenName;

    public bool IsInChallenge => Current != null;
    public ChallengeState State => Current?.m_state ?? ChallengeState.None;
    [ForPhones] public bool IsNewChallenge => State == ChallengeState.NewChallenge;
    [ForPhones] public bool IsCreating => State == ChallengeState.Create;
    public bool IsReplaying => State == ChallengeState.Replay;
    public bool IsResponding => State == ChallengeState.Respond;
    public bool IsWaiting => State == ChallengeState.Waiting;
    public bool IsAwaitingOpponent => State == ChallengeState.AwaitingOpponent;

    public string ChallengeID => Current?.m_challengeId ?? "";
    public string Track => Current?.m_track ?? "";
    [ForPhones] public string Username => Current?.m_name ?? "";
    [ForPhones] public bool HasOpponent => Current is { HasOpponent: true };
    public bool IsOpponentAFriend => Current is { IsFriend: true };

    /// <summary>The player's own name for the opponent, if there is one.</summary>
    [ForPhones] public string AliasName => Current?.AliasName ?? "";

    /// <summary>The number of the opponent's picture; -1 if there is none.</summary>
    public int OpponentAvatar => Current?.Avatar ?? -1;
    [ForPhones] public string FacebookID => Current?.FacebookID ?? "";
    [ForPhones] public string GooglePlayServicesID => Current?.GooglePlayServicesID ?? "";

    public int Round => Current?.m_round ?? 0;
    public int NumWins => Current?.m_wins ?? 0;
    public int NumLosses => Current?.m_losses ?? 0;

    [ForPhones] public int OpponentVehicle => Current?.m_opponentPerformance.m_vehicle ?? -1;
    public int OpponentDistance => Current?.m_opponentPerformance.m_distance ?? 0;
    public float OpponentTime => Current?.m_opponentPerformance.m_time ?? 0;
    [ForPhones] public int PlayerVehicle => Current?.m_playerPerformance.m_vehicle ?? -1;
    public int PlayerDistance => Current?.m_playerPerformance.m_distance ?? 0;
    public float PlayerTime => Current?.m_playerPerformance.m_time ?? 0;

    /// <summary>Paid in coins of the vehicle that has won the round.</summary>
    public int PrizeQuantity => m_prizeQuantity;

    /// <summary>From the last list of duels: all of them, and those in which it is the player's turn.</summary>
    public int TotalChallenges { get; set; }
    public int PendingChallenges { get; set; }

    /// <summary>True once the player has driven a duel to its results.</summary>
    public bool HasRaced => BraskPlayerPrefs.GetInt(k_doneRaceKey, -1) != -1;

    /// <summary>The service proposes a first duel to a new player. Reset when the list of duels has been requested.</summary>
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

    /// <summary>All races from now on belong to this duel.</summary>
    public void SetMultiplayerInfo(RaceInfo raceInfo) => Game.RaceMode = new Duel(raceInfo);

    public void ClearMultiplayerInfo()
    {
        if (IsInChallenge) Game.RaceMode = new StageRace();
    }

    /// <summary>Remembers that the player has seen the results of a duel. The list of duels changes the value from 0 to 1.</summary>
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

    protected override void OnCreated() => EventRouter.Global.Subscribe(() => TotalChallenges = PendingChallenges = 0, GameEventCode.Service_Changed);
}
