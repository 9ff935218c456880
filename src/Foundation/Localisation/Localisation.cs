using Engine;

namespace BobbleRally;

/// <summary>The texts of the player's language by key, in named sheets (content/texts). The game asks BraskCore.Localise.</summary>
internal sealed class Localisation
{
    private readonly HashSet<string> m_reported = [];
    private TextSheets m_sheets = [];
    private LanguageCode m_language;

    public static Localisation Here => World.Current.Own<Localisation>();

    public LocalizationSettings Settings { get; } = World.Current.Resources.Require<LocalizationSettings>("texts/languages");

    /// <summary>None until the first text is asked for.</summary>
    public LanguageCode Language
    {
        get => m_language;
        set
        {
            string name = value.ToString().Replace('_', '-');
            m_language = value;
            m_sheets = value == LanguageCode.N ? [] : World.Current.Resources.Require<TextSheets>(PathOf(name));
            Culture = new LanguageConventions(name);
        }
    }

    /// <summary>How numbers, dates and capitals look to the player.</summary>
    public LanguageConventions Culture { get; private set; } = new("");

    /// <summary>The sheet with this title; without a title the first one.</summary>
    public IReadOnlyDictionary<string, string> Sheet(string? title)
    {
        if (m_language == LanguageCode.N) Language = BraskCore.GetSystemLanguageCode();
        return Choose(m_sheets, title);
    }

    /// <summary>What isn't translated yet is shown in English, and a key without any text itself, so that it is seen which one is missing.</summary>
    public string Text(string key, string? sheet)
    {
        if (Sheet(sheet).TryGetValue(key, out string? text)) return text;
        if (m_reported.Add(key)) World.Current.Log(LogKind.Warning, $"Localisation: \"{key}\" has no text in {m_language}.");
        return Choose(World.Current.Resources.Find<TextSheets>(PathOf(nameof(LanguageCode.EN))) ?? [], sheet).GetValueOrDefault(key, key);
    }

    private static string PathOf(string language) => $"texts/{language.ToLowerInvariant()}";

    private Dictionary<string, string> Choose(TextSheets sheets, string? title) =>
        sheets.GetValueOrDefault(title ?? Settings.SheetTitles.FirstOrDefault("")) ?? [];
}
