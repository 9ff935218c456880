using Engine;

namespace BobbleRally;

public sealed partial class UIMapScreen
{
    /// <summary>Replaces the main button if the selected stage or its world is locked and can be bought.</summary>
    internal Button m_buyButton = null!;

    public void UpdateUnlockPanels()
    {
        foreach (var panel in m_setPanels) panel.UpdatePanel();
    }

    /// <summary>Updates the map after a stage or a world has been bought.</summary>
    public void UnlockLevel(StageInfo stage, bool setUnlock)
    {
        UpdateStagePanels();
        m_land?.UpdateGates();
        if (PanelOf(stage) is not { } panel) return;
        panel.UnlockStage();
        Choose(panel, atOnce: false);
        m_land?.ShowProgress(MarkReached(), atOnce: false);
        if (setUnlock) panel.Focus();
    }

    public void OnBuyButtonClicked()
    {
        if (m_selectedStage is not { IsLocked: true } panel) return;
        if (panel.LibrarySet!.IsLocked) m_setPanels.Find(sign => sign.Set == panel.LibrarySet)?.OnUnlockClicked();
        else AskToBuy(panel);
    }

    /// <summary>Unlocks the selected stage for gems. Nothing changes if the player can't pay.</summary>
    public void AttemptPurchase()
    {
        if (m_selectedStage is not { IsLocked: true } panel) return;
        if (panel.CanPurchase() != StageInfo.StagePurchaseResult.ReadyToProcess) Game.Player.OfferPremium(panel.Cost);
        else if (Game.Currency.RemoveFromBalance(new(Currency.k_premium, panel.Cost), "Track", panel.Info!.Name, useRainbow: true, logAnalytics: true))
        {
            panel.Purchase();
            panel.UnlockStage();
            Choose(panel, atOnce: false);
            panel.Focus();
        }
    }

    private void AskToBuy(UIMapLevelPanel panel) => Game.Ask(
        new("~" + BraskCore.LocaliseFormat("POPUP_UNLOCK_TITLE", panel.DisplayName),
            "~" + BraskCore.LocaliseFormat("POPUP_UNLOCK_BODY", panel.DisplayName), AttemptPurchase) { Topic = "route" },
        "~" + Kit.Number(panel.Cost), "INVITE_CANCEL", "PurchasePopup");

    /// <summary>If the player has enough gems, this offers to buy the stage. Otherwise, it explains what else unlocks it.</summary>
    private void OpenOrExplain(UIMapLevelPanel panel)
    {
        if (m_buyButton.Owner.IsSwitchedOn && PriceOf(panel) <= Currency.GetBalance(Currency.k_premium)) OnBuyButtonClicked();
        else SayWhatOpens(panel);
    }

    private static int PriceOf(UIMapLevelPanel panel) => panel.LibrarySet is { IsLocked: true } set ? set.Data.Cost : panel.Cost;

    private static void SayWhatOpens(UIMapLevelPanel panel) => Game.ShowNews("XP_LOCKED", "~" + StageCard.WhatOpens(panel), topic: "route");

    /// <summary>Removes the padlocks of newly unlocked stages, and moves the player's vehicle on.</summary>
    private void ShowWhatHasOpened()
    {
        foreach (var panel in m_levelPanels.FindAll(panel => panel.IsLocked && panel.Info!.IsOpen)) panel.UpdatePanel();
        var news = m_levelPanels.FindAll(panel => panel.JustUnlocked);
        foreach (var panel in news) panel.UnlockStage();
        if (Game.WelcomeToNewSet(ShowWhatHasOpened)) return;        // stars won in the new world count only from now on
        UpdateUnlockPanels();
        m_land?.UpdateGates();
        if ((FindWanted() ?? news.FirstOrDefault()) is { } next)
        {
            Choose(next, atOnce: false);
            next.Focus();
            m_land?.ShowProgress(MarkReached(), atOnce: false);
        }
        Game.Player.NextLevelInfo = null;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_UpdateStarCount);
    }

    /// <summary>The mark of the last stage before the first locked one.</summary>
    private float MarkReached() => m_levelPanels.TakeWhile(panel => panel is { IsLocked: false, JustUnlocked: false }).LastOrDefault()?.Mark ?? 0;

    private void ShowActions(UIMapLevelPanel panel)
    {
        var sign = m_setPanels.Find(sign => sign.Set == panel.LibrarySet);
        // A stage can't be bought in a set whose first vehicle the player hasn't received yet.
        bool canBuy = panel.IsLocked && (sign is { CanBeBought: true } || panel.LibrarySet is { IsLocked: false, IsNew: false });
        m_continueButton.Owner.SetActive(!panel.IsLocked);
        m_continueButton.Owner.Require<ButtonLook>().Caption!.Text = BraskCore.Localise(RacesAtOnce ? "HOME_PLAY" : "RESULT_NEXT_STAGE");
        m_garageButton.Owner.SetActive(!panel.IsLocked && RacesAtOnce);
        m_buyButton.Owner.SetActive(canBuy);
        if (canBuy) m_buyButton.Owner.Require<ButtonLook>().Caption!.Text = Kit.Number(PriceOf(panel));
    }
}
