using Engine;

namespace BobbleRally;

/// <summary>
/// What a hint speaks of stands in the light; all else is dark, and answers neither pointer nor keys nor gamepad. <see cref="GarageLessons"/>
/// says which hint comes when.
/// </summary>
internal sealed class GarageHints(UIVehicleScreen screen)
{
    private const int k_litOrder = 1;

    private const float k_dark = 0.55f;

    public Component FtuePointer { get; set; } = null!;

    /// <summary>Keeps the pointer to what the hint speaks of.</summary>
    public Picture Blocker { get; set; } = null!;

    /// <summary>Says that coins make parts better.</summary>
    public UIVehicleFTUE Message1 { get; set; } = null!;

    /// <summary>Says what the next vehicle can do, and how to get it.</summary>
    public UIVehicleFTUE Message2 { get; set; } = null!;
    public Button Message2Button { get; set; } = null!;
    public Label NextVehicleTitle { get; set; } = null!;
    public Label NextVehicleText { get; set; } = null!;
    public Landscape NextVehicleLand { get; set; } = null!;
    public Picture NextVehiclePicture { get; set; } = null!;

    /// <summary>Reminds the player of many unspent coins.</summary>
    public Component UpgradePrompt { get; set; } = null!;
    public Button UpgradePromptButton { get; set; } = null!;

    /// <summary>Until parts are sold there is nothing else to do here, but all of it can be looked at.</summary>
    public void PointToRace(bool enable)
    {
        FtuePointer.Owner.SetActive(enable);
        if (enable) GamepadController.SetSelectedElement(screen.SelectButton);
    }

    public void ShowMessage1(bool enable)
    {
        var rows = screen.m_upgradeInfoUIs;
        if (!Open(Message1, rows[0], enable)) return;
        foreach (var row in rows.Skip(1)) row.Enable(!enable);
        rows[0].Button.Owner.Require<UINavigationController>().EnableNavigation(!enable);
        if (enable) rows[0].Select();
        else screen.FocusOnMainAction();
    }

    public void ShowMessage2(bool enable)
    {
        if (!Open(Message2, screen.UpgradePanel, enable)) return;
        foreach (var row in screen.m_upgradeInfoUIs) row.Enable(!enable);
        if (enable) SelectByEvent(UIVehicleScreen.k_FTUEMessage2ButtonSelect);
        else screen.FocusOnMainAction();
    }

    /// <summary>What the second message says.</summary>
    public void Introduce(Truck next)
    {
        NextVehicleTitle.Text = BraskCore.LocaliseFormat("GARAGE_HINT_NEXT_TITLE", next.LocalisedName);
        NextVehicleText.Text = $"{next.LocalisedPraise} {BraskCore.Localise("GARAGE_HINT_NEXT")}";
        NextVehicleLand.Show(next.Topic);
        NextVehiclePicture.Sprite = next.Picture;
    }

    public void ShowPrompt(bool enable)
    {
        if (!Open(UpgradePrompt, screen.UpgradePanel, enable)) return;
        if (enable) SelectByEvent(UIVehicleScreen.k_UpgradePromptButtonSelect);
        else screen.FocusOnMainAction();
    }

    public void Hide()
    {
        PointToRace(false);
        ShowMessage1(false);
        ShowMessage2(false);
        ShowPrompt(false);
    }

    /// <summary>False when nothing has changed.</summary>
    private bool Open(Component hint, Component subject, bool enable)
    {
        if (hint.Owner.IsActive == enable) return false;
        hint.Owner.SetActive(enable);
        if (enable) hint.ScaleTo(1, 0.28f, Ease.BackOut, from: 0.7f);
        Blocker.Tint = new Color(0.04f, 0.07f, 0.2f, k_dark);
        Blocker.Owner.SetActive(enable);
        subject.Owner.GetOrAdd<Canvas>().Order = enable ? k_litOrder : null;     // above the dark
        UITopBar.Instance?.Parts.FadeTo(enable ? 1 - k_dark : 1, 0.2f);
        EventRouter.Global.RouteEvent(enable ? UIEventCode.TopBar_DisableAllButBack : UIEventCode.TopBar_EnableAll);
        screen.HoldBack(enable);
        return true;
    }

    // With the mouse there is no focus yet, but keys will look for it there.
    private static void SelectByEvent(string name) => EventRouter.Global.RouteEvent(name);
}
