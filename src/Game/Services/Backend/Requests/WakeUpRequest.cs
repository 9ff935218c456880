using Engine;

namespace BobbleRally;

/// <summary>Tells the service that the player has arrived, and which version of the game runs.</summary>
public sealed class WakeUpRequest() : ServiceRequest<WakeUpRequest.Reply>(Game.k_serverWakeUpKey)
{
    /// <param name="IsVersionValid">The service still understands this version.</param>
    /// <param name="Data">The complete reply, which also holds timers.</param>
    public readonly record struct Reply(bool IsVersionValid, string FriendCode, string ServerVersion, ResponseHelper Data);

    protected override IReadOnlyDictionary<string, object?> Arguments => new Dictionary<string, object?> { ["clientInformation"] = DescribeClient() };

    protected override Reply Read(ResponseHelper reply) =>
        new(reply.GetBool("validClientVersion", false), reply.GetString("friendCode", ""), reply.GetString("serverVersion", ""), reply);

    private static Dictionary<string, object?> DescribeClient()
    {
        var client = new Dictionary<string, object?>
        {
            ["utcTime"] = World.Current.Time.UtcNow.UtcDateTime,
            ["localTime"] = World.Current.Time.LocalNow.DateTime,
            ["version"] = Math.Max(Version.Parse(BraskCore.GetBundleVersion()).Build, 0),
            ["platform"] = BraskCore.IsDeviceAmazon ? "Amazon" : "Android",
            ["languageCode"] = BraskCore.GetSystemLanguageString(),
        };
        if (Game.DeviceSupportsAdvertisements && BraskCore.AdvertisingIdentifier() is { Length: > 0 } id) client["ADID"] = id;
        return client;
    }
}
