/*
 * Builds a description of this device and game version, sends it through the base class's Send,
 * and turns the reply into a Reply. ServiceWakeUp sends it and passes the Data of the reply on to
 * the timers.
 */
using Engine;

namespace BobbleRally;

/// <summary>Tells the service that the player has arrived, and which version of the game runs.</summary>
public sealed class WakeUpRequest() : ServiceRequest<WakeUpRequest.Reply>(EventName.k_wakeUp)
{
    /// <param name="IsVersionValid">The service still understands this version.</param>
    /// <param name="Data">The complete reply, which also holds timers.</param>
    public readonly record struct Reply(bool IsVersionValid, string FriendCode, string ServerVersion, ResponseHelper Data);

    protected override IReadOnlyDictionary<string, object?> Arguments =>
        new Dictionary<string, object?> { [VisitField.k_clientInformation] = DescribeClient() };

    /// <summary>
    /// A reply without the version field counts as a refusal of this version, since the default is
    /// false.
    /// </summary>
    protected override Reply Read(ResponseHelper reply) => new(
        reply.GetBool(VisitField.k_validClientVersion, false),
        reply.GetString(PlayerField.k_friendCode, ""),
        reply.GetString(VisitField.k_serverVersion, ""),
        reply);

    private static Dictionary<string, object?> DescribeClient()
    {
        // The version sent is the third part alone: "1.4.7" gives 7. "1.4" has none, which Version
        // reports as -1, so Max makes it 0.
        var client = new Dictionary<string, object?>
        {
            [VisitField.k_utcTime] = World.Current.Time.UtcNow.UtcDateTime,
            [VisitField.k_localTime] = World.Current.Time.LocalNow.DateTime,
            [VisitField.k_version] = Math.Max(Version.Parse(BraskCore.GetBundleVersion()).Build, 0),
            [VisitField.k_platform] = BraskCore.IsDeviceAmazon ? "Amazon" : "Android",
            [VisitField.k_languageCode] = BraskCore.GetSystemLanguageString(),
        };
        // The key is left out altogether when the id is null or empty.
        if (Game.DeviceSupportsAdvertisements && BraskCore.AdvertisingIdentifier() is { Length: > 0 } id) client[VisitField.k_advertisingId] = id;
        return client;
    }
}
