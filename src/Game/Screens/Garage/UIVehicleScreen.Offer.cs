/*
 * Sells the selected vehicle for real money while Game.Products has a running offer for it.
 * UpdateOffer shows or hides the button and keeps the offer in m_offer; a click starts the
 * purchase of that offer, and OnPurchaseEnded deals with the result.
 */
using Engine;

namespace BobbleRally;

// A vehicle that is on offer for real money costs no gems meanwhile: the offer stands in the place of their price.
public sealed partial class UIVehicleScreen
{
    private Products.Product? m_offer;

    public Button UpsellOfferButton { get; set; } = null!;
    public Bundle UpsellBundle { get; set; } = null!;
    public Label UpsellPriceLabel { get; set; } = null!;

    /// <summary>How many times its price it is worth.</summary>
    public Label ValueMultiplierText { get; set; } = null!;

    public void OnUpsellButtonClicked()
    {
        if (m_offer is not { } offer || !ScreenCollection.CanPressButton()) return;
        string location = Game.RaceMode.GarageName.ToString();
        if (BraskCore.IsInternetAvailable) StorePurchase.Start(offer.ProductID, () => Game.Products.StartPurchase(offer.ProductID, location), OnPurchaseEnded);
        else Game.ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE");
    }

    private void OnPurchaseEnded(StorePurchase.Result result)
    {
        // A vehicle that turns out to be owned already is welcomed like one just bought. Results
        // other than these and Failed end without a word.
        if (result is StorePurchase.Result.Bought or StorePurchase.Result.Owned) Welcome(m_selectedIndex);
        if (result != StorePurchase.Result.Failed) return;
        if (m_offer is { } offer) offer.CanStillBeShown = true;
        StorePurchase.Apologise();
    }

    private void UpdateOffer()
    {
        var offer = Game.Products.GetRunningOffer(m_selectedTruck);
        UpsellOfferButton.Owner.SetActive(offer != null);
        if (offer != null) UnlockThis.Owner.SetActive(false);
        // Visibility is set before this return, since the gem price may have been switched on
        // again under the same offer. Filling the bundle and reporting it as shown happen only
        // when the offer changes.
        if (offer == m_offer) return;
        m_offer = offer;
        if (offer != null) Show(offer);
    }

    private void Show(Products.Product offer)
    {
        UpsellBundle.Show(offer, m_selectedTruck);
        UpsellPriceLabel.Text = offer.FormattedPrice;
        UpsellLayout.ShowValue(ValueMultiplierText, offer);
        // The cast drops part minutes: 90 seconds left are reported as 1.
        Game.Products.TellShown(offer, (int)Game.Products.GetTimeLeft(m_selectedTruck).TotalMinutes, Game.RaceMode.GarageName.ToString());
    }
}
