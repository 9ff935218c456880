// The one door to everything that is read by players. Texts that begin with "~" are for the screens: here they are keys like others.
using Engine;

namespace BobbleRally;

public sealed partial class BraskCore
{
    /// <summary>The text of a key in the player's language, or the key itself when it has none.</summary>
    public static string Localise(string key, string? sheet = null) => Localisation.Here.Text(key, sheet);

    public static bool LocaliseKeyExists(string key, string? sheet = null) => Localisation.Here.Sheet(sheet).ContainsKey(key);

    /// <summary>With arguments for {0}, {1} and so on, written as the player's language writes them. "{0:coin|coins}" is the word for so many.</summary>
    public static string LocaliseFormat(string key, params object?[] parameters) => LocaliseFormatFromSheet(key, null, parameters);

    /// <summary>One after the other. The full stop of Japanese and Chinese brings its own blank.</summary>
    public static string LocaliseSentences(params IEnumerable<string> keys) =>
        string.Join(' ', keys.Select(static key => Localise(key))).Replace("。 ", "。", StringComparison.Ordinal);

    public static string LocaliseFormatFromSheet(string key, string? sheet, params object?[] parameters)
    {
        string format = Localise(key, sheet);
        try { return string.Format(new CountedWords(Localisation.Here.Language, Localisation.Here.Culture), format, parameters); }
        catch (FormatException error)
        {
            LogException(error);
            return format;
        }
    }

    [ForPhones] public static IReadOnlyList<string> LocaliseSheetNames() => Localisation.Here.Settings.SheetTitles;

    [ForPhones] public static IReadOnlyDictionary<string, string> LocaliseSheetEntries(string sheet) => Localisation.Here.Sheet(sheet);

    /// <summary>What differs between languages and isn't a text, or the English one.</summary>
    public static T? LocaliseAsset<T>(string name) where T : class
    {
        string path = $"Languages/Assets/{GetSystemLanguageCode()}/{name}";
        return World.Current.Resources.Has<T>(path)
            ? World.Current.Resources.Find<T>(path)
            : World.Current.Resources.Find<T>($"Languages/Assets/{LanguageCode.EN}/{name}");
    }

    /// <summary>Which font a key such as "Title" means in the player's language.</summary>
    public static string LocaliseFontName(string fontKey)
    {
        if (fontKey == "" || LocaliseAsset<FontMap>("FontMap") is not { } map) return fontKey;
        if (map.TryGetValue(fontKey, out string? name)) return name;
        LogError($"FontKey: {fontKey} is missing from the FontMap", k_sSystemChannel);
        return fontKey;
    }

    public static Font? LocaliseFont(string fontKey, Font? defaultFont = null) =>
        ResourceManager.LoadResource<Font>(LocaliseFontName(fontKey)) ?? defaultFont;
}
