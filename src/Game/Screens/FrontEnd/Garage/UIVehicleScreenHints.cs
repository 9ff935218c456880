/*
 * Decides which hint the garage shows, and locks or frees the other controls around it. ChooseHint
 * picks at most one: the race pointer, the first upgrade hint or the reminder. The second message
 * follows a successful upgrade, through OnUpgrade and Explain. The three messages open and close
 * through Open, which sets the buttons, and their callers then move the focus.
 */
using Engine;

namespace BobbleRally;

// One hint at a time, and each of them once: to race on, to spend the first coins, and what upgrades lead to. Later only a reminder when
// coins pile up.
public sealed partial class UIVehicleScreen
{
    /// <summary>
    /// ShouldRemind asks for a countdown of exactly 0, so -1 keeps the reminder away until the
    /// counter is set anew.
    /// </summary>
    private const int k_noCountdown = -1;

    public Component FtuePointer { get; set; } = null!;

    /// <summary>Keeps the pointer to what the hint speaks of.</summary>
    public Component Blocker { get; set; } = null!;

    public UIVehicleFTUE Message1 { get; set; } = null!;
    public UIVehicleFTUE Message2 { get; set; } = null!;
    public Component UpgradePrompt { get; set; } = null!;
    public Button Message2Button { get; set; } = null!;
    public Button UpgradePromptButton { get; set; } = null!;

    public bool IsFTUEMessage1Open => Message1.Owner.IsActive;
    public bool IsFTUEMessage2Open => Message2.Owner.IsActive;
    public bool IsUpgradePromptOpen => UpgradePrompt.Owner.IsActive;

    public void EnableFTUERacePointerAndBlocker(bool enable)
    {
        FtuePointer.Owner.SetActive(enable);
        Blocker.Owner.SetActive(enable);
    }

    public void EnableFTUEUpgradeMessage1(bool enable)
    {
        if (!Open(Message1, enable)) return;
        // Row 0 is left out: it is the engine, the part that the hint asks for, and it stays
        // usable.
        for (int i = 1; i < m_upgradeInfoUIs.Length; i++) m_upgradeInfoUIs[i].Enable(!enable);
        if (enable) m_upgradeInfoUIs[0].Select();
        else FocusOn(MainAction);
    }

    public void EnableFTUEUpgradeMessage2(bool enable)
    {
        if (Open(Message2, enable)) FocusOn(enable ? Message2Button : MainAction);
    }

    public void EnableUpgradePrompt(bool enable)
    {
        if (!Open(UpgradePrompt, enable)) return;
        // Overrides what Open has just set: unlike the two messages, the reminder lets the player
        // go back.
        m_allowBackButton = true;
        FocusOn(enable ? UpgradePromptButton : MainAction);
    }

    public void OnUpgradePromptDismissed()
    {
        EnableUpgradePrompt(false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableAll);
        Game.Player.NumRacesUntilUpgradePrompt = k_noCountdown;
    }

    public void OnFTUEFullOKClicked()
    {
        EnableFTUEUpgradeMessage2(false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableAll);
    }

    /// <summary>A part has got better.</summary>
    public void OnUpgrade(UpgradeLibrary.UpgradePart part)
    {
        m_selectedTruck.ApplyUpgrades();
        m_room?.Celebrate(part);
        Game.Player.NumRacesUntilUpgradePrompt = k_noCountdown;
        // Open hints are closed before Explain runs, as closing one frees the buttons that the
        // next has to lock. The top bar is enabled first for the same reason, since Explain
        // disables it.
        if (IsUpgradePromptOpen) OnUpgradePromptDismissed();
        if (IsFTUEMessage1Open) EnableFTUEUpgradeMessage1(false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableAll);
        if (!Message2.HasBeenShown) Explain();
        SetUnlockLevelBar();
    }

    public void OnUpgradeButtonUpdated()
    {
        // The upgrade may have disabled the button that had the focus, for example at the highest
        // level. No current element counts as unusable too.
        if (BraskInput.UI.HasNavigableType && Game.GameController?.CurrentSelectable is not { IsInteractable: true }) FocusOn(MainAction);
    }

    /// <summary>True when a hint keeps the player from everything else.</summary>
    private bool ChooseHint()
    {
        var player = Game.Player;
        if (player.IsFirstTimeUser)
        {
            EnableFTUERacePointerAndBlocker(true);
            // Cleared at once, so the next call goes on to the other hints.
            player.IsFirstTimeUser = false;
            return true;
        }
        // False without a truck as well, since the pattern does not match null.
        bool isNew = player.Truck is { UpgradeRatio: 0 };
        if (isNew && !Message1.HasBeenShown && UITutorialPopup.IsShown(0) && UITutorialPopup.IsShown(1)
            && m_selectedTruck.CanAffordUpgrade(UpgradeLibrary.UpgradePart.Engine))
        {
            EnableFTUEUpgradeMessage1(true);
            return Message1.HasBeenShown = true;
        }
        // A new player who cannot afford the engine yet also gets here, but ShouldRemind then
        // returns false because Message1 has not been shown.
        if (isNew || Message1.HasBeenShown)
        {
            EnableUpgradePrompt(ShouldRemind());
            return IsUpgradePromptOpen;
        }
        // The truck already has upgrades, so the first hint is marked as shown without appearing.
        // Later calls can then reach the reminder.
        Message1.HasBeenShown = true;
        return false;
    }

    private bool ShouldRemind()
    {
        if (Game.Player.NumRacesUntilUpgradePrompt != 0 || !Message1.HasBeenShown || !m_selectedTruck.IsUnlocked) return false;
        var parts = m_selectedTruck.UpgradeComponents;
        // With four parts, at least three must be affordable. Each price is compared with the
        // balance on its own, not with what is left after buying the others.
        return !Array.TrueForAll(parts, part => part.IsMaxLevel) && parts.Count(part => Game.Currency.CanAfford(part.CostForNextLevel)) >= parts.Length - 1;
    }

    private void Explain()
    {
        EnableFTUEUpgradeMessage2(true);
        Message2.HasBeenShown = true;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_DisableAll);
    }

    private void HideHints()
    {
        EnableFTUERacePointerAndBlocker(false);
        // Switches the hints off directly and not through Open, so buttons, focus and back button
        // stay as they are.
        foreach (var hint in (ReadOnlySpan<Component>)[Message1, Message2, UpgradePrompt]) hint.Owner.SetActive(false);
    }

    /// <summary>While it is open, only what it speaks of answers.</summary>
    private bool Open(Component hint, bool enable)
    {
        // Nothing changes if the hint is already in that state, and false tells the caller to
        // leave the focus alone.
        if (hint.Owner.IsActive == enable) return false;
        hint.Owner.SetActive(enable);
        if (enable) hint.ScaleTo(1, 0.28f, Ease.BackOut, from: 0.7f);
        // Closing a hint must not free the race button for a vehicle that is still locked.
        SelectButton.IsInteractable = !enable && m_selectedTruck.IsUnlocked;
        UnlockNextButton.IsInteractable = !enable;
        EnableVehicleButtons(!enable);
        m_allowBackButton = !enable;
        return true;
    }

    private static void FocusOn(Selectable element)
    {
        if (BraskInput.UI.HasNavigableType) GamepadController.SetSelectedElement(element);
    }
}
