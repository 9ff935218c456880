using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Events;

/// <summary>Figures of the game that the operator has changed for all players. Values are texts, also numbers.</summary>
internal static class Configuration
{
    private const string k_name = AccountField.k_gameConfig;

    public static JsonObject Get(Call call)
    {
        if (call.Arguments.Text(AccountField.k_propertyShortCode) != k_name) throw new Refusal("There is no such property.");
        var values = call.Session.All($"SELECT name, value FROM config ORDER BY name", row => (Name: row.GetString(0), Value: row.GetString(1)));
        var property = new JsonObject();
        foreach (var (name, value) in values) property[name] = value;
        return new() { [AccountField.k_property] = property };
    }
}
