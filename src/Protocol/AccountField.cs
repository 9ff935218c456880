namespace BobbleRally;

/// <summary>The player's account: friends, links to social networks, and what the service keeps beside the saved game.</summary>
public static class AccountField
{
    public const string k_friends = "friends";

    // Links to social networks.
    public const string k_statuses = "statuses";
    public const string k_systemId = "systemId";
    public const string k_active = "active";
    public const string k_expires = "expires";

    // The account's details.
    public const string k_currency1 = "currency1";
    public const string k_currency2 = "currency2";
    public const string k_currency3 = "currency3";
    public const string k_currency4 = "currency4";
    public const string k_virtualGoods = "virtualGoods";
    public const string k_location = "location";
    public const string k_city = "city";
    public const string k_country = "country";

    // So they are spelled on the line.
    public const string k_latitude = "latitide";
    public const string k_longitude = "longditute";

    /// <summary>Where news reach the player while the game isn't running.</summary>
    public const string k_pushId = "pushId";

    // The player's data: all of it, or what is to change in it.
    public const string k_data = "data";
    public const string k_update = "update";
    public const string k_clear = "clear";

    // Figures for all players: the one property that there is, and its content.
    public const string k_propertyShortCode = "propertyShortCode";
    public const string k_gameConfig = "GameConfig";
    public const string k_property = "property";
}
