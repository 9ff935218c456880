namespace Engine;

/// <summary>The layouts that have something to arrange. Inner ones go first: their size decides over the outer ones.</summary>
internal sealed class LayoutQueue
{
    // Each round settles one more level of boxes that change each other. Real screens need two.
    private const int k_mostRounds = 8;

    private readonly List<(int Depth, Layout Layout)> m_waiting = [], m_round = [];
    private readonly List<ILayoutHandler> m_handlers = [];

    public void Add(Layout layout) => m_waiting.Add((DepthOf(layout), layout));

    public void Run()
    {
        for (int round = 0; m_waiting.Count > 0 && round < k_mostRounds; round++)
        {
            m_round.AddRange(m_waiting);
            m_waiting.Clear();
            m_round.Sort(static (a, b) => b.Depth - a.Depth);
            foreach (var (_, layout) in m_round) Arrange(layout);
            m_round.Clear();
        }
        foreach (var handler in m_handlers) handler.OnLayoutFinished();
        m_handlers.Clear();
    }

    private void Arrange(Layout layout)
    {
        try { layout.ArrangeNow(); }
        catch (Exception error) { layout.Report(error); }
        if (layout.Owner.FindAbove<ILayoutHandler>() is { } handler && !m_handlers.Contains(handler)) m_handlers.Add(handler);
    }

    private static int DepthOf(Layout layout)
    {
        int depth = 0;
        for (var above = layout.Owner.Parent; above != null; above = above.Parent) depth++;
        return depth;
    }
}
