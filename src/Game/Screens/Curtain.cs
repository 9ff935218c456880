using Engine;

namespace BobbleRally;

/// <summary>
/// For popups that need the whole screen: hides the screen below and the top bar, and shows them again afterwards. If one such popup follows another,
/// all else stays hidden until the last of them has left.
/// </summary>
internal sealed class Curtain
{
    private const float k_fade = 0.2f;

    private ScreenBase? m_screenBelow;
    private bool m_hidTopBar;

    private static List<Curtain> Drawn => World.Current.Own<List<Curtain>>();

    public void HideAllElse()
    {
        m_screenBelow = Game.ScreenManager.TopScreen;
        m_screenBelow?.FadeTo(0, k_fade);
        m_hidTopBar = UITopBar.Instance is { IsRunning: true };
        if (m_hidTopBar) EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
        Game.GameCamera?.DisableCamera();
        Drawn.Add(this);
    }

    /// <summary>Does nothing if another screen is about to open, as that decides by itself what is visible.</summary>
    public void ShowAllElse()
    {
        if (!Drawn.Remove(this)) return;
        if (Drawn.Find(other => other.m_screenBelow == m_screenBelow) is { } next) next.m_hidTopBar |= m_hidTopBar;
        else
        {
            Game.GameCamera?.EnableCamera();        // before the stage disappears, or there would be a dark picture in between
            ShowBelow();
        }
        m_screenBelow = null;
        m_hidTopBar = false;
    }

    private void ShowBelow()
    {
        if (m_screenBelow.IsAlive() && m_screenBelow == Game.ScreenManager.TopScreen)
        {
            m_screenBelow.FadeTo(1, k_fade);
            if (m_hidTopBar) EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, true);
        }
    }
}
