namespace BobbleRally;

/// <summary>One language's texts as a table of its own, in the order in which they were written.</summary>
public sealed class TranslationTable(string language)
{
    private readonly OrderedDictionary<string, string> m_translations = [];

    [ForPhones] public string Language { get; } = language;
    [ForPhones] public IEnumerable<string> Keys => m_translations.Keys;
    [ForPhones] public IEnumerable<string> Translations => m_translations.Values;

    public string this[string key]
    {
        get => m_translations.GetValueOrDefault(key, "UNTRANSLATED");
        set => m_translations[key] = value;
    }

    [ForPhones] public bool HasKey(string key) => m_translations.ContainsKey(key);
}
