using Engine;

namespace BobbleRally;

/// <summary>Tells that the player is here, and with which version of the game.</summary>
public sealed class WakeUpRequest() : ServiceRequest<WakeUpRequest.Reply>(Game.k_serverWakeUpKey)
{
    /// <param name="IsVersionValid">The service still understands this version.</param>
    public readonly record struct Reply(bool IsVersionValid, string FriendCode, string ServerVersion);

    protected override IReadOnlyDictionary<string, object?> Arguments => new Dictionary<string, object?>
    {
        ["clientInformation"] = new Dictionary<string, object?>
        {
            ["utcTime"] = World.Current.Time.UtcNow.UtcDateTime,
            ["localTime"] = World.Current.Time.LocalNow.DateTime,
            ["version"] = Version.Parse(BraskCore.GetBundleVersion()).Build,
            ["platform"] = BraskCore.IsDeviceAmazon ? "Amazon" : "Android",
            ["languageCode"] = BraskCore.GetSystemLanguageString(),
        },
    };

    protected override Reply Read(ResponseHelper reply) =>
        new(reply.GetBool("validClientVersion", false), reply.GetString("friendCode", ""), reply.GetString("serverVersion", ""));
}
