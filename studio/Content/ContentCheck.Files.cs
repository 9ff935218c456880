using System.Reflection;
using System.Text.RegularExpressions;
using BobbleRally.Backend.Daily;
using Engine;

namespace BobbleRally.Studio;

// A file is needed when the code or another file says its name. "truck" also stands for "truck_low" and all else that the code makes of it.
public sealed partial class ContentCheck
{
    /// <summary>What the code puts before and behind a name that it has, each as in one of its interpolated strings.</summary>
    private const string k_before = "wheel_|tyre_|hub_|music-|place-",
        k_behind = @"_low|_mid|_side|_blur|_stands|_worries|_arm|_fittings|lit|long|medium|short|\d[fmr]?|Profile|SuperchargedProfile|Trim|Metal|-silver|-\d|-engine|-idle|-in-[cd]";

    private void CheckFiles(string contentFolder)
    {
        string[] files = [.. Directory.EnumerateFiles(contentFolder, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(contentFolder, file).Replace('\\', '/')).Order(StringComparer.Ordinal)];
        var named = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        foreach (var library in (Assembly[])[typeof(World).Assembly, typeof(Game).Assembly, typeof(GameScenes).Assembly, typeof(DailyRaces).Assembly])
            named.UnionWith(TextsIn(library));
        foreach (string file in files.Where(NamesOthers))
            named.UnionWith(Name.Matches(File.ReadAllText(Path.Combine(contentFolder, file))).Select(static name => name.Value));

        string worlds = string.Join("|_", EnvironmentData.AllNames(World.Current));
        var addition = new Regex($"^({k_before})|({k_behind}|_{worlds})$", RegexOptions.IgnoreCase);
        foreach (string file in files.Where(IsNamedByOthers))
            Demand(named.Contains(file) || named.Contains(Path.ChangeExtension(file, null)) || named.Contains(Path.GetFileName(file))
                || IsNamed(Path.GetFileNameWithoutExtension(file)), $"{file}: nobody needs it.");

        bool IsNamed(string name) =>
            named.Contains(name) || addition.Match(name) is { Success: true } added && IsNamed(name.Remove(added.Index, added.Length));
    }

    /// <summary>Files in which a name means that the game needs what is called so. The list of all tunes plays none, and texts are for players.</summary>
    private static bool NamesOthers(string file) => Path.GetExtension(file) is ".json" or ".fs" or ".vs" or ".glsl" && file != "sounds/harmony.json"
        && (file == "texts/languages.json" || !file.StartsWith("texts/", StringComparison.Ordinal));

    /// <summary>Pages are for people, and any track can be driven: "./play --dev --stage CanyonBomb".</summary>
    private static bool IsNamedByOthers(string file) =>
        Path.GetExtension(file) is not (".md" or ".txt") && !file.StartsWith("tracks/", StringComparison.Ordinal);

    [GeneratedRegex("(?<=\")[^\"\n]+(?=\")|(?<=#include ).+")]
    private static partial Regex Name { get; }
}
