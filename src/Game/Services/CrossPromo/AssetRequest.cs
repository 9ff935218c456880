using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>A promotion's picture on its way here, and all requests that wait for it. They hear of its end, whatever that is.</summary>
internal sealed class AssetRequest
{
    public List<PromotionRequest> RequestResponders { get; } = [];

    /// <param name="onEnd">Before any of them hears of it.</param>
    public IEnumerator StartImageRequest(string url, Action onEnd)
    {
        bool isHere = PictureCache.Has(url);
        if (!isHere)
        {
            using var transfer = WebClient.Get(url);
            yield return transfer;
            // Reading a large picture takes longer than a frame has time.
            var reading = Task.Run(() => Texture.FromOutside(transfer.Bytes));
            yield return Wait.Until(() => reading.IsCompleted);
            isHere = reading.Result is { } picture && PictureCache.Here.Keep(url, transfer.Bytes, picture);
            if (!isHere) BraskCore.LogError($"CrossPromo: no picture has come from {url}. {transfer.Error ?? "What has come can't be shown or kept."}");
        }
        onEnd();
        foreach (var request in RequestResponders) request.State = isHere ? PromotionRequestState.HasConsumableResponse : PromotionRequestState.ReturnedFailure;
    }
}
