namespace BobbleRally;

/// <summary>An offer for real money has been shown or bought.</summary>
/// <param name="Type">"CarUpsell" or "Set2Upsell".</param>
/// <param name="Vehicle">Empty for a whole set.</param>
/// <param name="Minutes">How long it still holds.</param>
/// <param name="Location">The screen where it stood.</param>
public sealed record OfferNews(string Type, string Vehicle, string Price, int Minutes, string Location, bool IsPurchased);
