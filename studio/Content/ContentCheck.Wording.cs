using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally.Studio;

// What no reader of one language alone would notice: letters of another one, marks written in two ways, and a thing with two names.
public sealed partial class ContentCheck
{
    // Names and jokes call things as they like.
    private static readonly HashSet<string> s_free = ["GARAGE_HINT_COINS", "MEDAL_HILLCLIMBER_BODY", "RATE_APP_POPUP1", "UPSELL_SET_BODY"];

    private void CheckWording(string contentFolder)
    {
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        var glossary = Glossary(Path.Combine(contentFolder, "texts", "README.md"));
        Demand(glossary.Count > 0, "texts/README.md: the table of words is gone.");
        foreach (string language in Languages)
        {
            string file = $"texts/{language.ToLowerInvariant()}";
            var texts = TextsOf(file);
            Demand(glossary.TrueForAll(names => names.ContainsKey(language)), $"texts/README.md: the table of words has no column for {language}.");
            CheckLetters(file, language, texts);
            CheckMarks(file, string.Join('\n', texts.Values));
            foreach (var names in glossary) CheckName(file, language, texts, names);
        }
    }

    /// <summary>Before there was one alphabet for all, each language had a table of its own letters.</summary>
    private void CheckLetters(string file, string language, Dictionary<string, string> texts)
    {
        const int Western = 1252;
        int table = language switch { "PL" => 1250, "RU" => 1251, "TR" => 1254, "JA" => 932, "KO" => 949, "ZH-CN" => 20936, "ZH-TW" => 950, _ => Western };
        var own = Encoding.GetEncoding(table, new EncoderReplacementFallback(""), DecoderFallback.ReplacementFallback);
        foreach (var (key, text) in texts)
        {
            string foreign = string.Concat(text.Where(letter => char.IsLetter(letter) && own.GetBytes([letter]) is [])) + TwoAlphabets.Match(text).Value;
            Demand(foreign == "", $"{file}.json: {key} has another language's letters: {foreign}.");
        }
    }

    private void CheckMarks(string file, string all)
    {
        string quotes = string.Concat(all.Where("\"“”„«»「」『』".Contains).Distinct());
        string apostrophes = string.Concat(all.Where("'’".Contains).Distinct());
        Demand(quotes.Length <= 2, $"{file}.json has two kinds of quotation marks: {quotes}");
        Demand(apostrophes.Length <= 1, $"{file}.json has two kinds of apostrophes: {apostrophes}");
        string[] pauses = [.. Ellipsis.Matches(all).Select(static pause => $"\"{pause.Value}\"").Distinct()];
        Demand(pauses.Length <= 1, $"{file}.json has two kinds of ellipses: {string.Join(", ", pauses)}");
    }

    private void CheckName(string file, string language, Dictionary<string, string> texts, Dictionary<string, string> names)
    {
        if (!names.TryGetValue(language, out string? name)) return;
        var english = new Regex($@"\b{names["EN"]}s?\b", RegexOptions.IgnoreCase);
        var capitals = new LanguageConventions(language);
        string[] stems = [.. name.Split(", ").Select(form => capitals.InCapitals(StemOf(form)))];
        foreach (var (key, text) in TextsOf("texts/en"))
            if (!s_free.Contains(key) && !IsOfItsOwn.IsMatch(key) && english.IsMatch(text) && texts.TryGetValue(key, out string? other))
                Demand(stems.Any(capitals.InCapitals(other).Contains), $"{file}.json: {key} has another word for \"{names["EN"]}\" than {name}.");
    }

    /// <summary>What all cases of a word begin with. Chinese, Japanese and Korean words have only one.</summary>
    private static string StemOf(string word) => word[0] >= '\u3000' ? word : word[..Math.Min(word.Length, Math.Max(3, word.Length - 2))];

    /// <summary>The table whose first column is English, row by row.</summary>
    private static List<Dictionary<string, string>> Glossary(string file)
    {
        var rows = File.ReadLines(file).SkipWhile(static line => !line.StartsWith("| en |", StringComparison.Ordinal))
            .TakeWhile(static line => line.StartsWith('|'))
            .Select(static line => line.Trim('|', ' ').Split('|', StringSplitOptions.TrimEntries)).ToArray();
        return [.. rows.Skip(2).Select(row => rows[0].Zip(row).ToDictionary(static cell => cell.First.ToUpperInvariant(), static cell => cell.Second))];
    }

    [GeneratedRegex("^(STAGE|VEHICLE|SET|LICENCE)_")]
    private static partial Regex IsOfItsOwn { get; }

    [GeneratedRegex(@"\s?(\.{3}|…+)")]
    private static partial Regex Ellipsis { get; }

    // A Latin "c" looks like a Russian one.
    [GeneratedRegex(@"[a-zA-Z]\p{IsCyrillic}+|\p{IsCyrillic}+[a-zA-Z]")]
    private static partial Regex TwoAlphabets { get; }
}
