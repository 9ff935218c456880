using Engine;

namespace BobbleRally;

/// <summary>
/// Sends requests for promotions, and keeps one for each name. A request can be shown when its picture has arrived. Every request comes to an end,
/// also when the connection or the disk fails.
/// </summary>
public static class BraskCrossPromoExtensions
{
    private static DispatchCache Cache => World.Current.Own<DispatchCache>();

    /// <summary>Loads promotions that have arrived in an earlier run and haven't been shown yet.</summary>
    public static void InitCrossPromo(this CrossPromo client)
    {
        Cache.Load();
        client.InvalidatePromotionRequests(
            PromotionRequestState.Dispatched, PromotionRequestState.ReturnedFailure, PromotionRequestState.ReturnedSuccess, PromotionRequestState.Consumed);
    }

    public static void WriteRequestDispatchCacheToDisk(this CrossPromo client) => Cache.Save();

    public static void InvalidatePromotionRequests(this CrossPromo client, params ReadOnlySpan<PromotionRequestState> states)
    {
        foreach (var cached in Cache.Requests.Values.ToArray())
            if (states.Contains(cached.Request.State)) cached.Request.State = PromotionRequestState.Invalidated;
    }

    public static PromotionRequest GetOrCreatePromotionRequest(this CrossPromo client, PromotionContext context, string tag) =>
        (client.CanUseCache ? client.FindDispatchedPromotionRequest(context, tag) : null) ?? new PromotionRequest(context, tag);

    /// <summary>If the request is too old it becomes invalid, and its observers may send it again at once.</summary>
    /// <returns>Null when there was no such request.</returns>
    public static PromotionRequest? FindDispatchedPromotionRequest(this CrossPromo client, PromotionContext context, string tag)
    {
        if (!Cache.Requests.TryGetValue(PromotionRequest.NameOf(context, tag), out var cached)) return null;
        if (client.World.Time.UtcNow > cached.ExpirationDate) cached.Request.State = PromotionRequestState.Invalidated;
        return cached.Request;
    }

    /// <summary>To be called when the player has seen the promotion.</summary>
    public static void MarkPromotionRequestConsumed(this CrossPromo client, PromotionRequest request) => request.State = PromotionRequestState.Consumed;

    /// <summary>Replaces an earlier request of the same name.</summary>
    public static void DispatchPromotionRequest(this CrossPromo client, PromotionRequest request, TimeSpan validFor)
    {
        Action<bool, Action<bool, GetPromotionResponse?>> ask = request.Context switch
        {
            PromotionContext.Boot => client.GetStaticImagePromotion,
            PromotionContext.Button => client.GetVideoOrImagePromotion,
            _ => throw new ArgumentException($"There is no promotion for {request.Context}.", nameof(request)),
        };
        string service = client.World.Own<ServiceAccess>().Address;
        request.ResponseObject = null;
        Cache.Requests[request.Name] = new CachedPromotionRequest(request, client.World.Time.UtcNow + validFor);
        request.State = PromotionRequestState.Dispatched;
        ask(false, (success, response) =>
        {
            // If the player has gone to another one meanwhile, that has been asked anew.
            if (client.World.Own<ServiceAccess>().Address == service) Take(client, request, success, response);
        });
    }

    private static void Take(CrossPromo client, PromotionRequest request, bool success, GetPromotionResponse? response)
    {
        request.RequestComplete = true;
        // A response without a promotion means that the service has nothing to show to this player.
        request.ResponseObject = success && response?.Promotion != null ? response : null;
        request.State = success ? PromotionRequestState.ReturnedSuccess : PromotionRequestState.ReturnedFailure;
        if (request.ResponseObject?.Promotion is not { } promotion) return;
        promotion.AssetUrl = ServiceFiles.Locate(promotion.AssetUrl);
        if (promotion.ComputeAssetType() == PromotionAssetType.Image) FetchPicture(client, request, promotion.AssetUrl);
        else request.State = BraskMediaPlayer.CanPlay(promotion) ? PromotionRequestState.HasConsumableResponse : PromotionRequestState.ReturnedFailure;
    }

    // Several requests for the same picture share one download.
    private static void FetchPicture(CrossPromo client, PromotionRequest request, string address)
    {
        if (Cache.ActiveAssetRequests.TryGetValue(address, out var active))
        {
            active.RequestResponders.Add(request);
            return;
        }
        var asset = Cache.ActiveAssetRequests[address] = new AssetRequest { RequestResponders = { request } };
        client.Run(asset.StartImageRequest(address, onEnd: () => Cache.ActiveAssetRequests.Remove(address)));
    }
}
