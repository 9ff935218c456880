using Engine;

namespace BobbleRally;

/// <summary>The daily race. There is none yet, but what the online service says about it is kept.</summary>
public sealed partial class DailyChallengeManager : Component, IRestarter
{
    public const int k_stagesToUnlock = 3;

    private bool m_available, m_completed;
    private DateTimeOffset? m_expiryTimer;

    /// <summary>With whether there is another try.</summary>
    public event Action<bool>? OnRestartComplete;

    public bool IsInChallenge => Game.RaceMode is DailyRace;

    /// <summary>For another try today.</summary>
    public bool HasLives => false;

    /// <summary>It is held at all.</summary>
    public bool IsHeld => Game.ScreenManager.HasScreen(Game.k_dailyChallengeScreenName);

    /// <summary>The player has driven enough to take part.</summary>
    public bool IsUnlocked =>
        !Game.Player.IsFirstTimeUser && Game.Player.HasSeenTutorial(0) && Game.Player.HasSeenTutorial(1) && Game.SetLibrary.TotalCompletedStages >= k_stagesToUnlock;

    /// <summary>There is one today.</summary>
    public bool IsAvailable => m_available && TimeRemaining > TimeSpan.Zero;

    /// <summary>The player has finished today's.</summary>
    public bool IsOnCooldown => m_completed;

    /// <summary>Of today's; until the next one for who has finished it.</summary>
    public TimeSpan TimeRemaining => m_expiryTimer is { } end && end > Time.UtcNow ? end - Time.UtcNow : TimeSpan.Zero;

    public void SetHandshakeInfo(bool available, DateTimeOffset? expiryTimer, bool completed) =>
        (m_available, m_expiryTimer, m_completed) = (available, expiryTimer, completed);

    /// <summary>The level that the race gives a part, whatever the player has.</summary>
    public int GetUpgradeLevel(string vehicle, UpgradeLibrary.UpgradePart part) => 1;

    /// <summary>The rewards on offer depend on what the player owns.</summary>
    public void ClearCachedRewards() { }

    public void RestartLevel() => OnRestartComplete?.Invoke(false);

    public void ApplyLatestABTestData() { }

    protected override void OnCreated()
    {
        EventRouter.Global.Subscribe(ClearCachedRewards, GameEventCode.Vehicle_Supercharged);
        EventRouter.Global.Subscribe(() => AwardSuperchargedPrize(null), GameEventCode.Gift_TokenWon);
    }
}
