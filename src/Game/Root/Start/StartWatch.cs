using Engine;

namespace BobbleRally;

/// <summary>
/// Watches a start until the first screen. Later, the game goes on without what has failed. Before that, the rest may be half wired, so the game starts
/// again, and <see cref="SavedGameChoice"/> says with which saved game. If that doesn't help, it goes on here, too, unless the first screen will never come.
/// </summary>
public sealed class StartWatch
{
    // A folder that is being copied or updated, or that another program searches, is whole again soon.
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(15);

    private readonly World m_world;
    private readonly SavedGameChoice m_choice;
    private string? m_firstFailure;
    private DateTimeOffset? m_end;

    /// <param name="before">The start that this one repeats.</param>
    public StartWatch(World world, StartWatch? before)
    {
        m_world = world;
        m_choice = world.Own<SavedGameChoice>();
        if (before != null) m_choice.Follow(before.m_choice);
        world.Failed += OnFailed;
    }

    /// <summary>Why the player wasn't let in; none when nothing went wrong.</summary>
    public string? Failure { get; private set; }

    /// <summary>A file of the game without which it can't start: it is missing, or can't be read.</summary>
    public string? MissingFile { get; private set; }

    /// <summary>The game has to start once more.</summary>
    public bool IsToBeRepeated => m_choice.HasWorked || (Failure != null && MissingFile == null && !m_choice.IsHopeless);

    // From any thread. What comes after the first failure may only be its consequence.
    private void OnFailed(string failure)
    {
        if (Interlocked.CompareExchange(ref m_firstFailure, failure, null) == null) m_world.Post(Look);
    }

    private void Look()
    {
        if (m_world.WantsToQuit || GameRoot.HasLetPlayerIn(m_world)) return;
        if (m_choice.IsForgiving && (!GameRoot.HasFailed(m_world) || IsWaitingForContent()))
        {
            m_world.Post(Look);
            return;
        }
        m_choice.IsSuspect = m_choice.IsForgiving && m_world.Resources.IsWhole;
        Failure = m_firstFailure;
        m_world.GiveUp(m_firstFailure!);
    }

    // Only the splash goes on meanwhile: what has been built is of no use.
    private bool IsWaitingForContent()
    {
        MissingFile = m_world.Resources.FindUnreadable();
        if (MissingFile == null) return false;
        m_world.Interlude = m_world.Find<UISplashScreen>()?.Owner;
        return m_world.Time.PatientNow < (m_end ??= m_world.Time.PatientNow + s_patience);
    }
}
