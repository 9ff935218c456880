/*
 * Compares the texts of every language with the English ones, with the keys that the game's code
 * names, and with the fonts that have to draw them. CheckTexts starts with the code's keys, which
 * need only English, and then takes each available language through CompareTexts for keys,
 * placeholders and letters, and through CheckConventions for plural words and Korean particles.
 * All of them read texts through TextsOf, which gives an empty table when a file or its "Game"
 * part isn't there, so a lost file shows up as missing keys.
 */
using System.Globalization;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    // After a consonant, and after a vowel.
    private static readonly HashSet<string> s_particles = ["은|는", "이|가", "을|를", "과|와", "으로|로", "이랑|랑", "이에요|예요"];

    /// <summary>
    /// It has the form of a text key, so TextKey finds it, and CheckKeysInCode has to take it out.
    /// </summary>
    private const string k_compilersOwn = "REGEX_DEFAULT_MATCH_TIMEOUT";        // in the code that it writes for regular expressions

    private void CheckTexts()
    {
        CheckKeysInCode();
        foreach (string language in Languages)
        {
            CompareTexts(language);
            CheckConventions(language);
            // "ZH-CN" gives the language ZH and the country CN. A code without a hyphen stands for
            // both, so "PT" is asked for as PT in PT.
            string[] home = language.Split('-');        // PT is what Portugal speaks
            Demand(BraskCore.GetBestAvailableLanguageCode(home[0], home[^1], "") == LocalizationSettings.GetLanguageEnum(language),
                $"core.json: nobody gets {language}, not even at home.");
        }
        foreach (string font in (string[])["Body", "Title"])
            Demand(BraskCore.LocaliseFont(font) != null, $"Languages/Assets/EN/FontMap.json: {font} is no font.");
    }

    /// <summary>
    /// Every text key that the game's code names, or its beginning, as in $"{text}_TITLE". Keys with a vehicle or a stage in them are checked with those.
    /// </summary>
    private void CheckKeysInCode()
    {
        string[] keys = [.. TextsOf("texts/en").Keys];
        // TextKey wants capitals and at least one underscore, so a key of a single word is not
        // looked for.
        var named = TextsIn(typeof(Game).Assembly).Concat(TextsIn(typeof(GameScenes).Assembly)).Where(text => TextKey.IsMatch(text));
        // The added underscore lets only whole words count as a beginning: GARAGE_HINT passes if
        // there is GARAGE_HINT_COINS, but GARAGE_HI doesn't.
        foreach (string name in named.Except([k_compilersOwn]).Order())
            Demand(Array.Exists(keys, key => key == name || key.StartsWith(name + "_", StringComparison.Ordinal)), $"texts/en.json: {name} has no text.");
    }

    /// <summary>What the game's code knows of a language.</summary>
    private void CheckConventions(string language)
    {
        Demand(new LanguageConventions(language).IsKnown, $"LanguageConventions.cs doesn't say how {language} writes numbers and dates.");
        var counted = new CountedWords(LocalizationSettings.GetLanguageEnum(language), CultureInfo.InvariantCulture);
        // Six different words are offered for the counts 0 to 29, and the number of different
        // results tells how many the language uses. If it sets only 1 apart from the rest, that
        // makes 2.
        int forms = Enumerable.Range(0, 30).Select(count => string.Format(counted, "{0:1|2|3|4|5|6}", count)).Distinct().Count();
        string file = $"texts/{language.ToLowerInvariant()}";
        foreach (var (key, text) in TextsOf(file))
            foreach (Match words in Counted.Matches(text))
            {
                Demand(words.Value.Split('|').Length == forms, $"{file}.json: {key} needs {forms} words for a number, as CountedWords.cs counts.");
                Demand(language != "KO" || s_particles.Contains(words.Value),
                    $"{file}.json: {key} has the particles {words.Value}. Take one of {string.Join(", ", s_particles)}.");
            }
    }

    /// <summary>Every language says the same, with the same placeholders.</summary>
    private void CompareTexts(string language)
    {
        string file = $"texts/{language.ToLowerInvariant()}";
        var english = TextsOf("texts/en");
        var texts = TextsOf(file);
        // Gaps in a translation are a complaint only when m_isForPlayers is set. The other tests
        // below hold either way.
        string[] untranslated = [.. english.Keys.Except(texts.Keys)];
        Demand(untranslated.Length == 0 || !m_isForPlayers,
            $"{file}.json: {untranslated.Length} not translated yet, such as {string.Join(", ", untranslated.Take(9))}.");
        // Sets are compared, so a translation may change the order of the placeholders or repeat
        // one.
        foreach (string key in english.Keys.Intersect(texts.Keys))
            Demand(PlaceholdersOf(texts[key]).SetEquals(PlaceholdersOf(english[key])), $"{file}.json: {key} needs the same placeholders as in English.");
        foreach (string key in texts.Keys.Except(english.Keys)) Demand(false, $"{file}.json: {key} has no text in English.");
        // Runes instead of chars keep letters together that take two chars. Each missing letter is
        // named once for the whole file.
        string missing = string.Concat(texts.Values.SelectMany(text => text.EnumerateRunes()).Distinct().Where(letter => !HasLetter(language, letter)));
        Demand(missing == "", $"{file}.json: no font has {missing}. Make them with studio/fonts/make.py.");
    }

    // Japanese and both kinds of Chinese share letters and draw them differently, so there only the language's own font counts.
    private static bool HasLetter(string language, Rune letter)
    {
        const int FirstEastern = 0x2e80;
        if (Rune.IsWhiteSpace(letter)) return true;
        string own = Localisation.Here.Settings.FontNameFor(LocalizationSettings.GetLanguageEnum(language));
        // With a font of its own, a language gets no help from the fallbacks for these letters,
        // and a font that can't be found has none of them. Everything else must be in both of the
        // game's fonts.
        if (own != "" && letter.Value >= FirstEastern) return World.Current.Resources.Find<Font>(own)?.Has(letter) == true;
        return HasAnywhere(Kit.DisplayFont, letter) && HasAnywhere(Kit.BodyFont, letter);
    }

    /// <summary>
    /// Follows the chain of fallbacks until a font has the letter or there is no further font, so
    /// the chain must have an end.
    /// </summary>
    private static bool HasAnywhere(Font? font, Rune letter) => font != null && (font.Has(letter) || HasAnywhere(font.Fallback?.Value, letter));

    private static string[] Languages => Localisation.Here.Settings.AvailableLanguages;

    private static Dictionary<string, string> TextsOf(string file) =>
        World.Current.Resources.Find<TextSheets>(file)?.GetValueOrDefault("Game") ?? [];

    private static HashSet<string> PlaceholdersOf(string text) => [.. Placeholder.Matches(text).Select(placeholder => placeholder.Value)];

    /// <summary>All texts between quotation marks in the code of one library.</summary>
    private static IEnumerable<string> TextsIn(Assembly library)
    {
        // Reads the library's file from disk, where string literals are kept in a heap of their
        // own. Entry 0 of that heap is empty, so the walk begins at 1. The file stays open until
        // the caller has gone through all texts.
        using var program = new PEReader(File.OpenRead(library.Location));
        var reader = program.GetMetadataReader();
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text))
            yield return reader.GetUserString(text);
    }

    [GeneratedRegex("^[A-Z][A-Z0-9]*(_[A-Z0-9]+)+$")]
    private static partial Regex TextKey { get; }

    /// <summary>
    /// Takes what follows the colon, and only if there is a bar in it: "{0:coin|coins}" gives
    /// "coin|coins", and "{0:N0}" gives nothing.
    /// </summary>
    [GeneratedRegex(@"(?<=\{\d:)[^}]*\|[^}]*")]
    private static partial Regex Counted { get; }

    /// <summary>
    /// Stops after the number, so "{0}" and "{0:coin|coins}" are the same placeholder.
    /// </summary>
    [GeneratedRegex(@"\{\d")]
    private static partial Regex Placeholder { get; }
}
