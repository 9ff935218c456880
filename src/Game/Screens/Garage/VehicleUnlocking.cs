using Engine;

namespace BobbleRally;

/// <summary>
/// The ways to a vehicle that isn't the player's yet. It costs gems, the fewer the better the vehicle before it is, and nothing when all
/// parts of that one are at their best.
/// </summary>
internal sealed class VehicleUnlocking(VehicleChoice choice)
{
    private int m_unlockCost, m_unlockNextCost;

    /// <summary>A vehicle has become the player's; its index in the set.</summary>
    public event Action<int>? Unlocked;

    /// <summary>While no parts are sold, there is no way to the next vehicle either.</summary>
    public bool IsForLater { get; set; }

    /// <summary>How far the way to the next vehicle is. It shows beside the vehicle before it, and beside the locked vehicle itself.</summary>
    public Component UnlockNext { get; set; } = null!;
    public Bar UnlockBar { get; set; } = null!;
    public Label LevelTotalLabel { get; set; } = null!;
    public Label MaxLevelTotalLabel { get; set; } = null!;
    public Button UnlockNextButton { get; set; } = null!;

    /// <summary>In the place of the race button while the chosen vehicle is locked.</summary>
    public Component UnlockThis { get; set; } = null!;
    public Button UnlockVehicleButton { get; set; } = null!;
    public Button HowButton { get; set; } = null!;

    public void Enable(bool enable) => UnlockNextButton.IsInteractable = HowButton.IsInteractable = UnlockVehicleButton.IsInteractable = enable;

    public void UpdateButtons()
    {
        UnlockNextButton.Owner.SetActive(choice.IsNextLocked);
        m_unlockCost = choice.Truck.PurchaseCost;
        ShowPrice(UnlockVehicleButton, m_unlockCost, GarageLayout.UnlockStyle);
    }

    /// <param name="mayWin">The player is there to see that all parts are at their best, so the next vehicle comes.</param>
    public void UpdateWay(bool mayWin)
    {
        bool isNextLocked = choice.IsNextLocked;
        var (driven, wanted) = isNextLocked ? (choice.Truck, choice.Next) : (choice.Previous, choice.Truck);
        UnlockNext.Owner.SetActive(!IsForLater && driven is { IsUnlocked: true } && wanted is { IsUnlocked: false });
        if (!UnlockNext.Owner.IsActive) return;
        int levels = LevelsOnTheWay(driven!), most = driven!.UpgradeComponents.Length * driven.NumOfUpgradesBeforeSC;
        LevelTotalLabel.Text = Kit.Plain(levels);
        MaxLevelTotalLabel.Text = "/" + Kit.Plain(most);
        var place = UnlockNext.Owner.Require<Box>();
        place.Size = place.Size with { Y = isNextLocked ? GarageRows.NextHeight : GarageRows.WayHeight };
        UnlockNext.Owner.SetSiblingIndex(wanted!.Index + 1);
        UnlockBar.Value = (float)levels / most;
        if (!isNextLocked) return;
        m_unlockNextCost = wanted.PurchaseCost;
        ShowPrice(UnlockNextButton, m_unlockNextCost, GarageRows.UnlockNextStyle);
        if (levels >= most && mayWin) WinNextVehicle(wanted);
    }

    public void BuyThis() => TryBuy(choice.Index, m_unlockCost);

    public void BuyNext() => TryBuy(choice.Index + 1, m_unlockNextCost);

    /// <inheritdoc cref="Ask"/>
    public bool TryBuy(int index, int cost) => Ask(choice.Set.Trucks[index], cost, () => Buy(index, cost));

    /// <summary>Asks before anything is paid. False when the gems don't suffice.</summary>
    public static bool Ask(Truck truck, int cost, Action buy)
    {
        if (cost > Currency.GetBalance(Currency.k_premium))
        {
            Game.Player.OfferPremium(cost);
            return false;
        }
        Game.ScreenManager.OpenPopup("PurchasePopup", QuestionOf(truck, cost, buy));
        return true;
    }

    /// <summary>Its name and the price ask already, so the popup says instead what the vehicle is good at.</summary>
    public static UIConfirmationPopup.ConfirmationPopupData QuestionOf(Truck truck, int cost, Action buy)
    {
        string name = truck.LocalisedName;
        var question = new UIConfirmationPopup.ConfirmationPopupData(
            "~" + BraskCore.LocaliseFormat("POPUP_UNLOCK_TITLE", name), "~" + BraskCore.LocaliseFormat("POPUP_UNLOCK_BODY", name), buy)
        {
            Topic = new Snapshot(truck) { Ahead = 0.2f }.ToTopic(0.8f),
            Dress = popup => VehicleValues.AddTo(popup, truck),
        };
        question.SetConfirmationText("~" + Kit.Number(cost));
        question.SetCancelText("INVITE_CANCEL");
        return question;
    }

    /// <summary>Nothing happens when the wallet refuses.</summary>
    public void Buy(int index, int cost)
    {
        if (choice.Set.Trucks[index].Purchase(cost, Game.RaceMode.GarageName)) Unlocked?.Invoke(index);
    }

    public void ExplainHow()
    {
        string name = choice.Truck.LocalisedName, before = (choice.Previous ?? choice.Truck).LocalisedName;
        Game.ShowNews("BUTTON_HOW", "~" + BraskCore.LocaliseFormat("UNLOCK_HOW_EXPLANATION", before, name), topic: new Snapshot(choice.Truck).ToTopic());
        EventRouter.Global.RouteEvent(GameEventCode.Vehicle_HowToUnlock, choice.Truck);
    }

    // The levels that only a supercharged vehicle can have make up for no other part.
    private static int LevelsOnTheWay(Truck truck) => truck.UpgradeComponents.Sum(part => Math.Min(part.Level, truck.NumOfUpgradesBeforeSC));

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
        Unlocked?.Invoke(truck.Index);
    }
}
