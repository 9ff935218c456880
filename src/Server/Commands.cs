/*
 * Turns the words of the command line into one piece of work, runs it and prints the sentence that
 * it returns. Do picks the work before it opens the database, so an unknown command or a faulty
 * value ends in an OptionException without touching any data. Backup, GivenUpProfiles, Removal and
 * GameFigures do the work itself; the methods here put its result into words, or throw when no
 * player fits the friend code.
 */
using BobbleRally.Backend;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Server;

/// <summary>What the operator can do with the database, also while the service runs.</summary>
internal static class Commands
{
    public static async Task Do(Options options)
    {
        // A lone set only prints the figures, which come from the content folder, so it needs no
        // database.
        if (options.Command is ["set"])
        {
            Console.WriteLine(ReadFigures());
            return;
        }
        // The arms are tried from top to bottom, so a value in which FindFault finds something
        // throws here and doesn't reach the arm that stores it. The patterns also fix the number
        // of words: a path with a space must come as one argument.
        Func<Database, Task<string>> command = options.Command switch
        {
            ["backup", var path] => database => Save(database, path),
            ["restore", var path] => database => Load(database, path),
            ["set", var name, var value] when ReadFigures().FindFault(name, value) is { } fault => throw new OptionException(fault),
            ["set", var name, var value] => database => Set(database, name, value),
            ["set", var name] => database => Reset(database, name),
            ["give-back", var friendCode] => database => GiveBack(database, friendCode),
            ["remove", var friendCode] => database => Remove(database, friendCode),
            _ => throw new OptionException(
                "There are the commands backup FILE, restore FILE, give-back FRIENDCODE, remove FRIENDCODE, set, set NAME VALUE, and set NAME."),
        };
        await using var database = options.OpenDatabase();
        Console.WriteLine(await command(database));
    }

    private static FigureTable ReadFigures() => FigureTable.Read(ServiceHost.ContentFolder);

    private static async Task<string> Save(Database database, string path)
    {
        await Backup.Save(database, path);
        return $"Everything is in {path}.";
    }

    private static async Task<string> Load(Database database, string path)
    {
        await Backup.Load(database, path);
        return $"Everything is as it was in {path}.";
    }

    private static async Task<string> GiveBack(Database database, string friendCode) => await GivenUpProfiles.Offer(database, friendCode)
        ? "The game asks this player with which of the two to go on."
        : throw new OptionException($"No player with the friend code {friendCode} has given up a saved game.");

    private static async Task<string> Remove(Database database, string friendCode) => await Removal.Remove(database, friendCode) is { } name
        ? $"{name} is removed."
        : throw new OptionException($"No player has the friend code {friendCode}.");

    private static async Task<string> Set(Database database, string name, string value)
    {
        await GameFigures.Set(database, name, value);
        return $"{name} is {value} from each game's next start on.";
    }

    /// <summary>
    /// Unlike an unknown friend code, a name that wasn't set is no error: there is just nothing to
    /// take back.
    /// </summary>
    private static async Task<string> Reset(Database database, string name) =>
        await GameFigures.Reset(database, name) ? $"{name} is as the game has it, from its next start on." : $"{name} wasn't set.";
}
