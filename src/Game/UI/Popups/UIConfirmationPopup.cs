using Engine;

namespace BobbleRally;

/// <summary>Asks the player a question, or shows a message with a single button. The action happens only once, however often the button is pressed.</summary>
public sealed class UIConfirmationPopup : PopupBase<UIConfirmationPopup.ConfirmationPopupData>
{
    public const string k_popupConfirmationTitleKey = "POPUP_CONFIRMATION_QUESTION";

    public Label? ConfirmText { get; set; }
    public Label? CancelText { get; set; }
    public Button? CancelButton { get; set; }
    public UINavigationController? ConfirmNavigationController { get; set; }

    public class ConfirmationPopupData(string title, string body, Action? confirmAction = null, Action? cancelAction = null)
        : PopupData(title, body, confirmAction, cancelAction)
    {
        public string ConfirmButtonText { get; private set; } = "BUTTON_OK";
        public string CancelButtonText { get; private set; } = "BUTTON_CANCEL";
        public bool IsOneButton { get; private set; }
        public string ConfirmationEventString { get; private set; } = "";

        /// <summary>The player could lose something by saying yes, so no gets the focus.</summary>
        public bool IsRisky { get; init; }

        /// <summary>What the player should know before answering: icons, and the keys of short texts.</summary>
        public IReadOnlyList<(string Icon, string Text)> Facts { get; init; } = [];

        /// <summary>Adds what only this question shows.</summary>
        public Action<UIConfirmationPopup>? Dress { get; init; }

        public void SetOneButton(bool isOneButton) => IsOneButton = isOneButton;
        public void SetConfirmationText(string text) => ConfirmButtonText = text;
        public void SetCancelText(string text) => CancelButtonText = text;
        [ForPhones] public void SetConfirmationEventString(string text) => ConfirmationEventString = text;
    }

    public void OnConfirmButtonClicked()
    {
        if (ScreenCollection.CanPressButton()) Answer(Data?.ConfirmAction);
    }

    public override bool OnBackButton() => Handle(Data is { IsOneButton: true } ? OnConfirmButtonClicked : OnCancelButtonClicked);

    protected override void OnPopupDataRecieved(ConfirmationPopupData popupData)
    {
        if (popupData.Facts is not []) Frame!.AddFacts(popupData.Facts);
        LocaliseStringToTextComponent(ConfirmText, popupData.ConfirmButtonText);
        if (!popupData.IsOneButton) LocaliseStringToTextComponent(CancelText, popupData.CancelButtonText);
        else if (CancelButton.IsAlive()) CancelButton.Owner.SetActive(false);
        if (popupData is { IsRisky: true, IsOneButton: false } && CancelButton.IsAlive()) FirstSelectedUIObject = CancelButton;
        if (popupData.ConfirmationEventString.Length > 0) ConfirmNavigationController?.SetSubmissionEvent(popupData.ConfirmationEventString);
        popupData.Dress?.Invoke(this);
    }
}
