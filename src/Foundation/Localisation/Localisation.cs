using Engine;

namespace BobbleRally;

/// <summary>The texts of the player's language by key, in named sheets (content/texts). The game asks BraskCore.Localise.</summary>
internal sealed class Localisation
{
    private readonly HashSet<string> m_reported = [];
    private TextSheets m_sheets = [];
    private LanguageCode m_language;

    public static Localisation Here => World.Current.Own<Localisation>();

    public LocalizationSettings Settings { get; } =
        World.Current.Resources.Find<LocalizationSettings>("texts/languages") ?? new LocalizationSettings([], []);

    /// <summary>None until the first text is asked for.</summary>
    public LanguageCode Language
    {
        get => m_language;
        set
        {
            string name = value.ToString().Replace('_', '-');
            m_language = value;
            m_sheets = World.Current.Resources.Find<TextSheets>($"texts/{name.ToLowerInvariant()}") ?? [];
            Culture = new LanguageConventions(name);
        }
    }

    /// <summary>How numbers, dates and capitals look to the player.</summary>
    public LanguageConventions Culture { get; private set; } = new("");

    /// <summary>The sheet with this title; without a title the first one.</summary>
    public IReadOnlyDictionary<string, string> Sheet(string? title)
    {
        if (m_language == LanguageCode.N) Language = BraskCore.GetSystemLanguageCode();
        return m_sheets.GetValueOrDefault(title ?? Settings.SheetTitles.FirstOrDefault(""), []);
    }

    /// <summary>A key without a text is shown itself, so that it is seen which one is missing.</summary>
    public string Text(string key, string? sheet)
    {
        if (Sheet(sheet).TryGetValue(key, out string? text)) return text;
        if (m_reported.Add(key)) World.Current.Log(LogKind.Warning, $"Localisation: \"{key}\" has no text in {m_language}.");
        return key;
    }
}
