using System.Collections;

namespace Engine;

/// <summary>
/// A coroutine: steps that take several frames, written as an iterator. Never "await": what follows it may run on another
/// thread, where there is no world. Another routine can wait for this one.
/// </summary>
public sealed class Routine : Wait
{
    private readonly Stack<IEnumerator> m_steps = new();
    private bool m_isRunning, m_isStopped;
    private Wait? m_wait;
    private long m_lastFrame = -1;      // in which it yielded null

    internal Routine(Component host, IEnumerator steps)
    {
        Host = host;
        m_steps.Push(steps);
    }

    /// <summary>The one whose steps are running now; null outside of all routines.</summary>
    public static Routine? Running => World.Current.Routines.Running;

    public override bool IsOver => m_isStopped || m_steps.Count == 0;

    internal Component Host { get; }

    internal bool WaitsForFrameEnd => m_wait == FrameEnd;

    internal bool WaitsForAnother => m_wait is Routine;

    internal bool StandsStill => Host.World.StandsStill(Host);

    /// <summary>Its steps let go of what they hold with "using", the innermost first.</summary>
    public void Stop()
    {
        m_isStopped = true;
        if (m_isRunning) return;        // by a step of its own, which comes to its end first
        while (m_steps.TryPop(out var steps)) LetGo(steps);
    }

    /// <summary>Runs up to the next wait, if the last one is over.</summary>
    internal void Resume()
    {
        var list = Host.World.Routines;
        var outer = list.Running;
        list.Running = this;
        m_isRunning = true;
        try { Advance(); }
        catch (Exception error) { BreakOff(error); }
        m_isRunning = false;
        list.Running = outer;
        if (!IsOver) return;
        Stop();
        Host.Forget(this);
    }

    /// <summary>Only this one. Whoever waits for it goes on.</summary>
    internal void BreakOff(Exception error)
    {
        Stop();
        Host.Report(error);
    }

    private void Advance()
    {
        if (m_wait is { IsOver: false } || m_lastFrame == Host.World.Time.Frame) return;
        m_wait = null;
        while (!IsOver)
        {
            var steps = m_steps.Peek();
            if (!steps.MoveNext())
            {
                m_steps.Pop();
                continue;
            }
            if (steps.Current is IEnumerator inner)
            {
                m_steps.Push(inner);
                continue;
            }
            m_wait = steps.Current as Wait;
            if (m_wait == null) m_lastFrame = Host.World.Time.Frame;
            return;
        }
    }

    private void LetGo(IEnumerator steps)
    {
        try { (steps as IDisposable)?.Dispose(); }
        catch (Exception error) { Host.Report(error); }
    }
}

internal sealed class RoutineList
{
    private readonly List<Routine> m_routines = [];

    public IReadOnlyList<Routine> Waiting => m_routines;

    public Routine? Running { get; set; }

    public void Start(Routine routine)
    {
        routine.Resume();
        if (!routine.IsOver) m_routines.Add(routine);
    }

    // By index: a routine may start others, which have already run up to their first wait.
    public void Run(bool atFrameEnd)
    {
        for (int i = 0, count = m_routines.Count; i < count; i++)
            if (m_routines[i].WaitsForFrameEnd == atFrameEnd && !m_routines[i].StandsStill) m_routines[i].Resume();
        m_routines.RemoveAll(static routine => routine.IsOver);
    }
}
