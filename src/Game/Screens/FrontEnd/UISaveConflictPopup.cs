using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>
/// The saved games on this machine and at the online service differ, and only the player knows which one to keep.
/// The game waits until one has been chosen.
/// </summary>
public sealed class UISaveConflictPopup : PopupBase
{
    private bool m_topBarVisible;

    /// <summary>One of the two saved games, with the facts by which the player can recognise it.</summary>
    public sealed record Side(Picture Icon, Label Origin, Label Date, Label Stars, Label Premium, Label Lifetime, Label CarsOwned);

    public Side Local { get; set; } = null!;
    public Side Cloud { get; set; } = null!;

    private static CloudProfileManager Manager => Game.CloudProfileManager;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        var conflict = Manager.ConflictInfo;
        Show(Local, conflict.LocalOrigin, conflict.LocalStars, conflict.LocalPremium, conflict.LocalLifetime, conflict.LocalCars, conflict.LocalTimeStamp);
        Show(Cloud, conflict.CloudOrigin, conflict.CloudStars, conflict.CloudPremium, conflict.CloudLifetime, conflict.CloudCars, conflict.CloudTimeStamp);
        Game.Pause();
        m_topBarVisible = UITopBar.Instance is { Owner.IsActive: true };
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
    }

    public void OnUseLocalClicked() => AskFirst(Manager.ConflictInfo.LocalOrigin, Manager.ResolveConflictTakeLocalPrefs);

    public void OnUseCloudClicked() => AskFirst(Manager.ConflictInfo.CloudOrigin, Manager.ResolveConflictTakeCloudPrefs);

    private static void Show(Side side, string? origin, int stars, int premium, int lifetime, int cars, string? date)
    {
        side.Icon.Sprite = Kit.Sprite(origin == null ? "house" : "globe");
        side.Origin.Text = origin ?? BraskCore.Localise("SAVE_HERE");
        side.Stars.Text = Kit.Number(stars);
        side.Premium.Text = Kit.Number(premium);
        side.Lifetime.Text = Kit.Number(lifetime);
        side.CarsOwned.Text = cars.ToString(CultureInfo.InvariantCulture);
        side.Date.Text = date ?? "";
    }

    private void AskFirst(string? origin, Action resolve) => Game.ScreenManager.OpenPopup(
        Game.k_confirmationPopupName,
        new UIConfirmationPopup.ConfirmationPopupData("SAVE_CONFLICT", origin == null ? "SAVE_CONFIRM_LOCAL" : "SAVE_CONFIRM_CLOUD", () =>
        {
            resolve();
            Close();
        }) { Topic = "disk" });

    private void Close()
    {
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, m_topBarVisible);
        Game.Unpause();
        ClosePopup();
    }
}
