namespace Engine;

/// <summary>
/// The system takes longer to open a window than the game to have something for it. So a game that starts begins on another thread, and paints
/// ahead what the first pictures show. The window's thread leaves the world alone until this is disposed.
/// </summary>
internal sealed class HeadStart : IDisposable
{
    private const string k_card = "Graphics card";

    private readonly World m_world;
    private readonly InterfaceRenderer m_interface;
    private readonly Task m_running;
    private volatile bool m_isOver;

    public HeadStart(World world, InterfaceRenderer painter)
    {
        m_world = world;
        m_interface = painter;
        world.Screen.Card = new TaskCompletionSource<string>();
        world.Screen.LastCard = world.Preferences.GetString(k_card);
        m_running = Task.Factory.StartNew(Run, default, TaskCreationOptions.LongRunning, TaskScheduler.Default);       // the pool's threads read files
    }

    /// <summary>The window is there. From now on the graphics card is known, and no longer taken for that of last time.</summary>
    public void Tell(string card)
    {
        m_world.Screen.Card!.SetResult(card);
        m_world.Post(() => m_world.Preferences.SetString(k_card, card));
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
        while (!m_isOver && m_world.IsStarting && pace.FollowsClock && !m_world.WantsToQuit)
        {
            m_world.Frame();
            m_interface.PaintAhead(m_world);
        }
        ReadModels();
    }

    // Else the first picture of the world would wait for them.
    private void ReadModels()
    {
        using var visit = m_world.Enter();
        var views = m_world.FindAll<ModelView>();
        var fields = m_world.FindAll<PropField>();
        for (int i = 0; i < views.Count && !m_isOver; i++)
            if (views[i].IsRunning) ((ModelView)views[i]).FindMesh();
        for (int i = 0; i < fields.Count && !m_isOver; i++)
            if (fields[i].IsRunning) ((PropField)fields[i]).FindMesh();
    }
}
