using Engine;

namespace BobbleRally;

/// <summary>Pauses the game, which may save at that moment, and notices when the player is gone.</summary>
internal sealed class RacePause(Button button)
{
    private bool m_hadFocus = true, m_hadGamepad;

    public void Hold(bool isHeld)
    {
        if (isHeld) Game.Pause();
        else Game.Unpause();
        Prefs.m_blockAutoSave = false;
        Allow(!isHeld);
    }

    public void Allow(bool isAllowed) => button.IsInteractable = isAllowed;

    /// <summary>True if since the last call another window has taken the focus, or the gamepad in the player's hands has run out of power.</summary>
    public bool HasLostPlayer(World world)
    {
        bool hasFocus = world.Screen.HasFocus, hasGamepad = world.Input.Gamepads.Count > 0;
        bool isLost = m_hadFocus && !hasFocus || m_hadGamepad && !hasGamepad && Game.GameController is { Device: DeviceInUse.Gamepad };
        (m_hadFocus, m_hadGamepad) = (hasFocus, hasGamepad);
        return isLost;
    }
}
