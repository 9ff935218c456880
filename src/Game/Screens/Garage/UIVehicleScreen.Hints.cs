using System.Collections;
using Engine;

namespace BobbleRally;

// One hint at a time, and each of them once: to race on, to spend the first coins, and what upgrades lead to. Later only a reminder when
// coins pile up. What a hint speaks of stands in the light; all else is dark and answers nobody, by pointer, keys or gamepad.
public sealed partial class UIVehicleScreen
{
    private const int k_noCountdown = -1, k_litOrder = 1;

    // On the first visit there is nothing to do, but a lot to look forward to.
    private const float k_dark = 0.55f, k_faintDark = 0.2f;

    // The player is to see what the new part does, before anything is said of the next.
    private const double k_joy = 2.2;

    private FirstPurchase? m_firstPurchase;

    public Component FtuePointer { get; set; } = null!;

    /// <summary>Keeps the pointer to what the hint speaks of.</summary>
    public Picture Blocker { get; set; } = null!;

    public UIVehicleFTUE Message1 { get; set; } = null!;
    public UIVehicleFTUE Message2 { get; set; } = null!;

    /// <summary>What the second message says of the next vehicle.</summary>
    public Label NextVehicleTitle { get; set; } = null!;
    public Label NextVehicleText { get; set; } = null!;
    public UpgradeScene NextVehicleScene { get; set; } = null!;

    public Component UpgradePrompt { get; set; } = null!;
    public Button Message2Button { get; set; } = null!;
    public Button UpgradePromptButton { get; set; } = null!;

    /// <summary>All parts together.</summary>
    public Component UpgradePanel { get; set; } = null!;

    /// <summary>Tells what an upgrade will do on the next hill.</summary>
    public Announcement Praise { get; set; } = null!;

    public bool IsFTUEMessage1Open => Message1.Owner.IsActive;
    public bool IsFTUEMessage2Open => Message2.Owner.IsActive;
    public bool IsUpgradePromptOpen => UpgradePrompt.Owner.IsActive;

    public void EnableFTUERacePointerAndBlocker(bool enable)
    {
        FtuePointer.Owner.SetActive(enable);
        Spotlight(SelectButton, enable, k_faintDark);
        SelectButton.Owner.Require<UINavigationController>().EnableNavigation(!enable);
        if (enable) FocusOn(SelectButton);
    }

    public void EnableFTUEUpgradeMessage1(bool enable)
    {
        var row = m_upgradeInfoUIs[0];
        if (!Open(Message1, row, enable)) return;
        for (int i = 1; i < m_upgradeInfoUIs.Length; i++) m_upgradeInfoUIs[i].Enable(!enable);
        row.Button.Owner.Require<UINavigationController>().EnableNavigation(!enable);
        if (enable) row.Select();
        else FocusOn(MainAction);
    }

    public void EnableFTUEUpgradeMessage2(bool enable)
    {
        if (!Open(Message2, UnlockNext, enable)) return;
        foreach (var row in m_upgradeInfoUIs) row.Enable(!enable);
        if (enable) SelectByEvent(k_FTUEMessage2ButtonSelect);
        else FocusOn(MainAction);
    }

