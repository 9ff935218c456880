// Three short messages with one button each.
using Engine;

namespace BobbleRally;

/// <summary>Tells new players once that the game isn't finished yet.</summary>
public sealed class UIBetaPopup : PopupBase
{
    public const string k_name = "BetaPopup";

    private const string k_betaPopupShownKey = "BetaPopupShown";
    private const int k_betaPopupNotShown = 0, k_betaPopupShown = 1;

    public static bool ShouldShow => Game.State == Game.GameState.Beta && !IsShown;

    public static bool IsShown
    {
        get => BraskPlayerPrefs.GetInt(k_betaPopupShownKey, k_betaPopupNotShown) == k_betaPopupShown;
        set => BraskPlayerPrefs.SetInt(k_betaPopupShownKey, value ? k_betaPopupShown : k_betaPopupNotShown);
    }

    public void OnConfirmButtonClicked()
    {
        IsShown = true;
        ClosePopup();
    }

    public override bool OnBackButton() => Handle(OnConfirmButtonClicked);
}

/// <summary>
/// Tells the player that this version is too old to play with others. If there is a web page with a new version, the popup stays
/// open; otherwise, the player can go on alone.
/// </summary>
public sealed class UINewVersionPopup : PopupBase<UINewVersionPopup.NewVersionPopupData>
{
    public Label ConfirmText { get; set; } = null!;

    public sealed class NewVersionPopupData(string title, string body) : PopupData(title, body);

    // A service on another machine says what it likes. The way back from there leads past this popup.
    private static bool HasPage => Game.Data.StorePage != "" && ServiceMove.Place == null;

    public void OnConfirmButtonClicked()
    {
        if (HasPage) BraskCore.ShowWebPage(Game.Data.StorePage);
        else ClosePopup();
    }

    /// <summary>If this returns false, the player is asked whether to quit.</summary>
    public override bool OnBackButton()
    {
        if (!HasPage) ClosePopup();
        return !HasPage;
    }

    protected override void OnPopupDataRecieved(NewVersionPopupData popupData) =>
        LocaliseStringToTextComponent(ConfirmText, HasPage ? "BUTTON_GO_TO_PLAY_STORE" : "BUTTON_CONTINUE");
}

/// <summary>Tells the player that the online service will be closed.</summary>
public sealed class UISunsetPopup : PopupBase<UISunsetPopup.SunsetPopupData>
{
    public sealed class SunsetPopupData(string title, string body) : PopupData(title, body);

    public void OnConfirmButtonClicked() => ClosePopup();
}
