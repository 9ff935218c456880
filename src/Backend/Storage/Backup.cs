using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;

namespace BobbleRally.Backend.Storage;

/// <summary>All that a database holds, in one file. It is the same for SQLite and PostgreSQL, so players can also move from one to the other.</summary>
public static class Backup
{
    /// <summary>Saves the database as it is in this moment. Players can go on meanwhile.</summary>
    /// <exception cref="IOException">There is such a file already, or it would have no name.</exception>
    public static async Task Save(Database database, string path)
    {
        if (Path.GetFileName(path) == "" || Directory.Exists(path)) throw new IOException("A backup needs the name of a new file.");
        if (File.Exists(path)) throw new IOException($"There is a file {path} already.");
        string unfinished = path + ".part";
        File.Delete(unfinished);
        try
        {
            await using (var copy = new SqliteDatabase(unfinished)) await Move(database, copy, copy);
            // All that it holds is in the one file by now.
            File.Move(unfinished, path);
        }
        finally { File.Delete(unfinished); }
    }

    /// <exception cref="IOException">The database has players already, or there is no such backup.</exception>
    public static async Task Load(Database database, string path)
    {
        if (!File.Exists(path)) throw new IOException($"There is no file {path}.");
        if (await database.Ask(session => session.Any($"SELECT 1 FROM players WHERE is_house = 0")))
            throw new IOException("This database has players already. A backup needs an empty one.");
        string folder = Directory.CreateTempSubdirectory().FullName, work = Path.Combine(folder, "backup.db");
        try
        {
            // An older backup has to be brought up to date first, and its file stays as it is.
            File.Copy(path, work);
            if (!IsOfService(work)) throw new IOException($"{path} is no backup of this service.");
            await using var copy = new SqliteDatabase(work);
            await Move(copy, database, copy);
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    // An empty file would do for a new database, and be taken for one without players.
    private static bool IsOfService(string path)
    {
        using var file = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        file.Open();
        return new Session(file).Any($"SELECT 1 FROM sqlite_master WHERE name = 'steps'");
    }

    /// <param name="copy">One of the two: it can tell which tables there are.</param>
    private static async Task Move(Database from, Database to, SqliteDatabase copy)
    {
        var tables = await copy.Run(ListTables);
        await from.Ask(source =>
        {
            to.Run(target => Move(source, target, tables)).GetAwaiter().GetResult();
            return true;
        });
    }

    // In the order in which they were made: players come before what belongs to them.
    private static List<(string Name, List<string> Columns)> ListTables(Session session) =>
        session.All($"SELECT name FROM sqlite_master WHERE type = 'table' AND name <> 'steps' ORDER BY rowid", row => row.GetString(0))
            .ConvertAll(table => (table, session.All($"SELECT name FROM pragma_table_info({table})", row => row.GetString(0))));

    private static void Move(Session source, Session target, List<(string Name, List<string> Columns)> tables)
    {
        // Each new database brings some rows along.
        foreach (var (table, _) in Enumerable.Reverse(tables)) target.Run(Statement($"DELETE FROM {table}"));
        foreach (var (table, columns) in tables)
        {
            string names = string.Join(", ", columns), places = string.Join(", ", columns.Select((_, number) => $"{{{number}}}"));
            source.Each(Statement($"SELECT {names} FROM {table}"), row =>
            {
                var values = new object[columns.Count];
                row.GetValues(values);
                target.Run(Statement($"INSERT INTO {table} ({names}) VALUES ({places})", values));
            });
        }
    }

    // The names in it are those of our own tables.
    private static FormattableString Statement(string text, params object[] values) => FormattableStringFactory.Create(text, values);
}
