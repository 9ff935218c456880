using Engine;

namespace BobbleRally;

public sealed partial class UIHudScreen
{
    internal const string k_pauseScreenName = "PauseScreen";

    private bool m_hadFocus = true;

    public bool IsPaused => Time.Scale <= 0;

    private bool IsRacing => Level is { HasRaceStarted: true } && Game.ScreenManager.TopScreen == this;

    public void OnPausedClicked()
    {
        Pause();
        Game.ScreenManager.OpenPopup(k_pauseScreenName, (Action)OnUnPauseClicked);
    }

    public void OnUnPauseClicked()
    {
        UnPause();
        UpdateRecordingState(Level is { IsInRace: true, HasRaceStarted: true });
    }

    public void Pause()
    {
        Game.Pause();
        Prefs.m_blockAutoSave = false;
        EnablePauseButton(false);
    }

    public void UnPause()
    {
        Game.Unpause();
        Prefs.m_blockAutoSave = false;
        EnablePauseButton(true);
    }

    public void EnablePauseButton(bool isEnabled) => m_pauseButton.IsInteractable = isEnabled;

    /// <summary>Pauses a race that runs, and goes back to where it was chosen before it does.</summary>
    public override bool OnBackButton()
    {
        if (!m_canvas.IsRunning) return true;
        if (Level is { HasRaceStarted: true })
        {
            if (!IsOutOfFuel) OnPausedClicked();
        }
        else if (Game.RaceMode.MayLeaveStart) Game.ScreenManager.SwitchBackTo(Game.ScreenBeforeRace);
        return true;
    }

    /// <summary>The window is minimised: the game saves, and the race waits.</summary>
    protected override void OnBackground()
    {
        if (World.IsInBackground) PauseUnwatched();
    }

    // The player has gone to another window. One that never had the focus doesn't lose it.
    private void PauseWithoutFocus()
    {
        bool hasFocus = World.Screen.HasFocus;
        if (m_hadFocus && !hasFocus) PauseUnwatched();
        m_hadFocus = hasFocus;
    }

    private void PauseUnwatched()
    {
        if (IsRacing && !IsPaused) OnPausedClicked();
    }
}
