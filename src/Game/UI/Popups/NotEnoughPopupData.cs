namespace BobbleRally;

/// <summary>What somebody lacks to pay for something, and what he may do about it.</summary>
/// <param name="truckType">The vehicle whose coins are missing; empty for none.</param>
public sealed class NotEnoughPopupData(
    string title, string body, int normalCurrency, int premiumCurrency, string truckType, Action? confirmAction, Action? cancelAction)
    : PopupData(title, body)
{
    public int NormalCurrency { get; } = normalCurrency;
    public int PremiumCurrency { get; } = premiumCurrency;
    public string TruckType { get; } = truckType;
    public Action? ConfirmAction { get; } = confirmAction;
    public Action? CancelAction { get; } = cancelAction;
    public string ConfirmationButtonText { get; private set; } = "BUTTON_USE";
    public string ConfirmationEventString { get; private set; } = "";

    public void SetConfirmationText(string text) => ConfirmationButtonText = text;
    public void SetConfirmationEventString(string eventString) => ConfirmationEventString = eventString;
}
