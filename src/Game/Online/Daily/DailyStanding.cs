using Engine;

namespace BobbleRally;

/// <summary>How the day stands for the player, as the service has last said it: which set of races, how many of them are won, and until when.</summary>
internal sealed class DailyStanding
{
    private bool m_available;
    private DateTimeOffset? m_expiryTimer;

    /// <summary>The service has said whether there are races today.</summary>
    public bool IsKnown { get; private set; }

    /// <summary>-1 until the service has named one.</summary>
    public int Set { get; private set; } = -1;

    /// <summary>Counts those of this set. It is also the place of the next race.</summary>
    public int RacesWon { get; private set; }

    /// <summary>The prizes of the last set have been collected.</summary>
    public bool IsCompleted { get; private set; }

    public bool IsSupercharged => Set == DailyChallengeManager.k_superChargedSetIndex;

    public bool IsAvailable => m_available && TimeRemaining > TimeSpan.Zero;

    /// <summary>Nothing, too, as long as the service hasn't said when the day ends.</summary>
    public TimeSpan TimeRemaining => m_expiryTimer is { } end && end > Now ? end - Now : TimeSpan.Zero;

    public bool IsOver => m_expiryTimer is { } end && end <= Now;

    private static DateTimeOffset Now => World.Current.Time.UtcNow;

    /// <summary>The day of another service is another one.</summary>
    public void Forget()
    {
        TakeDay(available: false, end: null, set: -1, completed: false);
        RacesWon = 0;
        IsKnown = false;
    }

    public void TakeDay(bool available, DateTimeOffset? end, int set, bool completed)
    {
        m_available = available;
        m_expiryTimer = end;
        IsKnown = true;
        Set = set;
        IsCompleted = completed;
    }

    public void TakeAvailable(ResponseHelper reply) => m_available = reply.GetBool(DailyField.k_available, false);

    public void TakeProgress(ResponseHelper reply)
    {
        Set = reply.GetInt(DailyField.k_challengeSet, 0);
        RacesWon = reply.GetInt(DailyField.k_challengeIndex, 0);
        IsCompleted = reply.GetBool(DailyField.k_complete, false);
    }
}
