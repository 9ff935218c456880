using Engine;

namespace BobbleRally;

/// <summary>Head-to-head races. There are none yet.</summary>
public sealed class MultiplayerManager : Component, IRestarter
{
    public enum ChallengeState { None, NewChallenge, Create, Replay, Respond, Waiting, AwaitingOpponent }

    /// <summary>With whether there is another try.</summary>
    public event Action<bool>? OnRestartComplete;

    public bool IsInChallenge => Game.RaceMode is Duel;

    public string Track => "";

    /// <summary>Free ones that are left in this round.</summary>
    public int NumRetries => 0;

    /// <summary>Both runs are watched, side by side.</summary>
    public bool IsReplaying => false;

    public ChallengeState State => ChallengeState.None;

    public bool HasOpponent => false;

    /// <summary>The opponent's, as the player calls them.</summary>
    public string AliasName => "";

    /// <summary>The number of the opponent's picture; -1 without one.</summary>
    public int OpponentAvatar => -1;

    public bool HasPlayerWonLevel(bool endResult) => false;

    public void RestartLevel() => OnRestartComplete?.Invoke(false);

    public void ApplyLatestABTestData() { }
}
