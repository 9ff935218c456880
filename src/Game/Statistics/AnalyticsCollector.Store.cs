/*
 * Reports offers shown and bought, and keeps stored counts of both for each type of offer.
 * PayloadOf reads these counts, so they must be raised before it runs.
 */
namespace BobbleRally;

// Offers for real money.
public sealed partial class AnalyticsCollector
{
    public void UpsellShown(OfferNews offer)
    {
        // Counts offers of all types, while NumberShown in the payload counts this type. If the
        // third offer is the second of its type, they are 3 and 2.
        int views = Usage.IncrementIntStat(UsageCounters.k_upsellViews, 1, bSave: true);
        Usage.IncrementIntStat(UsageCounters.k_upsellShown + offer.Type, 1, bSave: true);
        Log("UpsellShown", PayloadOf(offer).With("Purchased", offer.IsPurchased ? "TRUE" : "FALSE").With("NumberOfTimesViewed", views));
    }

    public void UpsellBought(OfferNews offer)
    {
        // This count isn't part of the event, whose NumberShown still tells how often the type was
        // shown.
        Usage.IncrementIntStat(UsageCounters.k_upsellBought + offer.Type, 1, bSave: true);
        Log("Upsell.Bought", PayloadOf(offer));
    }

    // A product that has just been bought is already included in NumProductsPurchased.
    private static Payload PayloadOf(OfferNews offer) => Basic
        .With("MadePurchaseBefore", Game.Currency.NumProductsPurchased > (offer.IsPurchased ? 1 : 0) ? "Yes" : "No")
        .With("OfferTypeShown", offer.Type)
        .With("CarType", offer.Vehicle)
        .With("UpsellPrice", offer.Price)
        .With("NumberShown", Usage.GetIntStat(UsageCounters.k_upsellShown + offer.Type, 0))
        .With("TimeRemaining", offer.Minutes)
        .With("PurchaseLocation", offer.Location);
}
