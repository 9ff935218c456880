namespace BobbleRally;

// What buttons, rows and others ask of the garage. The screen passes it on to the part that does it.
public sealed partial class UIVehicleScreen
{
    public bool IsFTUEMessage1Open => Hints.Message1.Owner.IsActive;
    public bool IsFTUEMessage2Open => Hints.Message2.Owner.IsActive;
    public bool IsUpgradePromptOpen => Hints.UpgradePrompt.Owner.IsActive;

    [ForPhones] public void EnableFTUERacePointerAndBlocker(bool enable) => Hints.PointToRace(enable);

    [ForPhones] public void EnableFTUEUpgradeMessage1(bool enable) => Hints.ShowMessage1(enable);

    [ForPhones] public void EnableFTUEUpgradeMessage2(bool enable) => Hints.ShowMessage2(enable);

    [ForPhones] public void EnableUpgradePrompt(bool enable) => Hints.ShowPrompt(enable);

    public void OnUpgradePromptDismissed() => m_lessons.DismissPrompt();

    public void OnFTUEFullOKClicked() => m_lessons.EndExplanation();

    public void OnUnlockThisClicked() => Unlock.BuyThis();

    public void OnUnlockVehicleClicked()
    {
        if (Choice.Truck.IsUnlocked) Unlock.BuyNext();
        else Unlock.BuyThis();
    }

    /// <summary>Asks before anything is paid. False when the gems don't suffice.</summary>
    [ForPhones] public bool TryUnlockVehicle(int index, int cost) => Unlock.TryBuy(index, cost);

    /// <summary>Nothing happens when the wallet refuses.</summary>
    [ForPhones] public void PurchaseVehicleByIndex(int index, int cost) => Unlock.Buy(index, cost);

    public void OnHowButtonClicked() => Unlock.ExplainHow();

    public void OnUpsellButtonClicked() => Offer.Buy();

    public void OnSelectButtonClicked() => m_raceStart.Start();

    [ForPhones] public void LoadSelectedAndSwitchTo(string screenName) => m_raceStart.LoadSelectedAndSwitchTo(screenName);

    [ForPhones] public void OnStageLoaded(bool levelChanged) => m_raceStart.OnStageLoaded(levelChanged);
}
