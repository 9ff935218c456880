/*
 * Keeps what the garage displays in step with the chosen vehicle. Choosing one ends in
 * OnVehicleSelected, which stores the choice and then renews texts, part rows, prices and
 * turntable from Choice.Truck. Upgrades and balance changes use narrower refreshes that leave the
 * choice alone. Until HasTransitionedIn is true only the state is set; praise, reveal and focus
 * are held back.
 */
using Engine;

namespace BobbleRally;

public sealed partial class UIVehicleScreen
{
    /// <summary>Shows beside the name of a supercharged vehicle.</summary>
    public Component SuperchargedBadge { get; set; } = null!;

    /// <summary>The button that drives the chosen vehicle, or wins it.</summary>
    private Selectable MainAction => Choice.Truck.IsUnlocked ? SelectButton : Offer.IsRunning ? Offer.UpsellOfferButton : Unlock.UnlockVehicleButton;

    public void OnVehicleSelected(int index)
    {
        if (index >= m_vehicleButtons.Length)
        {
            World.Log(LogKind.Error, $"[UIVehicleScreen] - Index '{index}' is not a valid vehicle button reference index.");
            return;
        }
        if (!m_vehicleButtons[index].AllowVehicleSwitch) return;
        // The choice must change first, as all that follows reads Choice.Truck.
        Choice.Choose(index);
        EnableSelectButton(Choice.Truck.IsUnlocked);
        RefreshSelectedVehicleInfo();
        EventRouter.Global.RouteEvent(UIEventCode.SwitchVehicleCoinColour, Choice.Truck);
        Room?.Show(Choice.Truck);
        SetSuperchargeUI();
        // A vehicle chosen while the screen is still coming in gets no engine sound, praise or
        // focus.
        if (!HasTransitionedIn) return;
        Room?.Rev();
        Praise.Show(Choice.Truck.LocalisedName.ToUpper(Localisation.Here.Culture), Choice.Truck.LocalisedPraise);
        // Points to the race only for an unlocked vehicle while parts can't be bought yet. In
        // other cases the same call takes the pointer away.
        Hints.PointToRace(Choice.Truck.IsUnlocked && !Game.Player.MayBuyParts);
        UpdateButtonNavigation();
        FocusOnMainAction();
    }

    public void EnableVehicleButtons(bool enable)
    {
        foreach (var button in m_vehicleButtons) button.Enable(enable);
    }

    public void UpdateVehicleButtons()
    {
        // No button is marked as selected here; ShowVehicles chooses one afterwards.
        for (int i = 0; i < m_vehicleButtons.Length; i++) m_vehicleButtons[i].SetVehicle(i, isSelected: false);
    }

    public void RefreshSelectedVehicleInfo()
    {
        var truck = Choice.Truck;
        NameLabel.Text = truck.LocalisedName.ToUpper(Localisation.Here.Culture);
        MagnetButton.SetQuietly(truck.HasCoinMagnet);
        OpeningSign.Owner.SetActive(truck.IsUnlocked && !Game.Player.MayBuyParts);
        truck.ApplyUpgrades();
        // Row i shows component i, so there must be no more rows than components, in the same
        // order.
        for (int i = 0; i < m_upgradeInfoUIs.Length; i++) m_upgradeInfoUIs[i].SetComponent(truck, truck.UpgradeComponents[i], truck.IsUnlocked);
        SetUnlockLevelBar();
        SetW2EUpgradeUI();
    }

    public void SetW2EUpgradeUI() => m_advertOffer.Renew(Choice.Truck, m_upgradeInfoUIs);

    public void SetUnlockLevelBar()
    {
        UpdateUnlockButtons();
        UpdatePrestigeButton();
        // The way to the next vehicle may be won only once the screen has come in.
        Unlock.UpdateWay(mayWin: HasTransitionedIn);
    }

    public void UpdateUnlockButtons()
    {
        // The offer is renewed first, because the next call reads Offer.IsRunning to decide
        // whether the gem price shows.
        Offer.Update();
        EnableUnlockThisObjects(!Choice.Truck.IsUnlocked);
        Unlock.UpdateButtons();
    }

    /// <summary>A locked vehicle has its price, or its offer, in the place of the race button.</summary>
    public void EnableUnlockThisObjects(bool enable)
    {
        // A locked vehicle with a running offer shows neither of these two buttons, as the offer's
        // own button takes their place.
        Unlock.UnlockThis.Owner.SetActive(enable && !Offer.IsRunning);
        SelectButton.Owner.SetActive(!enable);
    }

