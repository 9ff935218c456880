using System.Collections;

namespace Engine;

/// <summary>
/// A coroutine: steps that take several frames, written as an iterator. Never "await": what follows it may run on another
/// thread, where there is no world. Another routine can wait for this one.
/// </summary>
public sealed class Routine : Wait
{
    private readonly Component m_host;
    private readonly Stack<IEnumerator> m_steps = new();
    private Wait? m_wait;
    private long m_lastFrame = -1;      // in which it yielded null

    internal Routine(Component host, IEnumerator steps)
    {
        m_host = host;
        m_steps.Push(steps);
    }

    public override bool IsOver => m_steps.Count == 0;

    internal bool WaitsForFrameEnd => m_wait == FrameEnd;

    internal bool StandsStill => m_host.World.StandsStill(m_host);

    public void Stop() => m_steps.Clear();

    /// <summary>Runs up to the next wait.</summary>
    internal void Resume()
    {
        if (m_wait is { IsOver: false } || m_lastFrame == m_host.World.Time.Frame) return;
        m_wait = null;
        try { Advance(); }
        catch (Exception error)
        {
            Stop();
            m_host.Report(error);
        }
        if (IsOver) m_host.Forget(this);
    }

    private void Advance()
    {
        while (m_steps.TryPeek(out var steps))
        {
            if (!steps.MoveNext())
            {
                // A step may have stopped the routine that it belongs to.
                if (m_steps.Count > 0 && m_steps.Peek() == steps) m_steps.Pop();
                continue;
            }
            if (IsOver) return;
            if (steps.Current is IEnumerator inner)
            {
                m_steps.Push(inner);
                continue;
            }
            m_wait = steps.Current as Wait;
            if (m_wait == null) m_lastFrame = m_host.World.Time.Frame;
            return;
        }
    }
}

internal sealed class RoutineList
{
    private readonly List<Routine> m_routines = [];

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
