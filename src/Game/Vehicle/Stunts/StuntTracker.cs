// Watches the player's vehicle for stunts and turns them into experience, which fills the stunt chest.
//   StuntTracker.Detection   long jumps, wheelies and flips
//   StuntTracker.Chest       the experience so far, and the time for which a claimed chest stays locked
//   StuntTracker.Prize       what is in a chest, and what the next one costs at once
//   StuntTracker.Debug       for developers
using Engine;

namespace BobbleRally;

public sealed partial class StuntTracker : Component
{
    private TruckController? m_truckController;

    /// <summary>None, or what the player is doing right now. Long jumps have events of their own and can go along with it.</summary>
    public enum StuntType { None, Flip, BackFlip, Wheelie, Endo, Air }

    /// <summary>The vehicle to watch.</summary>
    public void SetTruckController(TruckController? controller)
    {
        if (m_truckController != null) m_truckController.WasReset -= StartAfresh;
        m_truckController = controller;
        if (controller != null) controller.WasReset += StartAfresh;
        StartAfresh();
    }

    public void ApplyLatestABTestData()
    {
        BraskCore.Log("StuntTracker: applying latest AB test data");
        m_airtimeThreshold = BraskAnalytics.GetABTestAttributeFloat("StuntAirtimeThreshold", m_airtimeThreshold);
        m_airtimeXpMultiplier = BraskAnalytics.GetABTestAttributeFloat("StuntAirtimeXpMultiplier", m_airtimeXpMultiplier);
        m_wheelieEndoXpMultiplier = BraskAnalytics.GetABTestAttributeFloat("StuntWheelieEndoXpMultiplier", m_wheelieEndoXpMultiplier);
        m_flipXpMultiplier = BraskAnalytics.GetABTestAttributeFloat("StuntFlipXpMultiplier", m_flipXpMultiplier);
        ApplyChestAttributes();
        ApplyPrizeAttributes();
    }

    protected override void OnCreated()
    {
        ReadXp();
        BraskPlayerPrefs.Get.PrefsUpdatedEvent += ReadXp;
    }

    protected override void OnStarted()
    {
        DebugPanel.RegisterSection("Stunts", 90, RenderDebugPanel);
        m_unlockTime.KeepReadable();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableStuntButton, false);
    }

    protected override void OnFrame()
    {
        if (IsLocked) CheckLock();
        else if (UnlockTime == null) ResetUnlockTime();     // a new game, or another saved one
        if (Time.Delta > 0 && m_truckController is { IsDead: false, HasFinished: false, PlayerPosition: > 0 } truck && truck.IsAlive()) Watch(truck);
    }
}
