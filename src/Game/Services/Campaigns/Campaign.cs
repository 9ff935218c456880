using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Engine;

namespace BobbleRally;

/// <summary>The data of a campaign, as the service describes it.</summary>
public sealed record CampaignData
{
    public string Id { get; init; } = "";
    public string Name { get; init; } = "";
    public string Description { get; init; } = "";

    /// <summary>The address of the picture or film.</summary>
    public string AssetUrl { get; init; } = "";
    public string AppId { get; init; } = "";

    /// <summary>The name of a <see cref="Campaign.ContentType"/>.</summary>
    public string ContentType { get; init; } = "";

    /// <summary>The name of a <see cref="Campaign.IntentType"/>.</summary>
    public string Intent { get; init; } = "";

    public string AppleStoreUrl { get; init; } = "";
    public string AndroidStoreUrl { get; init; } = "";
    public string AmazonStoreUrl { get; init; } = "";
    public long TimeActivated { get; init; }
    public long DeactivationTime { get; init; }
    public int DurationHours { get; init; }
    public long TimeCreated { get; init; }

    /// <summary>JSON for the screen that shows the campaign.</summary>
    public string CustomData { get; init; } = "";
}

/// <summary>A message to players, for their inbox or to be shown between two screens.</summary>
public sealed class Campaign : Component
{
    private Texture? m_creativeTexture;

    public enum ContentType { Image, YoutubeVideo, Unknown }

    public enum IntentType { ShowAnywhere, InboxMessage, Interstitial, Unknown }

    public CampaignData Data { get; private set; } = new();

    public ContentType CreativeType => Read(Data.ContentType, ContentType.Unknown);

    public IntentType Intent => Read(Data.Intent, IntentType.Unknown);

    [ForPhones] public bool IsCreativeTextureLoaded => m_creativeTexture != null;

    public void SetCampaignData(CampaignData data) => Data = data;

    /// <returns>The default when the campaign has no such data.</returns>
    [ForPhones] public T? GetCustomData<T>(JsonTypeInfo<T> layout) => Data.CustomData == "" ? default : JsonSerializer.Deserialize(Data.CustomData, layout);

    /// <param name="onComplete">Gets the picture, or null if it can't be loaded. Never called for a film.</param>
    public void GetCreativeTexture(Action<Texture?> onComplete)
    {
        if (CreativeType == ContentType.Image) Run(FetchCreative(onComplete));
        else BraskCore.LogWarning("Creative is a video or unknown type.");
    }

    public string GetTargetUrl() => StoreLinks.Choose(Data.AppleStoreUrl, Data.AndroidStoreUrl, Data.AmazonStoreUrl);

    public void OpenTargetUrl() => StoreLinks.Open(GetTargetUrl());

    private IEnumerator FetchCreative(Action<Texture?> onComplete)
    {
        if (m_creativeTexture == null)
        {
            using var transfer = WebClient.Get(Data.AssetUrl);
            yield return transfer;
            m_creativeTexture = Texture.FromOutside(transfer.Bytes);
            if (m_creativeTexture == null) BraskCore.LogError($"Error getting Creative image! Error message: {transfer.Error ?? "this is no picture"}");
        }
        onComplete(m_creativeTexture);
    }

    private static T Read<T>(string name, T unknown) where T : struct, Enum
    {
        if (Enum.GetNames<T>().Contains(name)) return Enum.Parse<T>(name);
        BraskCore.Log($"Unknown {typeof(T).Name} {name}");
        return unknown;
    }
}
