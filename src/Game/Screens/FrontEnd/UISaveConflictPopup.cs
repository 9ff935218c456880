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
    public sealed record Side(Label Premium, Label Lifetime, Label CarsOwned, Label Date);

    public Side Local { get; set; } = null!;
    public Side Cloud { get; set; } = null!;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        var conflict = Game.CloudProfileManager.ConflictInfo;
        Show(Local, conflict.LocalPremium, conflict.LocalLifetime, conflict.LocalCars, conflict.LocalTimeStamp);
        Show(Cloud, conflict.CloudPremium, conflict.CloudLifetime, conflict.CloudCars, conflict.CloudTimeStamp);
        Game.Pause();
        m_topBarVisible = UITopBar.Instance is { Owner.IsActive: true };
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
    }

    public void OnUseLocalClicked() => AskFirst("SAVE_CONFIRM_LOCAL", Game.CloudProfileManager.ResolveConflictTakeLocalPrefs);

    public void OnUseCloudClicked() => AskFirst("SAVE_CONFIRM_CLOUD", Game.CloudProfileManager.ResolveConflictTakeCloudPrefs);

    private static void Show(Side side, int premium, int lifetime, int cars, string? date)
    {
        side.Premium.Text = Kit.Number(premium);
        side.Lifetime.Text = Kit.Number(lifetime);
        side.CarsOwned.Text = cars.ToString(CultureInfo.InvariantCulture);
        side.Date.Text = date ?? "";
    }

    private void AskFirst(string body, Action resolve) => Game.ScreenManager.OpenPopup(
        Game.k_confirmationPopupName,
        new UIConfirmationPopup.ConfirmationPopupData("SAVE_CONFLICT", body, () =>
        {
            resolve();
            Close();
        }));

    private void Close()
    {
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, m_topBarVisible);
        Game.Unpause();
        ClosePopup();
    }
}
