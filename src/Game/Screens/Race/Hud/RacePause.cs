using Engine;

namespace BobbleRally;

/// <summary>Holds the game, which may save then, and notices when the player looks elsewhere.</summary>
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

    /// <summary>The player has gone to another window since the last question. One that never had the focus doesn't lose it.</summary>
    public bool HasLostFocus(bool hasFocus)
    {
        bool isLost = m_hadFocus && !hasFocus;
        m_hadFocus = hasFocus;
        return isLost;
    }
}
