namespace BobbleRally;

public sealed partial class ScreenManager
{
    /// <summary>
    /// Behind a popup's window, the screens below give way to the blurred world: the window would cut through their words and buttons. What stands at
    /// the top of the picture stays where there is room for it, such as the money that the popup may ask for.
    /// </summary>
    protected override void OnAfterFrame()
    {
        var (all, most) = (0f, 0f);
        foreach (var leaving in m_leaving.Keys) Cover(leaving, ref all, ref most);
        for (int i = m_screenStack.Count - 1; i >= 0; i--)
        {
            var screen = m_screenStack[i];
            if (screen.CanvasGroup is { } group) group.Retreat = screen.StaysBehindPopups ? all : most;
            Cover(screen, ref all, ref most);
        }
    }

    private static void Cover(ScreenBase screen, ref float all, ref float most)
    {
        if ((screen as PopupBase)?.Frame is not { IsRunning: true } frame) return;
        most = MathF.Max(most, frame.Dusk);
        if (frame.ReachesTop) all = MathF.Max(all, frame.Dusk);
    }
}
