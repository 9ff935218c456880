/*
 * Reads and changes the player's account at the service: saved data, push registration, linked
 * social accounts, friends and balances. Each public method makes one request, and the private
 * readers turn replies into the types of BraskBackend. Queries hand their callback null if the
 * request has failed, while changes report true or false and accept a null callback. Texts and
 * numbers missing from a reply become empty or 0, so an empty value doesn't tell of a failure.
 */
namespace BobbleRally;

public sealed partial class GameSparksBackend
{
    /// <summary>
    /// Shared by the requests without fields and by ReadSecureData, which hands it out as an empty
    /// inventory. An entry added to it would show up in all of them.
    /// </summary>
    private static readonly Dictionary<string, object?> s_noFields = [];

    public void GetPlayerData(Action<IReadOnlyDictionary<string, object?>?> callback) =>
        SendEvent(EventName.k_getUserData, s_noFields, reply => callback(reply.HasWorked ? reply.Data : null));

    public void SetPlayerData(IReadOnlyDictionary<string, object?> data, Action<bool>? callback) =>
        SendEvent(EventName.k_setUserData, new Dictionary<string, object?> { [AccountField.k_data] = data }, Tell(callback));

    /// <summary>
    /// Both parts travel in one event, so a single answer covers them.
    /// </summary>
    public void UpdatePlayerData(IReadOnlyDictionary<string, object?> upsert, IReadOnlyList<string> delete, Action<bool>? callback) =>
        SendEvent(
            EventName.k_updateUserData,
            new Dictionary<string, object?> { [AccountField.k_update] = upsert, [AccountField.k_clear] = delete },
            Tell(callback));

    public void RegisterForPushNotifications(string deviceToken, Action<bool>? callback) =>
        Send(RequestKind.k_pushRegistration, new Dictionary<string, object?> { [AccountField.k_pushId] = deviceToken }, Tell(callback));

    /// <summary>
    /// Execute takes separate callbacks for success and failure instead of one for a ClientReply,
    /// so Tell doesn't fit here.
    /// </summary>
    public void UnregisterForPushNotifications(Action<bool>? callback) =>
        Execute(EventName.k_removePushRegistration, s_noFields, _ => callback?.Invoke(true), (_, _) => callback?.Invoke(false), timeout: 0, persistent: false);

    public void DisconnectFromFacebook(Action<bool>? callback) => SocialDisconnect(SystemId.k_facebook, callback);

    public void DisconnectFromGameCenter(Action<bool>? callback) => SocialDisconnect(SystemId.k_gameCenter, callback);

    public void DisconnectFromPlayGameServices(Action<bool>? callback) => SocialDisconnect(SystemId.k_googlePlay, callback);

    public void GetSocialStatus(Action<BraskBackend.SocialStatus[]?> callback) =>
        Send(RequestKind.k_socialStatus, s_noFields, reply => callback(ReadList(reply, AccountField.k_statuses, ReadStatus)));

    public void GetFriendList(Action<BraskBackend.PublicPlayerData[]?> callback) =>
        Send(RequestKind.k_gameFriends, s_noFields, reply => callback(ReadList(reply, AccountField.k_friends, ReadPlayer)));

    public void GetSecurePlayerData(Action<BraskBackend.SecurePlayerData?> callback) =>
        Send(RequestKind.k_accountDetails, s_noFields, reply => callback(reply.HasWorked ? ReadSecureData(reply.Data) : null));

    /// <summary>
    /// HasWorked looks only for the name of the error in the reply, so even an error without a
    /// value gives false.
    /// </summary>
    private static Action<ClientReply> Tell(Action<bool>? callback) => reply => callback?.Invoke(reply.HasWorked);

    /// <summary>
    /// Null stands for a failed request. The array is filled at once, so the callback holds
    /// finished objects and not a query over the reply.
    /// </summary>
    private static T[]? ReadList<T>(ClientReply reply, string name, Func<ResponseHelper, T> read) =>
        reply.HasWorked ? [.. new ResponseHelper(reply.Data).GetParts(name).Select(read)] : null;

    /// <summary>
    /// The expiry is tested for null first, as the fallback of GetDateTime would look like a real
    /// date.
    /// </summary>
    private static BraskBackend.SocialStatus ReadStatus(ResponseHelper status) => new(
        status.GetString(AccountField.k_systemId, ""),
        status.GetBool(AccountField.k_active, false),
        status.Data!.GetValueOrDefault(AccountField.k_expires) is null ? null : status.GetDateTime(AccountField.k_expires, default));

    /// <summary>
    /// Also reads the owner of an account when a log-in is refused because of a switch.
    /// </summary>
    private static BraskBackend.PublicPlayerData ReadPlayer(ResponseHelper player) => new()
    {
        UserId = player.GetString(PlayerField.k_id, ""),
        DisplayName = player.GetString(PlayerField.k_displayName, ""),
        Online = player.GetBool(PlayerField.k_online, false),
        Achievements = ReadTexts(player, PlayerField.k_achievements),
    };

    private static BraskBackend.SecurePlayerData ReadSecureData(IReadOnlyDictionary<string, object?> data)
    {
        var reader = new ResponseHelper(data);
        // Without a location the cast gives null, and the helper then returns the fallbacks.
        // Latitude and longitude of 0 can therefore mean that the place is unknown.
        var place = new ResponseHelper(data.GetValueOrDefault(AccountField.k_location) as IReadOnlyDictionary<string, object?>);
        // A balance that is absent or no number counts as 0, and a fraction is cut off: 12.9
        // becomes 12.
        return new()
        {
            Currency1 = ReadBalance(data, AccountField.k_currency1),
            Currency2 = ReadBalance(data, AccountField.k_currency2),
            Currency3 = ReadBalance(data, AccountField.k_currency3),
            Currency4 = ReadBalance(data, AccountField.k_currency4),
            Achievements = ReadTexts(reader, PlayerField.k_achievements),
            Inventory = data.GetValueOrDefault(AccountField.k_virtualGoods) as IReadOnlyDictionary<string, object?> ?? s_noFields,
            City = place.GetString(AccountField.k_city, ""),
            Country = place.GetString(AccountField.k_country, ""),
            Latitude = place.GetFloat(AccountField.k_latitude, 0),
            Longitude = place.GetFloat(AccountField.k_longitude, 0),
        };
    }

    // Not read with GetInt, as a balance may exceed its range.
    private static long ReadBalance(IReadOnlyDictionary<string, object?> data, string name) =>
        data.GetValueOrDefault(name) is double balance ? (long)balance : 0;

    /// <summary>
    /// Entries that aren't texts are skipped: "a", 5, null, "b" gives "a" and "b".
    /// </summary>
    private static string[] ReadTexts(ResponseHelper reader, string name) => [.. reader.GetList<object>(name).OfType<string>()];

    /// <summary>
    /// A durable request is repeated until there is a reply, so the callback may come long after
    /// the call.
    /// </summary>
    private void SocialDisconnect(string systemId, Action<bool>? callback) =>
        Send(RequestKind.k_socialDisconnect, new Dictionary<string, object?> { [AccountField.k_systemId] = systemId }, Tell(callback), isDurable: true);
}
