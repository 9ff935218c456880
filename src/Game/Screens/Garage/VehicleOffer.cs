/*
 * Keeps the real-money offer for the chosen vehicle, shows it and starts its purchase. Update
 * fetches the running offer into m_offer, on which IsRunning and Buy rely, so it has to run again
 * after another vehicle is chosen. Buy hands over to StorePurchase, and OnPurchaseEnded then
 * raises Bought or apologises.
 */
using Engine;

namespace BobbleRally;

/// <summary>A vehicle that is on offer for real money costs no gems meanwhile: the offer stands in the place of their price.</summary>
internal sealed class VehicleOffer(VehicleChoice choice)
{
    private Products.Product? m_offer;

    /// <summary>The chosen vehicle has become the player's.</summary>
    public event Action? Bought;

    public Button UpsellOfferButton { get; set; } = null!;
    public PrizeAmounts UpsellBundle { get; set; } = null!;
    public Label UpsellPriceLabel { get; set; } = null!;

    /// <summary>How many times its price it is worth.</summary>
    public Label ValueMultiplierText { get; set; } = null!;

    public bool IsRunning => m_offer != null;

    public void Update()
    {
        var offer = Game.Products.GetRunningOffer(choice.Truck);
        UpsellOfferButton.Owner.SetActive(offer != null);
        // An unchanged offer is neither filled in nor reported as shown again, however often
        // Update runs. When an offer has ended, null gets past this and clears the field.
        if (offer == m_offer) return;
        m_offer = offer;
        if (offer != null) Show(offer);
    }

    public void Buy()
    {
        if (m_offer is not { } offer || !ScreenCollection.CanPressButton()) return;
        string location = Game.RaceMode.GarageName.ToString();
        if (BraskCore.IsInternetAvailable) StorePurchase.Start(offer.ProductID, () => Game.Products.StartPurchase(offer.ProductID, location), OnPurchaseEnded);
        else Game.ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE", topic: "globe");
    }

    private void OnPurchaseEnded(StorePurchase.Result result)
    {
        // A vehicle that turns out to be owned counts as bought. Results other than these two and
        // Failed change nothing here.
        if (result is StorePurchase.Result.Bought or StorePurchase.Result.Owned) Bought?.Invoke();
        if (result != StorePurchase.Result.Failed) return;
        if (m_offer is { } offer) offer.CanStillBeShown = true;
        StorePurchase.Apologise();
    }

    private void Show(Products.Product offer)
    {
        UpsellBundle.Show(offer, choice.Truck);
        UpsellPriceLabel.Text = offer.FormattedPrice;
        ValueMultiplierText.Text = offer.ValueText;
        ValueMultiplierText.Owner.Parent!.SetActive(offer.ValueText != "");
        Game.Products.TellShown(offer, (int)Game.Products.GetTimeLeft(choice.Truck).TotalMinutes, Game.RaceMode.GarageName.ToString());
    }
}
