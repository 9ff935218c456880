using System.Globalization;
using System.Net;

namespace BobbleRally.Server;

/// <summary>What whoever runs the service asks for on the command line. README.md explains each option.</summary>
internal sealed record Options
{
    public const string k_databaseVariable = "BOBBLE_RALLY_DATABASE";

    private static readonly string[] s_known = ["--listen ADDRESS", "--port N", "--data DIR", "--test-accounts"];

    /// <summary>Only this machine, unless somebody wants otherwise.</summary>
    public IPAddress Address { get; private init; } = IPAddress.Loopback;

    public int Port { get; private init; } = 14850;

    /// <summary>Where the file of the service lies when it has no database server.</summary>
    public string Folder { get; private init; } = "data";

    /// <summary>Of a PostgreSQL server. It may hold a password, which is nobody's business who looks at the list of processes.</summary>
    public string? Database { get; init; } = Environment.GetEnvironmentVariable(k_databaseVariable);

    /// <summary>Developers may log in as anybody in a social network.</summary>
    public bool HasTestAccounts { get; private init; }

    /// <exception cref="OptionException"/>
    public static Options Read(string[] words)
    {
        var options = new Options();
        var rest = new Queue<string>(words);
        while (rest.TryDequeue(out string? name)) options = options.With(name, rest);
        return options;
    }

    private Options With(string name, Queue<string> rest) => name switch
    {
        "--listen" => this with { Address = IPAddress.TryParse(Text(name, rest), out var address) ? address : throw new OptionException("--listen needs an address such as 0.0.0.0.") },
        "--port" => this with { Port = int.TryParse(Text(name, rest), NumberStyles.None, CultureInfo.InvariantCulture, out int port) && port <= 65535 ? port : throw new OptionException("--port needs a number.") },
        "--data" => this with { Folder = Text(name, rest) },
        "--test-accounts" => this with { HasTestAccounts = true },
        _ => throw new OptionException($"There is no option \"{name}\". There are {string.Join(", ", s_known)}."),
    };

    private static string Text(string name, Queue<string> rest) => rest.TryDequeue(out string? text) ? text : throw new OptionException($"{name} needs a value.");
}

internal sealed class OptionException(string message) : Exception(message);
