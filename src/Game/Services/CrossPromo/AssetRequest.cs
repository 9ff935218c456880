using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>The download of a promotion's picture, and all requests that wait for it. They are told when it ends, even if it has failed.</summary>
internal sealed class AssetRequest
{
    public List<PromotionRequest> RequestResponders { get; } = [];

    /// <param name="onEnd">Called before the waiting requests are told.</param>
    public IEnumerator StartImageRequest(string url, Action onEnd)
    {
        bool isHere = PictureCache.Here.Find(url) != null;
        if (!isHere)
        {
            using var transfer = WebClient.Get(url);
            yield return transfer;
            // Decoding a large picture would take longer than a frame.
            var reading = Task.Run(() => Texture.FromOutside(transfer.Bytes));
            yield return Wait.Until(() => reading.IsCompleted);
            isHere = reading.Result is { } picture && PictureCache.Here.Keep(url, transfer.Bytes, picture);
            if (!isHere) BraskCore.LogError($"CrossPromo: no picture has come from {url}. {transfer.Error ?? "What has come can't be shown or kept."}");
        }
        onEnd();
        foreach (var request in RequestResponders) request.State = isHere ? PromotionRequestState.HasConsumableResponse : PromotionRequestState.ReturnedFailure;
    }
}
