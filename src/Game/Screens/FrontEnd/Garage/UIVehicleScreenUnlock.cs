using Engine;

namespace BobbleRally;

// A vehicle comes for gems, the cheaper the better the one before it is, and for nothing when all parts of that one are at their best.
public sealed partial class UIVehicleScreen
{
    private int m_unlockCost, m_unlockNextCost;

    /// <summary>How far the vehicle is on the way to the next one.</summary>
    public Bar UnlockBar { get; set; } = null!;
    public Label LevelTotalLabel { get; set; } = null!;
    public Picture NextTruckImage { get; set; } = null!;
    public Component UnlockNext { get; set; } = null!;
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
        UnlockNext.Owner.SetActive(IsNextLocked);
        UnlockThis.Owner.SetActive(!m_selectedTruck.IsUnlocked);
        SelectButton.Owner.SetActive(m_selectedTruck.IsUnlocked);
        m_unlockCost = m_selectedTruck.PurchaseCost;
        Caption(UnlockVehicleButton).Text = Kit.Number(m_unlockCost);
    }

    public void SetUnlockLevelBar()
    {
        UpdateUnlockButtons();
        if (!IsNextLocked) return;
        int levels = m_selectedTruck.NumUpgrades, most = m_selectedTruck.UpgradeComponents.Length * m_selectedTruck.NumOfUpgradesBeforeSC;
        LevelTotalLabel.Text = $"{Kit.Plain(levels)} / {Kit.Plain(most)}";
        UnlockBar.Value = (float)levels / most;
        m_unlockNextCost = NextTruck!.PurchaseCost;
        Caption(UnlockNextButton).Text = Kit.Number(m_unlockNextCost);
        NextTruckImage.Sprite = NextTruck.Picture;
        if (levels >= most) WinNextVehicle(NextTruck);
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
        int missing = cost - Currency.GetBalance(Currency.k_premium);
        if (missing > 0)
        {
            var shortage = new UINotEnoughPopup.NotEnoughPopupData("POPUP_YOU_NEED", "", missing, missing, "", null, null);
            shortage.SetConfirmationText("BUTTON_OK");
            Game.ScreenManager.OpenPopup(Game.k_notEnoughPremiumPopupScreenName, shortage);
            return false;
        }
        string name = m_selectedSet.Trucks[index].LocalisedName;
        var question = new UIConfirmationPopup.ConfirmationPopupData(
            "~" + BraskCore.LocaliseFormat("POPUP_UNLOCK_TITLE", name), "~" + BraskCore.LocaliseFormat("POPUP_UNLOCK_BODY", name),
            () => PurchaseVehicleByIndex(index, cost));
        question.SetConfirmationText(Kit.Plain(cost));
        Game.ScreenManager.OpenPopup("PurchasePopup", question);
        return true;
    }

    public void PurchaseVehicleByIndex(int index, int cost)
    {
        bool isMatch = Game.MultiplayerManager is { IsInChallenge: true };
        var location = isMatch ? Truck.TruckPurchaseLocation.MPVehicleScreen : Truck.TruckPurchaseLocation.VehicleScreen;
        if (!m_selectedSet.Trucks[index].Purchase(cost, location)) return;
        Welcome(index);
        m_vehicleButtons[index].Select();
        OnVehicleSelected(index);
    }

    public void OnHowButtonClicked()
    {
        var previous = m_selectedSet.Trucks[Math.Max(0, m_selectedIndex - 1)];
        string explanation = BraskCore.LocaliseFormat("UNLOCK_HOW_EXPLANATION", previous.LocalisedName, m_selectedTruck.LocalisedName);
        Game.ShowNews("BUTTON_HOW", "~" + explanation);
    }

    private static Label Caption(Button button) => button.Owner.Require<ButtonLook>().Caption!;

    private void WinNextVehicle(Truck truck)
    {
        truck.Unlock(sendAnalytics: true);
        Game.FrontEndAudio.UnlockTruck.Play();
        Welcome(m_selectedIndex + 1);
        UpdateUnlockButtons();
    }

    private void Welcome(int index)
    {
        Game.ScreenManager.OpenPopup(UICarUnlock.k_name, new UICarUnlock.CarUnlockData(m_selectedSet.Trucks[index]));
        m_vehicleButtons[index].SetLockActive(false);
        m_selectedSet.LastSelectedTruckIndex = m_selectedSet.LastLoadedTruckIndex = index;
    }
}
