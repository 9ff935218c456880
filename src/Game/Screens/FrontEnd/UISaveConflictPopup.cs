namespace BobbleRally;

/// <summary>
/// The saved games on this machine and at the online service differ, and only the player knows which one to keep.
/// The game waits until one has been chosen.
/// </summary>
public sealed class UISaveConflictPopup : PopupBase
{
    private bool m_topBarVisible;

    public SavedGame Local { get; set; } = null!;
    public SavedGame Cloud { get; set; } = null!;

    private static CloudProfileManager Manager => Game.CloudProfileManager;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        var conflict = Manager.ConflictInfo;
        int[] local = [conflict.LocalCars, conflict.LocalPremium, conflict.LocalLifetime];
        int[] cloud = [conflict.CloudCars, conflict.CloudPremium, conflict.CloudLifetime];
        Local.Show(conflict.LocalOrigin == null, conflict.LocalTimeStamp, conflict.LocalTrucks, local, cloud);
        Cloud.Show(conflict.CloudOrigin == null, conflict.CloudTimeStamp, conflict.CloudTrucks, cloud, local);
        FirstSelectedUIObject = (conflict.CloudLifetime > conflict.LocalLifetime ? Cloud : Local).m_use;
        Game.Pause();
        m_topBarVisible = UITopBar.Instance is { Owner.IsActive: true };
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
    }

    public void OnUseLocalClicked() => AskFirst(Manager.ConflictInfo.LocalOrigin, Manager.ResolveConflictTakeLocalPrefs);

    public void OnUseCloudClicked() => AskFirst(Manager.ConflictInfo.CloudOrigin, Manager.ResolveConflictTakeCloudPrefs);

    private void AskFirst(string? origin, Action resolve) => Game.Ask(new("SAVE_CONFLICT", origin == null ? "SAVE_CONFIRM_LOCAL" : "SAVE_CONFIRM_CLOUD", () =>
    {
        resolve();
        Close();
    }) { Topic = "broken", IsRisky = true }, "SAVE_KEEP", "BUTTON_MENU");

    private void Close()
    {
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, m_topBarVisible);
        Game.Unpause();
        ClosePopup();
    }
}
