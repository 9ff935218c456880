using Engine;

namespace BobbleRally;

/// <summary>Pauses the game, which may save at that moment, and notices when the player changes to another window.</summary>
internal sealed class RacePause(Button button)
{
    private bool m_hadFocus = true;

    public void Hold(bool isHeld)
    {
        if (isHeld) Game.Pause();
        else Game.Unpause();
        Prefs.m_blockAutoSave = false;
        Allow(!isHeld);
    }

    public void Allow(bool isAllowed) => button.IsInteractable = isAllowed;

    /// <summary>True if the window has lost the focus since the last call.</summary>
    public bool HasLostFocus(bool hasFocus)
    {
        bool isLost = m_hadFocus && !hasFocus;
        m_hadFocus = hasFocus;
        return isLost;
    }
}
