namespace BobbleRally;

/// <summary>Where messages reach this device while the game is closed.</summary>
public sealed class PushRegistrationRequest(string deviceToken) : ServiceRequest<bool>("RegisterForPushNotifications")
{
    protected override IReadOnlyDictionary<string, object?> Arguments => new Dictionary<string, object?> { ["pushId"] = deviceToken };

    protected override bool Read(ResponseHelper reply) => true;
}
