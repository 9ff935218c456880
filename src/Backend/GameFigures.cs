using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend;

/// <summary>Figures that the operator changes for all players.</summary>
public static class GameFigures
{
    public static Task Set(Database database, string name, string value) => database.Run(session =>
        session.Run($"INSERT INTO config (name, value) VALUES ({name}, {value}) ON CONFLICT (name) DO UPDATE SET value = excluded.value"));

    /// <returns>Whether the figure had been changed.</returns>
    public static Task<bool> Reset(Database database, string name) => database.Run(session => session.Run($"DELETE FROM config WHERE name = {name}") > 0);
}
