using System.Globalization;
using System.Text;
using Engine;

namespace BobbleRally;

/// <summary>
/// A point in time in the saved game, the same on every machine. Cheap to read in every frame: the text is only parsed when it has
/// changed.
/// </summary>
/// <param name="onUnreadable">Gets a text that is no time, and puts one in its place; somebody may have tampered with it.</param>
public sealed class SavedTime(string key, Action<string> onUnreadable)
{
    private string m_text = "";
    private DateTimeOffset? m_time;

    public DateTimeOffset? Value
    {
        get
        {
            string text = BraskPlayerPrefs.GetString(key, "");
            if (text == m_text) return m_time;
            m_text = text;
            return m_time = Parse(text);
        }
        set
        {
            if (value is { } time) BraskPlayerPrefs.SetString(key, Format(time));
            else BraskPlayerPrefs.DeleteKey(key);
        }
    }

    /// <summary>Checks the text now, and again whenever another saved game takes the place of this one.</summary>
    public void KeepReadable()
    {
        MakeReadable();
        BraskPlayerPrefs.Get.PrefsUpdatedEvent += MakeReadable;
    }

    public void MakeReadable()
    {
        string text = BraskPlayerPrefs.GetString(key, "");
        if (text != "" && Value == null) onUnreadable(text);
    }

    internal static string Format(DateTimeOffset time) =>
        Convert.ToBase64String(Encoding.UTF8.GetBytes(time.UtcDateTime.ToString("O", CultureInfo.InvariantCulture)));

    // Older games wrote the date as the machine's language has it, some without the wrapping.
    internal static DateTimeOffset? Parse(string text)
    {
        var bytes = new byte[text.Length];
        if (Convert.TryFromBase64String(text, bytes, out int length)) text = Encoding.UTF8.GetString(bytes, 0, length);
        const DateTimeStyles k_universal = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        if (DateTimeOffset.TryParseExact(text, "O", CultureInfo.InvariantCulture, k_universal, out var time)
            || DateTimeOffset.TryParse(text, new LanguageConventions(Machine.Language), k_universal, out time)
            || DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, k_universal, out time)) return time;
        return null;
    }
}