    public void EnableUpgradePrompt(bool enable)
    {
        if (!Open(UpgradePrompt, UpgradePanel, enable)) return;
        m_allowBackButton = true;
        if (enable) SelectByEvent(k_UpgradePromptButtonSelect);
        else FocusOn(MainAction);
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
        FocusOnPurchase();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableAll);
        EventRouter.Global.RouteEvent(GameEventCode.Tutorial_TipSeen, Tip.NextVehicle);
    }

    /// <summary>A part has got better.</summary>
    public void OnUpgrade(UpgradeLibrary.UpgradePart part)
    {
        m_selectedTruck.ApplyUpgrades();
        Guide.Here.Remedy = null;
        m_newParts++;
        m_room?.Celebrate(part);
        m_firstPurchase?.End();
        Praise.Show(UIUpgradeInfo.TitleOf(part, m_selectedTruck.UpgradeComponents[(int)part].Level), UIUpgradeInfo.PromiseOf(part));
        UpdateRows();
        SetW2EUpgradeUI();
        Game.Player.NumRacesUntilUpgradePrompt = k_noCountdown;
        if (IsUpgradePromptOpen) OnUpgradePromptDismissed();
        if (IsFTUEMessage1Open) EnableFTUEUpgradeMessage1(false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableAll);
        SetUnlockLevelBar();
        UpdateButtonNavigation();
        FocusOnPurchase();
        if (!Message2.HasBeenShown) Run(ExplainAfterJoy());
    }

    public void OnUpgradeButtonUpdated()
    {
        if (Game.GameController?.CurrentSelectable is not { IsInteractable: true }) SelectByEvent(k_vehicleScreenSelectButton);
    }

    /// <summary>True when a hint keeps the player from everything else.</summary>
    private bool GiveHint(bool mayHold)
    {
        bool isHeld = mayHold && Game.RaceMode.HasLessons && !Game.ScreenManager.IsPopupShowing && (ChooseHint() || ExplainLate());
        EventRouter.Global.RouteEvent(isHeld ? UIEventCode.TopBar_DisableAll : UIEventCode.TopBar_EnableAll);
        UpdateButtonNavigation();
        return isHeld;
    }

    // A hint waits for the reveal and for what is said of it, or that would open over the hint and take the key that answers it.
    private IEnumerator GuideAfterReveal()
    {
        while (Game.ScreenManager.IsPopupShowing) yield return null;
        ShowSCFtueIfAppropriate();
        while (Game.ScreenManager.IsPopupShowing) yield return null;
        if (HasTransitionedIn && !m_isStarting) GiveHint(mayHold: true);
    }

    private bool ChooseHint()
    {
        var player = Game.Player;
        if (player.IsFirstTimeUser)
        {
            EnableFTUERacePointerAndBlocker(true);
            PromiseFirstPart();
            player.IsFirstTimeUser = false;
            EventRouter.Global.RouteEvent(GameEventCode.Tutorial_ScreenSeen, Game.k_vehicleSelectScreenName);
            return true;
        }
        bool isNew = player.Truck is { UpgradeRatio: 0 };
        if (isNew && !Message1.HasBeenShown && player.HasLearntToDrive
            && m_selectedTruck.CanAffordUpgrade(UpgradeLibrary.UpgradePart.Engine))
        {
            EnableFTUEUpgradeMessage1(true);
            EventRouter.Global.RouteEvent(GameEventCode.Tutorial_TipSeen, Tip.Upgrade);
            return Message1.HasBeenShown = true;
        }
        if (isNew || Message1.HasBeenShown)
        {
            EnableUpgradePrompt(ShouldRemind());
            m_showingSCAnim = false;
            return IsUpgradePromptOpen;
        }
        Message1.HasBeenShown = true;
        EventRouter.Global.RouteEvent(GameEventCode.Tutorial_TipSkipped, Tip.Upgrade);
        return false;
    }

    /// <summary>The first visit is a feast for the vehicle, and says what the next one will bring.</summary>
    private void PromiseFirstPart()
    {
        var engine = m_selectedTruck.EngineUpgrade;
        int coins = Currency.GetBalance(m_selectedTruck.CurrencyName), missing = engine.CostForNextLevel.Quantity - coins;
        string part = UIUpgradeInfo.TitleOf(UpgradeLibrary.UpgradePart.Engine, engine.Level + 1);
        m_room?.Honour();
        Light(m_upgradeInfoUIs[0], true);
        Praise.Keep(
            BraskCore.LocaliseFormat("GARAGE_PROMISE_TITLE", part),
            missing > 0 ? BraskCore.LocaliseFormat("GARAGE_PROMISE_MISSING", Kit.Number(missing))
                : BraskCore.LocaliseFormat("GARAGE_PROMISE_PAID", Kit.Number(coins)));
    }

    /// <summary>Who comes with coins for more than one part, or for a new vehicle, finds the keys there.</summary>
    private void InviteToBuy()
    {
        (m_firstPurchase ??= new FirstPurchase(this)).Invite(m_selectedTruck, m_upgradeInfoUIs);
        if (m_selectedTruck.CanChooseUpgrade || !m_selectedTruck.IsUnlocked) FocusOnPurchase();
    }

    private bool ShouldRemind()
    {
        if (Game.Player.NumRacesUntilUpgradePrompt != 0 || !Message1.HasBeenShown || m_showingSCAnim || !m_selectedTruck.IsUnlocked) return false;
        var parts = m_selectedTruck.UpgradeComponents;
        int affordable = parts.Count(part => Game.Currency.CanAfford(part.CostForNextLevel));
        return affordable >= parts.Length - 1 && !Array.TrueForAll(parts, part => part.IsMaxLevel);
    }

    // Whoever has driven off by then hears of it on the next visit.
    private IEnumerator ExplainAfterJoy()
    {
        yield return Wait.RealSeconds(k_joy);
        if (Game.RaceMode.HasLessons && HasTransitionedIn && !m_isStarting && !Message2.HasBeenShown && UnlockNext.Owner.IsActive
            && !Game.ScreenManager.IsPopupShowing)
            Explain();
    }

    private bool ExplainLate()
    {
        if (!Message2.HasBeenShown && UnlockNext.Owner.IsActive && m_selectedTruck is { IsUnlocked: true, HasTruckBeenUpgraded: true }) Explain();
        return IsFTUEMessage2Open;
    }

    private void Explain()
    {
        if (NextTruck is not { } next) return;
        NextVehicleTitle.Text = BraskCore.LocaliseFormat("GARAGE_HINT_NEXT_TITLE", next.LocalisedName);
        NextVehicleText.Text = $"{next.LocalisedPraise} {BraskCore.Localise("GARAGE_HINT_NEXT")}";
        NextVehicleScene.Show(m_selectedTruck, next);
        EnableFTUEUpgradeMessage2(true);
        Message2.HasBeenShown = true;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_DisableAll);
    }

    private void HideHints()
    {
        m_firstPurchase?.End();
        Praise.End();
        Light(m_upgradeInfoUIs[0], false);
        EnableFTUERacePointerAndBlocker(false);
        EnableFTUEUpgradeMessage1(false);
        EnableFTUEUpgradeMessage2(false);
        EnableUpgradePrompt(false);
    }

    private bool Open(Component hint, Component subject, bool enable)
    {
        if (hint.Owner.IsActive == enable) return false;
        hint.Owner.SetActive(enable);
        if (enable) hint.ScaleTo(1, 0.28f, Ease.BackOut, from: 0.7f);
        Spotlight(subject, enable);
        SelectButton.IsInteractable = !enable && m_selectedTruck.IsUnlocked;
        UnlockNextButton.IsInteractable = HowButton.IsInteractable = UnlockVehicleButton.IsInteractable = !enable;
        EnableVehicleButtons(!enable);
        m_allowBackButton = !enable;
        UpdateButtonNavigation();
        return true;
    }

    /// <summary>Raised above the dark that lies over all else.</summary>
    private void Spotlight(Component subject, bool isLit, float dark = k_dark)
    {
        Blocker.Tint = new Color(0.04f, 0.07f, 0.2f, dark);
        Blocker.Owner.SetActive(isLit);
        Light(subject, isLit);
    }

    private static void Light(Component subject, bool isLit) => subject.Owner.GetOrAdd<Canvas>().Order = isLit ? k_litOrder : null;

    // With the mouse there is no focus yet, but keys will look for it there.
    private static void SelectByEvent(string name) => EventRouter.Global.RouteEvent(name);
}
