using System.Globalization;
using System.Text.RegularExpressions;

namespace BobbleRally.Studio;

/// <summary>
/// What somebody has typed behind a command, read along the words that it takes. STAGE needs one, [STAGE] can do without, STAGE ... takes several, and
/// [FRAMES=4] is 4 unless a number is there. Words in small letters are typed as they are.
/// </summary>
internal sealed partial class Words
{
    // All others are numbers.
    private static readonly Dictionary<string, Func<string, bool>> s_kinds = new()
    {
        ["STAGE"] = word => Drive.Stages.Contains(word),
        ["PLACE"] = word => word == ProvingGround.Scene || Drive.Stages.Contains(word),
        ["TRACK"] = word => File.Exists(Path.Combine(Drive.Setup.ContentFolder, "tracks", $"{word}.json")),
        ["VEHICLE"] = word => Drive.Vehicles.Contains(word),
        ["SKILL"] = word => Skill.Find(word) != null,
        ["LANGUAGE"] = word => Enum.TryParse<LanguageCode>(word, ignoreCase: true, out _),
        ["FIRST-LAST"] = word => word.Split('-') is { Length: 1 or 2 } ends && Array.TrueForAll(ends, IsNumber),
        ["FOLDER"] = IsText, ["EFFECT"] = IsText, ["SCREEN"] = IsText,
    };

    private readonly Dictionary<string, List<string>> m_found = [];

    /// <exception cref="FormatException">Something is missing, or can't be understood.</exception>
    public Words(string pattern, string[] typed)
    {
        var left = new Queue<string>(typed);
        foreach (Match word in Word().Matches(pattern))
        {
            string name = word.Groups["name"].Value;
            var found = m_found[name] = [];
            while (left.TryPeek(out string? next) && Fits(name, next) && (found.Count == 0 || word.Groups["several"].Success)) found.Add(left.Dequeue());
            if (found.Count > 0) continue;
            if (word.Groups["otherwise"] is { Success: true } otherwise) found.Add(otherwise.Value);
            else if (!word.Value.StartsWith('['))
                throw new FormatException(left.TryPeek(out string? wrong) ? $"\"{wrong}\" is no {name}." : $"{name} is missing.");
        }
        if (left.TryPeek(out string? rest)) throw new FormatException($"\"{rest}\" has no meaning there.");
    }

    /// <summary>None: all that there are.</summary>
    public string[] Stages => All("STAGE") is [] ? Drive.Stages : All("STAGE");
    public string[] Vehicles => All("VEHICLE") is [] ? Drive.VehiclesInOrder : All("VEHICLE");

    /// <summary>No stage: all of them. No vehicle: the one in which players come to a stage.</summary>
    public List<Entry> Entries => Entry.Find([.. All("STAGE"), .. All("VEHICLE")]);

    public string this[string name] => m_found[name][0];

    public string[] All(string name) => [.. m_found[name]];

    public int Number(string name) => int.Parse(this[name], CultureInfo.InvariantCulture);

    public bool Has(string name) => m_found[name] is not [];

    private static bool Fits(string name, string word) =>
        char.IsLower(name[0]) ? word == name : s_kinds.GetValueOrDefault(name, IsNumber)(word);

    private static bool IsNumber(string word) => int.TryParse(word, CultureInfo.InvariantCulture, out _);

    private static bool IsText(string word) => word != "";

    [GeneratedRegex(@"\[?(?<name>[A-Za-z-]+)(=(?<otherwise>\d+))?(?<several> \.\.\.)?\]?")]
    private static partial Regex Word();
}
