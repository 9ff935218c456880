using Engine;

namespace BobbleRally;

// A vehicle comes for gems, the cheaper the better the one before it is, and for nothing when all parts of that one are at their best.
public sealed partial class UIVehicleScreen
{
    private int m_unlockCost, m_unlockNextCost;

    /// <summary>How far the way to the next vehicle is: seen from the one before it, and from that one itself.</summary>
    public Component UnlockNext { get; set; } = null!;
    public Bar UnlockBar { get; set; } = null!;
    public Label LevelTotalLabel { get; set; } = null!;
    public Label MaxLevelTotalLabel { get; set; } = null!;
    public Picture NextTruckImage { get; set; } = null!;
    public Button UnlockNextButton { get; set; } = null!;

    /// <summary>In the place of the start while the vehicle is locked.</summary>
    public Component UnlockThis { get; set; } = null!;
    public Button UnlockVehicleButton { get; set; } = null!;
    public Button HowButton { get; set; } = null!;

    private Truck? NextTruck => m_selectedSet.Trucks.ElementAtOrDefault(m_selectedIndex + 1);

    /// <summary>The selected vehicle is the player's, and the one after it isn't.</summary>
    private bool IsNextLocked => m_selectedTruck.IsUnlocked && NextTruck is { IsUnlocked: false };

    public void UpdateUnlockButtons()
    {
        UnlockNextButton.Owner.SetActive(IsNextLocked);
        EnableUnlockThisObjects(!m_selectedTruck.IsUnlocked);
        UpdateOffer();
        m_unlockCost = m_selectedTruck.PurchaseCost;
        ShowPrice(UnlockVehicleButton, m_unlockCost, GarageLayout.UnlockStyle);
    }

    public void EnableUnlockThisObjects(bool enable)
    {
        UnlockThis.Owner.SetActive(enable);
        SelectButton.Owner.SetActive(!enable);
    }

    public void SetUnlockLevelBar()
    {
        UpdateUnlockButtons();
        UpdatePrestigeButton();
        var (driven, wanted) = IsNextLocked ? (m_selectedTruck, NextTruck) : (TruckBefore(), m_selectedTruck);
        UnlockNext.Owner.SetActive(driven is { IsUnlocked: true } && wanted is { IsUnlocked: false });
        if (!UnlockNext.Owner.IsActive) return;
        int levels = LevelsOnTheWay(driven!), most = driven!.UpgradeComponents.Length * driven.NumOfUpgradesBeforeSC;
        LevelTotalLabel.Text = Kit.Plain(levels);
        MaxLevelTotalLabel.Text = "/" + Kit.Plain(most);
        UnlockBar.Owner.Require<Box>().Resize(new(IsNextLocked ? GarageRows.ShortWay : GarageRows.LongWay, GarageRows.WayHeight));
        UnlockBar.Value = (float)levels / most;
        NextTruckImage.Sprite = wanted!.Picture;
        if (!IsNextLocked) return;
        m_unlockNextCost = wanted.PurchaseCost;
        ShowPrice(UnlockNextButton, m_unlockNextCost, GarageRows.UnlockNextStyle);
        if (levels >= most && HasTransitionedIn) WinNextVehicle(wanted);
    }

    public void OnUnlockThisClicked() => TryUnlockVehicle(m_selectedIndex, m_unlockCost);

    public void OnUnlockVehicleClicked()
    {
        if (m_selectedTruck.IsUnlocked) TryUnlockVehicle(m_selectedIndex + 1, m_unlockNextCost);
        else OnUnlockThisClicked();
    }

    /// <summary>Asks before anything is paid. False when the gems don't suffice.</summary>
    public bool TryUnlockVehicle(int index, int cost)
    {
        if (cost > Currency.GetBalance(Currency.k_premium))
        {
            Game.Player.OfferPremium(cost);
            return false;
        }
        string name = m_selectedSet.Trucks[index].LocalisedName;
        var question = new UIConfirmationPopup.ConfirmationPopupData(
            "~" + BraskCore.LocaliseFormat("POPUP_UNLOCK_TITLE", name), "~" + BraskCore.LocaliseFormat("POPUP_UNLOCK_BODY", name),
            () => PurchaseVehicleByIndex(index, cost));
        question.SetConfirmationText("~" + Kit.Number(cost));
        Game.ScreenManager.OpenPopup("PurchasePopup", question);
        return true;
    }

    /// <summary>Nothing happens when the wallet refuses.</summary>
    public void PurchaseVehicleByIndex(int index, int cost)
    {
        if (m_selectedSet.Trucks[index].Purchase(cost, Game.RaceMode.GarageName)) Welcome(index);
    }

    public void OnHowButtonClicked()
    {
        string name = m_selectedTruck.LocalisedName, before = m_selectedSet.Trucks[Math.Max(0, m_selectedIndex - 1)].LocalisedName;
        Game.ShowNews("BUTTON_HOW", "~" + BraskCore.LocaliseFormat("UNLOCK_HOW_EXPLANATION", before, name));
        EventRouter.Global.RouteEvent(GameEventCode.Vehicle_HowToUnlock, m_selectedTruck);
    }

    // What a supercharged vehicle has beyond makes up for no other part.
    private static int LevelsOnTheWay(Truck truck) => truck.UpgradeComponents.Sum(part => Math.Min(part.Level, truck.NumOfUpgradesBeforeSC));

    private Truck? TruckBefore() => m_selectedIndex > 0 ? m_selectedSet.Trucks[m_selectedIndex - 1] : null;

    private static void ShowPrice(Button button, int cost, PanelStyle style)
    {
        var look = button.Owner.Require<ButtonLook>();
        look.Caption!.Text = Kit.Number(cost);
        look.Style = Currency.GetBalance(Currency.k_premium) >= cost ? style : style.Disabled;
    }

    private void WinNextVehicle(Truck truck)
    {
        truck.Unlock(sendAnalytics: true);
        Game.FrontEndAudio.UnlockTruck.Play();
        Welcome(truck.Index);
    }

    /// <summary>The new vehicle takes the turntable, and stays there when the player has seen it.</summary>
    private void Welcome(int index)
    {
        m_vehicleButtons[index].SetLockActive(false);
        m_selectedSet.LastSelectedTruckIndex = m_selectedSet.LastLoadedTruckIndex = index;
        var news = new UICarUnlock.CarUnlockPopupData("", "", m_selectedSet.Trucks[index].Name, closeAction: () => Choose(index));
        Game.ScreenManager.OpenPopup(UICarUnlock.k_name, news);
    }
}
