namespace BobbleRally;

public sealed partial class GameSparksBackend
{
    private static readonly Dictionary<string, object?> s_noFields = [];

    public void GetPlayerData(Action<IReadOnlyDictionary<string, object?>?> callback) =>
        SendEvent("GetUserData", s_noFields, reply => callback(reply.HasWorked ? reply.Data : null));

    public void SetPlayerData(IReadOnlyDictionary<string, object?> data, Action<bool>? callback) =>
        SendEvent("SetUserData", new Dictionary<string, object?> { ["data"] = data }, Tell(callback));

    public void UpdatePlayerData(IReadOnlyDictionary<string, object?> upsert, IReadOnlyList<string> delete, Action<bool>? callback) =>
        SendEvent("UpdateUserData", new Dictionary<string, object?> { ["update"] = upsert, ["clear"] = delete }, Tell(callback));

    public void RegisterForPushNotifications(string deviceToken, Action<bool>? callback) =>
        Send(".PushRegistrationRequest", new Dictionary<string, object?> { ["pushId"] = deviceToken }, Tell(callback));

    public void UnregisterForPushNotifications(Action<bool>? callback) =>
        Execute("RemovePushRegistration", s_noFields, _ => callback?.Invoke(true), (_, _) => callback?.Invoke(false), timeout: 0, persistent: false);

    public void DisconnectFromFacebook(Action<bool>? callback) => SocialDisconnect("FB", callback);

    public void DisconnectFromGameCenter(Action<bool>? callback) => SocialDisconnect("GC", callback);

    public void DisconnectFromPlayGameServices(Action<bool>? callback) => SocialDisconnect("GY", callback);

    public void GetSocialStatus(Action<BraskBackend.SocialStatus[]?> callback) =>
        Send(".SocialStatusRequest", s_noFields, reply => callback(ReadList(reply, "statuses", ReadStatus)));

    public void GetFriendList(Action<BraskBackend.PublicPlayerData[]?> callback) =>
        Send(".ListGameFriendsRequest", s_noFields, reply => callback(ReadList(reply, "friends", ReadPlayer)));

    public void GetSecurePlayerData(Action<BraskBackend.SecurePlayerData?> callback) =>
        Send(".AccountDetailsRequest", s_noFields, reply => callback(reply.HasWorked ? ReadSecureData(reply.Data) : null));

    private static Action<ClientReply> Tell(Action<bool>? callback) => reply => callback?.Invoke(reply.HasWorked);

    private static T[]? ReadList<T>(ClientReply reply, string name, Func<ResponseHelper, T> read) =>
        reply.HasWorked ? [.. new ResponseHelper(reply.Data).GetParts(name).Select(read)] : null;

    private static BraskBackend.SocialStatus ReadStatus(ResponseHelper status) => new(
        status.GetString("systemId", ""),
        status.GetBool("active", false),
        status.Data!.GetValueOrDefault("expires") is null ? null : status.GetDateTime("expires", default));

    private static BraskBackend.PublicPlayerData ReadPlayer(ResponseHelper player) => new()
    {
        UserId = player.GetString("id", ""),
        DisplayName = player.GetString("displayName", ""),
        Online = player.GetBool("online", false),
        Achievements = ReadTexts(player, "achievements"),
    };

    private static BraskBackend.SecurePlayerData ReadSecureData(IReadOnlyDictionary<string, object?> data)
    {
        var reader = new ResponseHelper(data);
        var place = new ResponseHelper(data.GetValueOrDefault("location") as IReadOnlyDictionary<string, object?>);
        return new()
        {
            Currency1 = ReadBalance(data, "currency1"),
            Currency2 = ReadBalance(data, "currency2"),
            Currency3 = ReadBalance(data, "currency3"),
            Currency4 = ReadBalance(data, "currency4"),
            Achievements = ReadTexts(reader, "achievements"),
            Inventory = data.GetValueOrDefault("virtualGoods") as IReadOnlyDictionary<string, object?> ?? s_noFields,
            City = place.GetString("city", ""),
            Country = place.GetString("country", ""),
            Latitude = place.GetFloat("latitide", 0),           // the service spells it so
            Longitude = place.GetFloat("longditute", 0),
        };
    }

    // Not read with GetInt, as a balance may exceed its range.
    private static long ReadBalance(IReadOnlyDictionary<string, object?> data, string name) =>
        data.GetValueOrDefault(name) is double balance ? (long)balance : 0;

    private static string[] ReadTexts(ResponseHelper reader, string name) => [.. reader.GetList<object>(name).OfType<string>()];

    private void SocialDisconnect(string systemId, Action<bool>? callback) =>
        Send(".SocialDisconnectRequest", new Dictionary<string, object?> { ["systemId"] = systemId }, Tell(callback), isDurable: true);
}