    /// <summary>A vehicle that has just been supercharged changes before the player's eyes, once.</summary>
    public void SetSuperchargeUI()
    {
        var truck = Choice.Truck;
        SuperchargedBadge.Owner.SetActive(truck.IsSupercharged);
        NameLabel.Style = truck.IsSupercharged ? Styles.Charged : Styles.Title;
        // A call during the transition leaves the flag false, so a later call can still play the
        // reveal.
        if (!HasTransitionedIn || !truck.IsSupercharged || truck.HasSCAnimBeenShown) return;
        OnSuperchargeTruck();
        truck.HasSCAnimBeenShown = true;
    }

    public void OnSuperchargeTruck()
    {
        // The lessons are told to wait before the reveal starts, and go on from its callback, so
        // no hint opens over it.
        m_lessons.WaitForReveal();
        Room?.Supercharge(then: () => Run(m_lessons.GoOnAfterReveal()));
    }

    public void ShowSCFtueIfAppropriate()
    {
        if (!UISuperchargedFtuePopup.IsShown(0)) Game.ScreenManager.OpenPopup(UISuperchargedFtuePopup.k_name);
    }

    public void EnableSelectButton(bool enable) => SelectButton.IsInteractable = enable;

    public void OnMagnetButtonClicked() => Choice.Truck.HasCoinMagnet = MagnetButton.IsOn;

    /// <summary>A part of the chosen vehicle has got better.</summary>
    public void OnUpgrade(UpgradeLibrary.UpgradePart part)
    {
        // The purchase is applied before anything else, so that rows, prices and focus are worked
        // out from the improved truck.
        Choice.Truck.ApplyUpgrades();
        Guide.Here.NotePurchase(Choice.Truck.GetUpgradeComponent(part));
        m_nextPurchase.Count();
        Room?.Celebrate(part);
        Praise.Show(UIUpgradeInfo.TitleOf(part, Choice.Truck.UpgradeComponents[(int)part].Level), UIUpgradeInfo.PromiseOf(part));
        UpdateRows();
        SetW2EUpgradeUI();
        m_lessons.EndInvitations();
        SetUnlockLevelBar();
        // Links are made after the bar has shown or hidden its buttons, and focus comes last
        // because it picks among those usable now.
        UpdateButtonNavigation();
        FocusOnPurchase();
        Run(m_lessons.ExplainAfterJoy());
    }

    /// <summary>While a hint is open, only what it speaks of answers.</summary>
    internal void HoldBack(bool isHeld)
    {
        // Closing a hint doesn't free the race button of a locked vehicle.
        EnableSelectButton(!isHeld && Choice.Truck.IsUnlocked);
        Unlock.Enable(!isHeld);
        EnableVehicleButtons(!isHeld);
        UpdateButtonNavigation();
    }

    /// <summary>
    /// Closed parts aren't hidden: the rows and the unlock buttons are marked as being for later.
    /// </summary>
    private void SellParts(bool isOpen)
    {
        Unlock.IsForLater = !isOpen;
        foreach (var row in m_upgradeInfoUIs) row.IsForLater = !isOpen;
    }

    private void ShowVehicles()
    {
        UpdateVehicleButtons();
        // A saved index of 7 in a set of five trucks becomes 4, and a negative one 0. The set
        // needs at least one truck, since Clamp throws when its upper bound is below the lower.
        Choose(Math.Clamp(Choice.Set.LastSelectedTruckIndex, 0, Choice.Set.Trucks.Count - 1));
    }

    private void Choose(int index)
    {
        // A button that is already on is not selected again; the handler is called directly, so
        // the display is renewed in this case too.
        if (m_vehicleButtons[index].IsToggled) OnVehicleSelected(index);
        else m_vehicleButtons[index].Select();
    }

    /// <summary>The new vehicle takes the turntable, and stays there when the player has seen it.</summary>
    private void Welcome(int index)
    {
        m_vehicleButtons[index].SetLockActive(false);
        // Both indices are set before the popup opens, but the turntable changes only when its
        // closeAction runs.
        Choice.Set.LastSelectedTruckIndex = Choice.Set.LastLoadedTruckIndex = index;
        var news = new UICarUnlock.CarUnlockPopupData("", "", Choice.Set.Trucks[index].Name, closeAction: () => Choose(index));
        Game.ScreenManager.OpenPopup(UICarUnlock.k_name, news);
    }

    private void ShowSet(SetLibrary.Set set)
    {
        GroupIndexLabel.Text = set.NumberText;
        GroupLabel.Text = set.LocalisedName;
        GroupBackground.Style = GarageLayout.SetStyle(set.Data);
        SetIcon.Sprite = MapLayout.PictureOf(set.Data);
    }

    // What was too expensive may not be so any more.
    private void OnBalanceChanged()
    {
        // A new balance affects only what can be paid for, so rows and unlock buttons are renewed
        // without choosing the vehicle again.
        UpdateRows();
        SetUnlockLevelBar();
    }

    private void UpdateRows()
    {
        foreach (var row in m_upgradeInfoUIs) row.UpdateButton();
    }
}
