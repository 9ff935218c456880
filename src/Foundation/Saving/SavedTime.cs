using System.Globalization;
using System.Text;
using Engine;

namespace BobbleRally;

/// <summary>
/// A point in time in the saved game, the same on every machine. Cheap to read in every frame: the text is only parsed when it has
/// changed.
/// </summary>
/// <param name="onUnreadable">
/// Gets a text that is no time; somebody may have tampered with it. The read then yields the earliest time.
/// </param>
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
            m_time = text == "" ? null : Parse(text);
            if (text == "" || m_time != null) return m_time;
            m_text = "";
            onUnreadable(text);
            return DateTimeOffset.MinValue;
        }
        set
        {
            if (value is { } time) BraskPlayerPrefs.SetString(key, Format(time));
            else BraskPlayerPrefs.DeleteKey(key);
        }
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
