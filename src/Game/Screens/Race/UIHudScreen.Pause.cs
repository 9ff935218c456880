using Engine;

namespace BobbleRally;

public sealed partial class UIHudScreen
{
    internal const string k_pauseScreenName = "PauseScreen";

    [ForPhones] public bool IsPaused => Time.Scale <= 0;

    private bool IsRacing => Level is { HasRaceStarted: true } && Game.ScreenManager.TopScreen == this;

    /// <summary>Does nothing while the player sees how the race has ended.</summary>
    public void OnPausedClicked()
    {
        if (Vehicle is { HasFinished: true }) return;
        if (Time.Scale < 1) EndLessons();       // after the pause, they begin anew if the vehicle still needs them
        Pause();
        Game.ScreenManager.OpenPopup(k_pauseScreenName, (Action)OnUnPauseClicked);
    }

    public void OnUnPauseClicked()
    {
        UnPause();
        UpdateRecordingState(Level is { IsInRace: true, HasRaceStarted: true });
    }

    public void Pause() => m_pause.Hold(true);

    public void UnPause() => m_pause.Hold(false);

    public void EnablePauseButton(bool isEnabled) => m_pause.Allow(isEnabled);

    /// <summary>Pauses a running race. If the race hasn't started yet, it goes back to the previous screen.</summary>
    public override bool OnBackButton()
    {
        if (!m_canvas.IsRunning) return true;
        if (Level is not { HasRaceStarted: true } && Game.RaceMode.MayLeaveStart) Game.ScreenManager.SwitchBackTo(Game.ScreenBeforeRace);
        else if (!m_emptyTank.IsShown) OnPausedClicked();
        return true;
    }

    /// <summary>When the window is minimised, the game saves and the race is paused.</summary>
    protected override void OnBackground()
    {
        if (World.IsInBackground) PauseUnwatched();
    }

    private void PauseUnwatched()
    {
        if (IsRacing && !Game.ScreenManager.IsPopupShowing) OnPausedClicked();
    }
}
