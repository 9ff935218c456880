using System.Globalization;
using BobbleRally.Drov;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>What the player asks for on the command line. README.md explains each option.</summary>
internal sealed record Options
{
    private static readonly string[] s_known =
    [
        "--data DIR", "--size WIDTHxHEIGHT", "--fullscreen", "--quality 0|1|2", "--mute", "--seed N", "--tv", "--headless",
        "--agent [PORT]", "--backend ADDRESS", "--profile NAME",
        "--dev, and with --dev: --scene NAME, --stage NAME, --vehicle NAME, --bench STAGE",
    ];

    /// <summary>The folder with the players who have told their names.</summary>
    public const string k_profiles = "profiles";

    private static readonly string[] s_forDevelopers = ["--scene", "--stage", "--vehicle", "--bench"];

    // For a new user the system's folder may not be there yet.
    private static string OwnFolder =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);

    public WorldSetup World { get; private init; } = new()
    {
        DataFolder = Path.Combine(OwnFolder, "BobbleRally"),
        Seed = (ulong)Random.Shared.NextInt64(),
        LoadsInBackground = true,
    };

    public WindowSetup Window { get; private init; } = new() { Title = "Bobble Rally", GrowsWithDisplay = true };
    public bool IsMuted { get; private init; }
    public bool IsForTV { get; private init; }
    public bool IsHeadless { get; private init; }

    /// <summary>What all players on this machine share.</summary>
    public string SharedFolder { get; private init; } = "";

    /// <summary>None: the online service that the player has chosen in the game.</summary>
    public Uri? Backend { get; private init; }

    /// <summary>None: the only player, or the first.</summary>
    public string? Profile { get; private init; }

    /// <summary>None: no other program can drive the game.</summary>
    public int? AgentPort { get; private init; }

    public bool IsForDevelopers { get; private init; }
    public string Scene { get; private init; } = GameScenes.First;

    /// <summary>None: the menus.</summary>
    public string? Stage { get; private init; }

    /// <summary>None: the starter.</summary>
    public string? Vehicle { get; private init; }

    /// <summary>The stage is there to measure how fluent the game is.</summary>
    public bool IsBench { get; private init; }

    /// <summary>Refuses whatever it doesn't understand: a slip of the finger mustn't start another game than meant.</summary>
    /// <exception cref="OptionException"/>
    public static Options Read(string[] words)
    {
        var options = new Options();
        var rest = new Queue<string>(words);
        while (rest.TryDequeue(out string? name)) options = options.With(name, rest);
        string? early = s_forDevelopers.FirstOrDefault(words.Contains);
        return early == null || options.IsForDevelopers ? options.InProfile() : throw new OptionException($"{early} works only together with --dev.");
    }

    private Options With(string name, Queue<string> rest) => name switch
    {
        "--data" => this with { World = World with { DataFolder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(Text(name, "a folder", rest))) } },
        "--size" => this with { Window = WithSize(Text(name, "a size such as 1280x720", rest)) },
        "--fullscreen" => this with { Window = Window with { IsFullscreen = true } },
        "--quality" => this with { World = World with { Quality = (int)Number(name, 0, 2, rest) } },
        "--mute" => this with { IsMuted = true },
        "--seed" => this with { World = World with { Seed = Number(name, 0, ulong.MaxValue, rest) } },
        "--tv" => this with { IsForTV = true },
        "--headless" => this with { IsHeadless = true, World = World with { LoadsInBackground = false } },
        "--agent" => this with { AgentPort = HasValue(rest) ? (int)Number(name, 1, 65535, rest) : Server.DefaultPort },
        "--backend" => this with { Backend = BackendAt(Text(name, "an address such as rally.example.org", rest)) },
        "--profile" => this with { Profile = ProfileCalled(Text(name, "a name", rest)) },
        "--dev" => this with { IsForDevelopers = true },
        "--scene" => this with { Scene = Text(name, "a name", rest) },
        "--stage" => this with { Stage = Text(name, "a name", rest) },
        "--bench" => this with { IsBench = true, Stage = Text(name, "a name", rest), Window = Window with { IsUncapped = true } },
        "--vehicle" => this with { Vehicle = Text(name, "a name", rest) },
        _ => throw new OptionException($"There is no option \"{name}\". There are {string.Join(", ", s_known)}."),
    };

    // Each player has a folder of their own, with progress and settings.
    private Options InProfile()
    {
        string shared = World.DataFolder!;
        return this with
        {
            SharedFolder = shared,
            World = Profile == null ? World : World with { DataFolder = FolderOf(Profile, Path.Combine(shared, k_profiles)) },
        };
    }

    // On Windows, some names mean devices in any folder. Players may take their progress there; whoever has such a folder elsewhere keeps it.
    private static string FolderOf(string profile, string all)
    {
        string folder = Path.Combine(all, profile);
        return IsDevice(profile) && (OperatingSystem.IsWindows() || !Directory.Exists(folder)) ? folder + "~" : folder;
    }

    private static bool IsDevice(string name) => name.ToUpperInvariant() switch
    {
        "CON" or "PRN" or "AUX" or "NUL" => true,
        ['C', 'O', 'M', >= '0' and <= '9'] or ['L', 'P', 'T', >= '0' and <= '9'] => true,
        _ => false,
    };

    private static string ProfileCalled(string name) =>
        name.Length <= 40 && name.All(letter => char.IsLetterOrDigit(letter) || letter is '-' or '_')
            ? name
            : throw new OptionException("--profile needs a name of letters and digits.");

    private static Uri BackendAt(string text) =>
        Invitation.FindService(text) ?? throw new OptionException($"--backend needs an address such as rally.example.org, not \"{text}\".");

    private WindowSetup WithSize(string text)
    {
        var sides = text.Split('x').Select(side => int.TryParse(side, NumberStyles.None, CultureInfo.InvariantCulture, out int pixels) ? pixels : 0);
        return sides.ToArray() is [>= 320 and <= 16384 and var width, >= 180 and <= 16384 and var height]
            ? Window with { Width = width, Height = height, GrowsWithDisplay = false }
            : throw new OptionException($"--size needs a size such as 1280x720, not \"{text}\".");
    }

    private static ulong Number(string name, ulong least, ulong most, Queue<string> rest)
    {
        string text = Text(name, $"a number from {least} to {most}", rest);
        return ulong.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out ulong number) && number >= least && number <= most
            ? number
            : throw new OptionException($"{name} needs a number from {least} to {most}, not \"{text}\".");
    }

    private static string Text(string name, string what, Queue<string> rest) =>
        HasValue(rest) ? rest.Dequeue() : throw new OptionException($"{name} needs {what}.");

    private static bool HasValue(Queue<string> rest) =>
        rest.TryPeek(out string? next) && next.Length > 0 && !next.StartsWith("--", StringComparison.Ordinal);
}

internal sealed class OptionException(string message) : Exception(message);
