using System.Globalization;
using System.Net;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Server;

/// <summary>What the operator asks for on the command line. README.md explains each option.</summary>
internal sealed record Options
{
    public const string k_databaseVariable = "BOBBLE_RALLY_DATABASE";

    private static readonly string[] s_known = ["--listen ADDRESS", "--port N", "--data DIR", "--proxy ADDRESS", "--test-accounts"];

    /// <summary>Something to do instead of running the service, with what belongs to it.</summary>
    public IReadOnlyList<string> Command { get; init; } = [];

    /// <summary>Only this machine, unless the operator wants otherwise.</summary>
    public IPAddress Address { get; private init; } = IPAddress.Loopback;

    public int Port { get; private init; } = 14850;

    /// <summary>Those on other machines. The service believes what they say of the callers behind them.</summary>
    public IReadOnlyList<IPNetwork> Proxies { get; private init; } = [];

    /// <summary>Where the file of the service lies when it has no database server.</summary>
    public string Folder { get; private init; } = "data";

    public string DatabaseFile => Path.Combine(Folder, "service.db");

    /// <summary>A PostgreSQL server. It may hold a password, so it doesn't come with the command, which every user of the machine can see.</summary>
    public string? Database { get; init; } = Environment.GetEnvironmentVariable(k_databaseVariable);

    /// <summary>Developers may log in as any member of a social network.</summary>
    public bool HasTestAccounts { get; private init; }

    /// <exception cref="OptionException"/>
    public static Options Read(string[] words)
    {
        var options = new Options();
        var rest = new Queue<string>(words);
        while (rest.TryDequeue(out string? name)) options = options.With(name, rest);
        return options;
    }

    /// <summary>Players of two services on one file wouldn't hear of each other, so the first one keeps it. With a database server they would.</summary>
    /// <returns>To be disposed of at the end; null with a database server.</returns>
    /// <exception cref="OptionException">Another service works there.</exception>
    public IDisposable? TakeFolder()
    {
        if (Database is { Length: > 0 }) return null;
        Directory.CreateDirectory(Folder);
        string sign = Path.Combine(Folder, "service.lock");
        if (!File.Exists(sign)) File.WriteAllBytes(sign, []);
        // Only to read: where nothing can be written, it is the database that says so.
        try { return new FileStream(sign, FileMode.Open, FileAccess.Read, FileShare.None); }
        catch (IOException) { throw new OptionException($"Another service is running with the database in {Folder}. Name another folder with --data DIR."); }
    }

    /// <exception cref="OptionException"/>
    public Database OpenDatabase()
    {
        if (Database is { Length: > 0 } connection)
        {
            // What exactly is wrong would show a part of it, and it may hold a password.
            try { return new PostgresDatabase(connection); }
            catch (ArgumentException) { throw new OptionException($"{k_databaseVariable} has to look like \"Host=db;Username=rally;Password=...\"."); }
        }
        // In the wrong folder, these would work on a new, empty one and say that all is well.
        if (Command is ["backup" or "set" or "give-back" or "remove", ..] && !File.Exists(DatabaseFile))
            throw new OptionException($"There is no {DatabaseFile}. Name the service's folder with --data DIR.");
        Directory.CreateDirectory(Folder);
        return new SqliteDatabase(DatabaseFile, readers: Math.Max(Environment.ProcessorCount / 2, 1));
    }

    private Options With(string name, Queue<string> rest) => name switch
    {
        "--listen" => this with { Address = IPAddress.TryParse(Text(name, rest), out var address) ? address
            : throw new OptionException("--listen needs an address such as 0.0.0.0.") },
        "--port" => this with { Port = int.TryParse(Text(name, rest), NumberStyles.None, CultureInfo.InvariantCulture, out int port) && port <= 65535 ? port
            : throw new OptionException("--port needs a number.") },
        "--data" => this with { Folder = Text(name, rest) },
        "--proxy" => this with { Proxies = [.. Proxies, ReadNetwork(Text(name, rest))] },
        "--test-accounts" => this with { HasTestAccounts = true },
        _ when !name.StartsWith("--", StringComparison.Ordinal) => this with { Command = [.. Command, name] },
        _ => throw new OptionException($"There is no option \"{name}\". There are {string.Join(", ", s_known)}."),
    };

    private static IPNetwork ReadNetwork(string text)
    {
        if (IPNetwork.TryParse(text, out var network)) return network;
        return IPAddress.TryParse(text, out var address) ? new IPNetwork(address, address.GetAddressBytes().Length * 8)
            : throw new OptionException("--proxy needs an address such as 10.0.0.5 or 10.0.0.0/24.");
    }

    private static string Text(string name, Queue<string> rest) =>
        rest.TryDequeue(out string? text) ? text : throw new OptionException($"{name} needs a value.");
}

internal sealed class OptionException(string message) : Exception(message);
