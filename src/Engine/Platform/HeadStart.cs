namespace Engine;

/// <summary>
/// The system takes longer to open a window than the game to have something for it. So a game in a hurry begins on another thread, and paints
/// ahead what the first picture shows. The window's thread leaves the world alone until this is disposed.
/// </summary>
internal sealed class HeadStart : IDisposable
{
    private readonly World m_world;
    private readonly InterfaceRenderer m_interface;
    private readonly Task m_running;
    private volatile bool m_isOver;

    public HeadStart(World world, InterfaceRenderer painter)
    {
        (m_world, m_interface) = (world, painter);
        world.Screen.Card = new TaskCompletionSource<string>();
        m_running = Task.Factory.StartNew(Run, default, TaskCreationOptions.LongRunning, TaskScheduler.Default);       // the pool's threads read files
    }

    public void Dispose()
    {
        m_isOver = true;
        m_world.Screen.Card!.TrySetResult("");      // the window may have failed to open
        m_running.GetAwaiter().GetResult();
    }

    private void Run()
    {
        var pace = m_world.Own<Pace>();
        while (!m_isOver && pace.MayHurry && !m_world.WantsToQuit)
        {
            m_world.Frame();
            m_interface.PaintAhead(m_world);
        }
    }
}
