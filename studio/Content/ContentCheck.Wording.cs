/*
 * Looks for slips in the wording of every language: foreign letters, mixed punctuation, confused
 * words and things called by two names. CheckWording reads two tables from texts/README.md, a
 * glossary with a column for each language and a list of known slips, and runs the other checks
 * for each language with them. CheckName starts from English texts that use a glossary name and
 * looks for it in the translation, and CheckEnglishName goes the other way. Table writes all
 * column names in capitals, so they are looked up as "EN", "NOT" or "BUT".
 */
using System.Text;
using System.Text.RegularExpressions;

namespace BobbleRally.Studio;

// What no reader of one language alone would notice: letters of another one, marks written in two ways, and a thing with two names.
public sealed partial class ContentCheck
{
    // Names and jokes call things as they like.
    private static readonly HashSet<string> s_free = ["GARAGE_HINT_COINS", "HOME_VERSUS", "MEDAL_HILLCLIMBER_BODY", "RATE_APP_POPUP1"];

    private void CheckWording(string contentFolder)
    {
        // Without this, .NET doesn't know most of the old code pages, and GetEncoding in
        // CheckLetters would throw.
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        string page = Path.Combine(contentFolder, "texts", "README.md");
        var glossary = Table(page, "en");
        var slips = Table(page, "Language");
        Demand(glossary.Count > 0 && slips.Count > 0, "texts/README.md: a table of words is gone.");
        foreach (string language in Languages)
        {
            string file = $"texts/{language.ToLowerInvariant()}";
            var texts = TextsOf(file);
            // CheckName skips a name that has no entry for the language, so the gap has to be
            // reported here.
            Demand(glossary.TrueForAll(names => names.ContainsKey(language)), $"texts/README.md: the table of words has no column for {language}.");
            CheckLetters(file, language, texts);
            // All texts go in as one, because marks must agree across the whole file and not just
            // within a text.
            CheckMarks(file, string.Join('\n', texts.Values));
            CheckLines(file, texts);
            foreach (var names in glossary) CheckName(file, language, texts, names);
            foreach (var slip in slips.Where(slip => slip["LANGUAGE"].Equals(language, StringComparison.OrdinalIgnoreCase))) CheckSlip(file, texts, slip);
        }
        foreach (var names in glossary) CheckEnglishName(names);
    }

    /// <summary>Before there was one alphabet for all, each language had a table of its own letters.</summary>
    private void CheckLetters(string file, string language, Dictionary<string, string> texts)
    {
        const int Western = 1252;
        int table = language switch { "PL" => 1250, "RU" => 1251, "TR" => 1254, "JA" => 932, "KO" => 949, "ZH-CN" => 20936, "ZH-TW" => 950, _ => Western };
        // The empty replacement makes a letter that the table lacks come out as no bytes at all,
        // which is the sign that the next step looks for.
        var own = Encoding.GetEncoding(table, new EncoderReplacementFallback(""), DecoderFallback.ReplacementFallback);
        foreach (var (key, text) in texts)
        {
            // A Polish "ł" is in table 1250 but not in 1252, so it is foreign in a German text.
            // The Russian table has Latin letters as well, so a Latin letter inside a Russian word
            // is only found by TwoAlphabets.
            string foreign = string.Concat(text.Where(letter => char.IsLetter(letter) && own.GetBytes([letter]) is [])) + TwoAlphabets.Match(text).Value;
            Demand(foreign == "", $"{file}.json: {key} has another language's letters: {foreign}.");
        }
    }

    private void CheckMarks(string file, string all)
    {
        // Two marks are allowed, as an opening and a closing one. A straight mark beside a curved
        // pair makes three and fails.
        string quotes = string.Concat(all.Where("\"“”„«»「」『』".Contains).Distinct());
        string apostrophes = string.Concat(all.Where("'’".Contains).Distinct());
        Demand(quotes.Length <= 2, $"{file}.json has two kinds of quotation marks: {quotes}");
        Demand(apostrophes.Length <= 1, $"{file}.json has two kinds of apostrophes: {apostrophes}");
        // The blank before the dots is part of the match, so "…" and " …" are two kinds, just as
        // "..." and "…" are.
        string[] pauses = [.. Ellipsis.Matches(all).Select(static pause => $"\"{pause.Value}\"").Distinct()];
        Demand(pauses.Length <= 1, $"{file}.json has two kinds of ellipses: {string.Join(", ", pauses)}");
    }

    private void CheckLines(string file, Dictionary<string, string> texts)
    {
        foreach (var (key, text) in texts)
            Demand(!LonelyMark.IsMatch(text), $"{file}.json: {key} has a mark that can stand alone on a line. The blank beside it must be U+202F.");
    }

