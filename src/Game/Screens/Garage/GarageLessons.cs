using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>
/// What the player learns in the garage, one hint at a time and each of them once: to race on, to spend the first coins, and what upgrades
/// lead to. Later there is only a reminder when coins pile up.
/// </summary>
internal sealed class GarageLessons(UIVehicleScreen screen)
{
    private const int k_noCountdown = -1;

    // The player is to see what the new part does, before anything is said of the next vehicle.
    private const double k_joy = 2.2;

    private readonly FirstPurchase m_firstPurchase = new();

    /// <summary>A supercharged vehicle is being revealed, or was on this visit: no reminder comes then.</summary>
    private bool m_showingSCAnim;

    private static bool IsPopupShowing => Game.ScreenManager.IsPopupShowing;

    private GarageHints Hints => screen.Hints;

    public void Reset()
    {
        End();
        m_showingSCAnim = false;
    }

    public void End()
    {
        m_firstPurchase.End();
        screen.Praise.End();
        Hints.Hide();
    }

    public void Begin()
    {
        bool isHeld = GiveHint(mayHold: !m_showingSCAnim);
        if (Game.RaceMode.HasLessons && !isHeld && !IsPopupShowing) InviteToBuy();
    }

    public void WaitForReveal() => m_showingSCAnim = true;

    /// <summary>A hint waits for the reveal and for what is said of it, or that would open over the hint and take the key that answers it.</summary>
    public IEnumerator GoOnAfterReveal()
    {
        while (IsPopupShowing) yield return null;
        screen.ShowSCFtueIfAppropriate();
        while (IsPopupShowing) yield return null;
        if (screen.IsReady) GiveHint(mayHold: true);
    }

    /// <summary>The player has bought a part, so nothing needs to invite to it.</summary>
    public void EndInvitations()
    {
        m_firstPurchase.End();
        Game.Player.NumRacesUntilUpgradePrompt = k_noCountdown;
        if (screen.IsUpgradePromptOpen) DismissPrompt();
        Hints.ShowMessage1(false);
    }

    /// <summary>After a first part the player hears of the next vehicle: in a moment, or on the next visit.</summary>
    public IEnumerator ExplainAfterJoy()
    {
        if (Hints.Message2.HasBeenShown) yield break;
        yield return Wait.RealSeconds(k_joy);
        if (Game.RaceMode.HasLessons && screen.IsReady && MayExplain && !IsPopupShowing) Explain();
    }

    public void DismissPrompt()
    {
        Hints.ShowPrompt(false);
        screen.FocusOnPurchase();
        Game.Player.NumRacesUntilUpgradePrompt = k_noCountdown;
    }

    /// <summary>The player wants to look around first. The price of the part goes on breathing.</summary>
    public void DismissFirstHint() => Hints.ShowMessage1(false);

    public void EndExplanation()
    {
        Hints.ShowMessage2(false);
        screen.FocusOnPurchase();
        EventRouter.Global.RouteEvent(GameEventCode.Tutorial_TipSeen, Tip.NextVehicle);
    }

    private bool MayExplain => !Hints.Message2.HasBeenShown && screen.Unlock.UnlockNext.Owner.IsActive;

    /// <summary>True when there is a hint. The way back is always open: it closes the hint, or leads out.</summary>
    private bool GiveHint(bool mayHold)
    {
        bool isHeld = mayHold && Game.RaceMode.HasLessons && !IsPopupShowing && (ChooseHint() || ExplainLate());
        EventRouter.Global.RouteEvent(isHeld ? UIEventCode.TopBar_DisableAllButBack : UIEventCode.TopBar_EnableAll);
        screen.UpdateButtonNavigation();
        return isHeld;
    }

    private bool ChooseHint()
    {
        var player = Game.Player;
        if (!player.MayBuyParts)
        {
            Hints.PointToRace(screen.Choice.Truck.IsUnlocked);
            PromiseFirstPart();
            if (player.IsFirstTimeUser) EventRouter.Global.RouteEvent(GameEventCode.Tutorial_ScreenSeen, Game.k_vehicleSelectScreenName);
            player.IsFirstTimeUser = false;
            return true;
        }
        bool isNew = player.Truck is { UpgradeRatio: 0 };
        if (isNew && !Hints.Message1.HasBeenShown && player.HasLearntToDrive
            && screen.Choice.Truck is { IsUnlocked: true } chosen && chosen.CanAffordUpgrade(UpgradeLibrary.UpgradePart.Engine))
        {
            Hints.ShowMessage1(true);
            EventRouter.Global.RouteEvent(GameEventCode.Tutorial_TipSeen, Tip.Upgrade);
            return Hints.Message1.HasBeenShown = true;
        }
        if (isNew || Hints.Message1.HasBeenShown)
        {
            Hints.ShowPrompt(ShouldRemind());
            m_showingSCAnim = false;
            return screen.IsUpgradePromptOpen;
        }
        Hints.Message1.HasBeenShown = true;
        EventRouter.Global.RouteEvent(GameEventCode.Tutorial_TipSkipped, Tip.Upgrade);
        return false;
    }

    /// <summary>The first visit is a feast for the vehicle, and says what the next one will bring.</summary>
    private void PromiseFirstPart()
    {
        var engine = screen.Choice.Truck.EngineUpgrade;
        string part = UIUpgradeInfo.TitleOf(UpgradeLibrary.UpgradePart.Engine, engine.Level + 1);
        screen.Room?.Honour();
        screen.Praise.Keep(BraskCore.LocaliseFormat("GARAGE_PROMISE_TITLE", part), BraskCore.Localise("GARAGE_PROMISE_OPENS"));
    }

    /// <summary>When the coins suffice for more than one part, or the chosen vehicle is still locked, the keys begin where it is bought.</summary>
    private void InviteToBuy()
    {
        var truck = screen.Choice.Truck;
        if (!Hints.Message1.HasBeenShown) m_firstPurchase.Invite(truck, screen.m_upgradeInfoUIs, screen.Praise);
        if (truck.CanChooseUpgrade || !truck.IsUnlocked || Guide.Here.LeadsToGarage) screen.FocusOnPurchase();
    }

    private bool ShouldRemind()
    {
        var truck = screen.Choice.Truck;
        if (Game.Player.NumRacesUntilUpgradePrompt != 0 || !Hints.Message1.HasBeenShown || m_showingSCAnim || !truck.IsUnlocked) return false;
        var parts = truck.UpgradeComponents;
        int affordable = parts.Count(part => Game.Currency.CanAfford(part.CostForNextLevel));
        return affordable >= parts.Length - 1 && !Array.TrueForAll(parts, part => part.IsMaxLevel);
    }

    private bool ExplainLate()
    {
        if (MayExplain && screen.Choice.Truck is { IsUnlocked: true, HasTruckBeenUpgraded: true }) Explain();
        return screen.IsFTUEMessage2Open;
    }

    private void Explain()
    {
        if (screen.Choice.Next is not { } next) return;
        Hints.Introduce(next);
        Hints.ShowMessage2(true);
        Hints.Message2.HasBeenShown = true;
    }
}
