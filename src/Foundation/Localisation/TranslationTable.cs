namespace BobbleRally;

/// <summary>One language's texts as a table of its own, in the order in which they were written.</summary>
public sealed class TranslationTable(string language)
{
    private readonly OrderedDictionary<string, string> m_translations = [];

    public string Language { get; } = language;
    public IEnumerable<string> Keys => m_translations.Keys;
    public IEnumerable<string> Translations => m_translations.Values;

    public string this[string key]
    {
        get => m_translations.GetValueOrDefault(key, "UNTRANSLATED");
        set => m_translations[key] = value;
    }

    public bool HasKey(string key) => m_translations.ContainsKey(key);
}