    /// <summary>Words that have been taken for others.</summary>
    private void CheckSlip(string file, Dictionary<string, string> texts, Dictionary<string, string> slip)
    {
        // A text that also has the right word passes. That is needed where the right word contains
        // the wrong one.
        foreach (var (key, text) in texts)
            Demand(!text.Contains(slip["NOT"], StringComparison.OrdinalIgnoreCase) || text.Contains(slip["BUT"], StringComparison.OrdinalIgnoreCase),
                $"{file}.json: {key} says \"{slip["NOT"]}\". texts/README.md tells why it should be \"{slip["BUT"]}\".");
    }

    private void CheckName(string file, string language, Dictionary<string, string> texts, Dictionary<string, string> names)
    {
        if (!names.TryGetValue(language, out string? name)) return;
        var english = EnglishFor(names);
        var isNamed = NameFinder(language, name);
        // Only keys whose English text uses the name are looked at, and those without a
        // translation are left to CompareTexts.
        foreach (var (key, text) in TextsOf("texts/en"))
            if (!IsFree(key) && english.IsMatch(text) && texts.TryGetValue(key, out string? other))
                Demand(isNamed(other), $"{file}.json: {key} has another word for \"{names["EN"]}\" than {name}.");
    }

    /// <summary>What all other languages call by its name has that name in English, too.</summary>
    private void CheckEnglishName(Dictionary<string, string> names)
    {
        var english = EnglishFor(names);
        // Texts and name finders are made once for each language, as the loop below needs them
        // again for every English text.
        var others = names.Where(static name => name.Key != "EN")
            .Select(name => (Texts: TextsOf($"texts/{name.Key.ToLowerInvariant()}"), IsNamed: NameFinder(name.Key, name.Value))).ToArray();
        // It takes all other languages to raise the complaint: a single one that lacks the text or
        // the name is enough to let the English pass.
        foreach (var (key, text) in TextsOf("texts/en"))
            if (!IsFree(key) && !english.IsMatch(text))
                Demand(!Array.TrueForAll(others, other => other.Texts.TryGetValue(key, out string? same) && other.IsNamed(same)),
                    $"texts/en.json: {key} has another word for \"{names["EN"]}\".");
    }

    private static bool IsFree(string key) => s_free.Contains(key) || IsOfItsOwn.IsMatch(key);

    /// <summary>
    /// The name goes into the pattern as it is, with an optional "s": "coin" finds "Coins" but not
    /// "coinage".
    /// </summary>
    private static Regex EnglishFor(Dictionary<string, string> names) => new($@"\b{names["EN"]}s?\b", RegexOptions.IgnoreCase);

    /// <summary>Tells whether a text has this name, in any form.</summary>
    private static Func<string, bool> NameFinder(string language, string name)
    {
        var capitals = new LanguageConventions(language);
        // A cell can list several forms, parted by a comma and a blank, and any of them will do.
        // Stems lose up to two letters but keep three if they can: "Garage" becomes "Gara", and a
        // word of two letters stays whole. Stems and texts go through the same capitals, so case
        // makes no difference.
        string[] stems = [.. name.Split(", ").Select(form => capitals.InCapitals(StemOf(form)))];
        return text => stems.Any(capitals.InCapitals(text).Contains);
    }

    /// <summary>What all cases of a word begin with. Chinese, Japanese and Korean words have only one.</summary>
    private static string StemOf(string word) => word[0] >= '\u3000' ? word : word[..Math.Min(word.Length, Math.Max(3, word.Length - 2))];

    /// <summary>The first table that begins with this column, row by row.</summary>
    private static List<Dictionary<string, string>> Table(string file, string column)
    {
        // The table ends at the first line that doesn't begin with a bar.
        var rows = File.ReadLines(file).SkipWhile(line => !line.StartsWith($"| {column} |", StringComparison.Ordinal))
            .TakeWhile(static line => line.StartsWith('|'))
            .Select(static line => line.Trim('|', ' ').Split('|', StringSplitOptions.TrimEntries)).ToArray();
        // Row 0 holds the column names and row 1 the rule below them, so the words begin at row 2.
        // Zip ends with the shorter row, so a row that is too short lacks its last columns.
        // Without a table, the list is empty, and CheckWording complains of that.
        return [.. rows.Skip(2).Select(row => rows[0].Zip(row).ToDictionary(static cell => cell.First.ToUpperInvariant(), static cell => cell.Second))];
    }

    [GeneratedRegex("^(STAGE|VEHICLE|SET|LICENCE)_")]
    private static partial Regex IsOfItsOwn { get; }

    [GeneratedRegex(@"\s?(\.{3}|…+)")]
    private static partial Regex Ellipsis { get; }

    // Lines break at these blanks.
    [GeneratedRegex(@"[ \u2009][!?:;»…]|«[ \u2009]")]
    private static partial Regex LonelyMark { get; }

    // A Latin "c" looks like a Russian one.
    [GeneratedRegex(@"[a-zA-Z]\p{IsCyrillic}+|\p{IsCyrillic}+[a-zA-Z]")]
    private static partial Regex TwoAlphabets { get; }
}
