// What belongs to this machine and not to the player's progress: plain text, without check values, never in a cloud.
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

public sealed partial class Preferences
{
    private readonly World m_world;
    private readonly SafeFile? m_file;
    private readonly Dictionary<string, string> m_values;

    internal Preferences(World world)
    {
        m_world = world;
        if (world.DataFolder is { } folder) m_file = new SafeFile(Path.Combine(folder, "device.json"));
        m_values = (m_file == null ? null : world.DiskReader.Read(m_file, Understand)) ?? [];
    }

    // While another program holds the file, each look at the values is another try.
    private Dictionary<string, string> Values
    {
        get
        {
            if (m_file is { IsUnread: true }) CatchUpWith(m_file);
            return m_values;
        }
    }

    public bool Has(string key) => Values.ContainsKey(key);

    public string GetString(string key, string otherwise = "") => Values.GetValueOrDefault(key) ?? otherwise;

    public int GetInt(string key, int otherwise = 0) =>
        int.TryParse(GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : otherwise;

    public float GetFloat(string key, float otherwise = 0) =>
        float.TryParse(GetString(key), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : otherwise;

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Written at once, if it changes anything: these are few, and set by a click.</summary>
    public void SetString(string key, string value)
    {
        if (Values.TryGetValue(key, out string? held) && held == value) return;
        m_values[key] = value;
        Write();
    }

    public void Delete(string key)
    {
        if (Values.Remove(key)) Write();
    }

    public void Clear()
    {
        Values.Clear();
        Write();
    }

    // What stands in the file counts more than what this run has put in its place: the player's key to the online service is one of these values.
    private void CatchUpWith(SafeFile file)
    {
        if (m_world.DiskReader.Read(file, Understand) is not { } values) return;
        foreach (var (key, value) in values) m_values[key] = value;
        Write();
    }

    private static Dictionary<string, string> Understand(byte[] content) =>
        JsonSerializer.Deserialize(content, Layout.Default.DictionaryStringString) ?? throw new InvalidDataException("It holds no values.");

    private void Write()
    {
        if (m_file is { IsUnread: false })
            m_world.DiskWriter.Write(m_file, JsonSerializer.SerializeToUtf8Bytes(m_values, Layout.Default.DictionaryStringString));
    }

    [JsonSerializable(typeof(Dictionary<string, string>))]
    private sealed partial class Layout : JsonSerializerContext;
}
