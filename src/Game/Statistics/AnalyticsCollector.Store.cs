namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    public void UpsellShown(OfferNews offer) => Log("UpsellShown", [.. ValuesOf(offer), ("Purchased", offer.IsPurchased ? "TRUE" : "FALSE")]);

    public void UpsellBought(OfferNews offer) => Log("Upsell.Bought", ValuesOf(offer));

    private static (string Key, object Value)[] ValuesOf(OfferNews offer) =>
        [("OfferTypeShown", offer.Type), ("CarType", offer.Vehicle), ("UpsellPrice", offer.Price), ("TimeRemaining", offer.Minutes), ("PurchaseLocation", offer.Location)];
}
