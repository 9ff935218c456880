/*
 * Keeps a saved flag for each index and sets that of index 0 when the player continues or goes
 * back. Both ways run through OnContinueButtonClicked.
 */
namespace BobbleRally;

/// <summary>Explains, once, what a supercharged vehicle is.</summary>
public sealed class UISuperchargedFtuePopup : PopupBase<UISuperchargedFtuePopup.SuperchargedFtuePopupData>
{
    public const string k_name = "SuperchargedUnlockPopup";

    private const int k_popupDefault = 0, k_popupShown = 1;

    public sealed class SuperchargedFtuePopupData(string title, string body, Action? confirmAction) : PopupData(title, body, confirmAction);

    /// <summary>
    /// An index that has never been saved reads as 0, so it counts as not shown.
    /// </summary>
    public static bool IsShown(int index) => BraskPlayerPrefs.GetInt(KeyOf(index), k_popupDefault) == k_popupShown;

    public static void SetShown(int index, bool shown) => BraskPlayerPrefs.SetInt(KeyOf(index), shown ? k_popupShown : k_popupDefault);

    public void OnContinueButtonClicked() => Answer(() =>
    {
        // Saved before the action runs, so that the action already finds IsShown(0) true.
        SetShown(0, true);
        Data?.ConfirmAction?.Invoke();
    });

    public override bool OnBackButton() => Handle(OnContinueButtonClicked);

    private static string KeyOf(int index) => "SCFtue" + Kit.Plain(index);
}
