using System.Diagnostics.CodeAnalysis;

namespace BobbleRally;

/// <summary>
/// An entry among the pieces that lays no ground. "see mill" places a mill beside the next piece; "into wood" or
/// "into open" changes the land from there on.
/// </summary>
internal sealed record Waymark(string Word, string Name)
{
    private const string k_see = "see", k_into = "into";

    public static bool TryRead(string line, [NotNullWhen(true)] out Waymark? mark)
    {
        string[] words = line.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        mark = words is [k_see or k_into, var name] ? new Waymark(words[0], name) : null;
        return mark != null;
    }

    /// <summary>The name of the sight; null for an "into".</summary>
    public string? Sight => Word == k_see ? Name : null;

    public Growing Growing => Name switch { "wood" => Growing.Wood, "open" => Growing.Open, _ => Growing.AsUsual };

    public IEnumerable<string> Mistakes(EnvironmentData world)
    {
        if (Sight == null && Growing == Growing.AsUsual) yield return "it leads into \"wood\" or \"open\".";
        if (Sight != null && !world.Places.ContainsKey(Sight)) yield return $"its world has no such place. Take one of {string.Join(", ", world.Places.Keys)}.";
    }

    public override string ToString() => $"{Word} {Name}";
}
