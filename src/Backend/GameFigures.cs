using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend;

/// <summary>Figures that whoever runs the service changes for all players.</summary>
public static class GameFigures
{
    public static Task Set(Database database, string name, string value) => database.Run(session =>
        session.Run($"INSERT INTO config (name, value) VALUES ({name}, {value}) ON CONFLICT (name) DO UPDATE SET value = excluded.value"));

    /// <returns>Whether it was another than the game's own.</returns>
    public static Task<bool> Reset(Database database, string name) => database.Run(session => session.Run($"DELETE FROM config WHERE name = {name}") > 0);
}
