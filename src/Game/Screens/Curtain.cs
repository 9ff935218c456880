using Engine;

namespace BobbleRally;

/// <summary>For a popup that has the picture to itself: hides the screen below and the top bar, and brings them back.</summary>
internal sealed class Curtain
{
    private const float k_fade = 0.2f;

    private ScreenBase? m_screenBelow;
    private bool m_hidTopBar;

    public void HideAllElse()
    {
        m_screenBelow = Game.ScreenManager.TopScreen;
        m_screenBelow?.FadeTo(0, k_fade);
        m_hidTopBar = UITopBar.Instance is { IsRunning: true };
        if (m_hidTopBar) EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
    }

    /// <summary>Unless another screen is on its way: that one says itself what it wants to be seen.</summary>
    public void ShowAllElse()
    {
        if (m_screenBelow.IsAlive() && m_screenBelow == Game.ScreenManager.TopScreen)
        {
            m_screenBelow.FadeTo(1, k_fade);
            if (m_hidTopBar) EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, true);
        }
        m_screenBelow = null;
        m_hidTopBar = false;
    }
}
