// Which language the player gets: the system's, or the nearest that the game ships.
using Engine;

namespace BobbleRally;

public sealed partial class BraskCore
{
    public static bool IsLanguageAsian =>
        GetSystemLanguageCode() is LanguageCode.JA or LanguageCode.KO or LanguageCode.ZH_CN or LanguageCode.ZH_TW;

    public static string GetSystemLanguageString() => GetSystemLanguageCode().ToString();

    /// <summary>The language in use; before there is one, the one to start with.</summary>
    public static LanguageCode GetSystemLanguageCode()
    {
        var localisation = Localisation.Here;
        if (localisation.Language != LanguageCode.N) return localisation.Language;
        string system = Machine.Language;
        var best = localisation.Settings.UseSystemLanguagePerDefault
            ? GetBestAvailableLanguageCode(system.Split('-')[0], GetSystemCountry(), ScriptOf(system))
            : LanguageCode.N;
        if (best == LanguageCode.N || Config.DisabledLanguages.Contains(best))
            best = LocalizationSettings.GetLanguageEnum(localisation.Settings.DefaultLangCode);
        Log($"BraskCore: the system's language is \"{system}\", the game's {best}", k_sSystemChannel);
        return best;
    }

    /// <summary>"DE" or "BR"; empty when the system names none.</summary>
    public static string GetSystemCountry() =>
        Array.Find(Machine.Language.Split('-')[1..], part => part.Length == 2) ?? "";

    /// <summary>
    /// The nearest language that the game ships, else its default. Country and script may be empty; without a language it is none.
    /// </summary>
    public static LanguageCode GetBestAvailableLanguageCode(string language, string country, string script)
    {
        if (language == "") return LanguageCode.N;
        language = language.ToUpperInvariant();
        country = country.ToUpperInvariant();
        var best = LocalizationSettings.GetLanguageEnumIfAvailable(language, country, anyCountryWillDo: false);
        if (best == LanguageCode.N) best = FindInGroupings(country == "" ? language : $"{language}_{country}");
        if (best == LanguageCode.N && LanguageScriptToCountry(language, script) is { Length: > 0 } writesSo)
            best = LocalizationSettings.GetLanguageEnumIfAvailable(language, writesSo, anyCountryWillDo: false);
        if (best == LanguageCode.N) best = LocalizationSettings.GetLanguageEnumIfAvailable(language, "", anyCountryWillDo: false);
        if (best == LanguageCode.N) best = LocalizationSettings.GetLanguageEnumIfAvailable(language, "", anyCountryWillDo: true);
        return best != LanguageCode.N ? best : LocalizationSettings.GetLanguageEnum(Localisation.Here.Settings.DefaultLangCode);
    }

    /// <summary>Where Chinese is written like this; empty for all else.</summary>
    public static string LanguageScriptToCountry(string language, string script) =>
        (language.ToUpperInvariant(), script.ToUpperInvariant()) switch
        {
            ("ZH", "HANS") => "CN",
            ("ZH", "HANT") => "TW",
            _ => "",
        };

    /// <summary>"ZH_TW" and "ZH-TW" are the same.</summary>
    public static bool LanguageStringCompare(string first, string second) =>
        first.Length < 5 || second.Length < 5 ? first == second : first[..2] == second[..2] && first[3..5] == second[3..5];

    private static string ScriptOf(string culture) => Array.Find(culture.Split('-')[1..], part => part.Length == 4) ?? "";

    // Portuguese of Brazil can serve Angola when designers say so.
    private static LanguageCode FindInGroupings(string wanted)
    {
        var grouping = Array.Find(Config.LanguageGroupings, group => Array.Exists(group, code => LanguageStringCompare(code, wanted)));
        string? shipped = grouping == null ? null : Array.Find(grouping, code =>
            Array.Exists(Localisation.Here.Settings.AvailableLanguages, available => LanguageStringCompare(available, code)));
        return shipped == null ? LanguageCode.N : LocalizationSettings.GetLanguageEnum(shipped);
    }
}
