/*
 * Takes the player's choice, switches input off, loads the stage and changes to the wanted screen.
 * Start leads through LoadSelectedAndSwitchTo to OnStageLoaded, which either switches or, without
 * a level, gives input back and apologises.
 */
using Engine;

namespace BobbleRally;

/// <summary>From the garage into the race. Nothing answers until the stage is there, or has turned out not to come.</summary>
internal sealed class RaceStart(UIVehicleScreen screen)
{
    private string m_pendingScreen = "";
    private EventSystem? m_eventSystem;

    public bool IsStarting { get; private set; }

    public void Start()
    {
        if (IsStarting || !ScreenCollection.CanPressButton()) return;
        screen.Choice.Take();
        // True ends this attempt: the button stays off until the failed callback turns it on.
        if (Game.RaceMode.GetReady(failed: () => screen.EnableSelectButton(true)))
        {
            screen.EnableSelectButton(false);
            return;
        }
        AllowInput(false);
        LoadSelectedAndSwitchTo(Game.k_hudScreenName);
    }

    public void LoadSelectedAndSwitchTo(string screenName)
    {
        m_pendingScreen = screenName;
        // Subscribed before loading, so that the answer can't be missed; the handler unsubscribes
        // itself, so each request is answered once.
        Game.OnLevelLoaded += OnStageLoaded;
        if (Game.SelectedStage == null) OnStageLoaded(levelChanged: false);
        else Game.LoadSelectedStage(saveAsLastLoadedStage: true);
    }

    public void OnStageLoaded(bool levelChanged)
    {
        Game.OnLevelLoaded -= OnStageLoaded;
        string pending = m_pendingScreen;
        m_pendingScreen = "";
        if (Game.Level == null) ApologiseForStage();
        else if (pending != "") Game.ScreenManager.SwitchTo(pending);
    }

    public void AllowInput(bool isAllowed)
    {
        IsStarting = !isAllowed;
        m_eventSystem ??= EventSystem.Current;
        if (m_eventSystem.IsAlive()) m_eventSystem.IsEnabled = isAllowed;
        // Even with input back, a locked vehicle can't be selected.
        screen.EnableSelectButton(isAllowed && screen.Choice.Truck.IsUnlocked);
    }

    private void ApologiseForStage()
    {
        AllowInput(true);
        Game.ShowNews("POPUP_SORRY", "GARAGE_NO_STAGE", topic: "route");
    }
}
