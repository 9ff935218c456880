using Engine;

namespace BobbleRally;

/// <summary>Which languages the game ships and how one is chosen: content/texts/languages.json.</summary>
public sealed record LocalizationSettings(
    string[] SheetTitles,
    string[] AvailableLanguages,
    bool UseSystemLanguagePerDefault = true,
    string DefaultLangCode = "EN",
    char LanguageCountrySeparator = '-',
    string JapaneseFontName = "",
    string KoreanFontName = "",
    string ChineseCNFontName = "",
    string ChineseTWFontName = "")
{
    /// <summary>The font for a script that the game's own fonts don't know; empty for all others, and where there is none.</summary>
    public string FontNameFor(LanguageCode language) => language switch
    {
        LanguageCode.JA => JapaneseFontName,
        LanguageCode.KO => KoreanFontName,
        LanguageCode.ZH_CN => ChineseCNFontName,
        LanguageCode.ZH_TW => ChineseTWFontName,
        _ => "",
    };

    /// <summary>The fonts of all scripts, beginning with this language's own.</summary>
    public IEnumerable<string> FontNames(LanguageCode language) =>
        new[] { FontNameFor(language), JapaneseFontName, KoreanFontName, ChineseCNFontName, ChineseTWFontName }.Where(name => name != "").Distinct();

    /// <summary>None, and an error in the log, for a code that no language has. "pt-br" and "PT_BR" are the same.</summary>
    public static LanguageCode GetLanguageEnum(string code)
    {
        code = code.ToUpperInvariant().Replace(Localisation.Here.Settings.LanguageCountrySeparator, '_');
        foreach (var language in Enum.GetValues<LanguageCode>())
            if (language.ToString() == code) return language;
        World.Current.Log(LogKind.Error, $"ERROR: There is no language: [{code}]");
        return LanguageCode.N;
    }

    /// <summary>None when the game doesn't ship it. Language and country are in capitals.</summary>
    public static LanguageCode GetLanguageEnumIfAvailable(string language, string country, bool anyCountryWillDo)
    {
        var settings = Localisation.Here.Settings;
        string wanted = country == "" ? language : $"{language}{settings.LanguageCountrySeparator}{country}";
        string? shipped = country == "" && anyCountryWillDo
            ? Array.Find(settings.AvailableLanguages, code => code[..2] == language)
            : Array.Find(settings.AvailableLanguages, code => code == wanted);
        return shipped == null ? LanguageCode.N : GetLanguageEnum(shipped);
    }
}
