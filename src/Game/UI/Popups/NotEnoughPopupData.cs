namespace BobbleRally;

/// <summary>What the player lacks to pay for something, and the actions that the popup offers.</summary>
/// <param name="truckType">The vehicle whose coins are missing, or empty.</param>
public sealed class NotEnoughPopupData(
    string title, string body, int normalCurrency, int premiumCurrency, string truckType, Action? confirmAction, Action? cancelAction)
    : PopupData(title, body, confirmAction, cancelAction)
{
    public int NormalCurrency { get; } = normalCurrency;
    public int PremiumCurrency { get; } = premiumCurrency;
    public string TruckType { get; } = truckType;
    public string ConfirmationButtonText { get; private set; } = "BUTTON_USE";
    public string ConfirmationEventString { get; private set; } = "";

    public void SetConfirmationText(string text) => ConfirmationButtonText = text;
    [ForPhones] public void SetConfirmationEventString(string eventString) => ConfirmationEventString = eventString;
}
