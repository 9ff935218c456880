// A typed key-value store in one file, "<name>.dat". It lives in memory; the file is read once and written whole.
using System.Collections;
using System.Text;
using Engine;

namespace BobbleRally;

public sealed partial class Prefs : IEnumerable<KeyValuePair<string, object>>
{
    private readonly World m_world = World.Current;
    private SafeFile? m_file;
    private readonly bool m_autoSave;
    private Dictionary<string, Entry> m_dict = [];
    private bool m_dirty;

    public Prefs(string sPrefsName, bool bSaveEverySet)
    {
        if (BuildPath(sPrefsName) is { } path) m_file = new SafeFile(path);
        m_autoSave = bSaveEverySet;
        Load();
    }

    /// <summary>While set, unforced saves wait: in a race, others say when it is time for one.</summary>
    public static bool m_blockAutoSave
    {
        get => World.Current.Own<Block>().IsOn;
        set => World.Current.Own<Block>().IsOn = value;
    }

    public int Count => m_dict.Count;

    /// <summary>Something changed since the last save.</summary>
    public bool Dirty => m_dirty;

    /// <summary>None for a game that keeps nothing.</summary>
    public static string? BuildPath(string sPrefsName) =>
        World.Current.DataFolder is { } folder ? Path.Combine(folder, sPrefsName + ".dat") : null;

    public int GetInt(string key, int def) => GetValue(key, def);
    public bool GetBool(string key, bool def) => GetValue(key, def);
    public float GetFloat(string key, float def) => GetValue(key, def);
    public string GetString(string key, string def) => GetValue(key, def);

    public void SetInt(string key, int val) => SetValue(key, val);
    public void SetBool(string key, bool val) => SetValue(key, val);
    public void SetFloat(string key, float val) => SetValue(key, val);
    public void SetString(string key, string? val) => SetValue(key, OnOneLine(val ?? ""));

    public bool HasKey(string key) => m_dict.ContainsKey(Writable(key));

    public void DeleteKey(string key)
    {
        m_dict.Remove(Writable(key));
        MarkChanged();
    }

    public void Clear()
    {
        m_dict.Clear();
        m_dirty = true;     // in a race the save only comes later
        Save(false);
    }

    public void Copy(Prefs other)
    {
        m_dict = other.m_dict.ToDictionary(pair => pair.Key, pair => pair.Value.Clone());
        MarkChanged();
    }

    /// <summary>Into a file of another name, beside the game.</summary>
    public void BackupTo(SafeFile copy) => m_world.DiskWriter.Write(copy, Encoding.UTF8.GetBytes(ToString()));

    /// <summary>Many at once, and in the file at once: whatever happens meanwhile, all of them are there or none.</summary>
    /// <param name="isWhole">Nothing else stays but what belongs to this machine.</param>
    public void Take(IEnumerable<KeyValuePair<string, object>> entries, bool isWhole)
    {
        if (isWhole) m_dict = m_dict.Where(static pair => MachineKey.Is(pair.Key)).ToDictionary();
        foreach (var (key, value) in entries)
        {
            if (MachineKey.Is(key)) continue;
            if (value is int whole) SetInt(key, whole);
            else if (value is float number) SetFloat(key, number);
            else if (value is bool flag) SetBool(key, flag);
            else SetString(key, value as string);
        }
        if (isWhole) SavedGameSteps.BringUpToDate(this);
        Save(force: true);
    }

    public IEnumerator<KeyValuePair<string, object>> GetEnumerator()
    {
        foreach (var (key, entry) in m_dict) yield return new(key, entry.Boxed);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private T GetValue<T>(string key, T defaultValue) where T : notnull =>
        !m_dict.TryGetValue(Writable(key), out var entry) ? defaultValue
        : entry is Entry<T> known ? known.Value
        : Mend(key, entry, defaultValue);

    /// <summary>The letter that tells a value's type is all that no check value vouches for. The code that reads the value knows the type.</summary>
    private T Mend<T>(string key, Entry entry, T defaultValue) where T : notnull
    {
        if (!TryConvert(entry.Boxed, out T value))
        {
            m_world.Log(LogKind.Error, $"Prefs: {key} is damaged, and begins anew.");
            value = defaultValue;
        }
        m_dict[Writable(key)] = new Entry<T>(value);
        return value;
    }

    private void SetValue<T>(string key, T value) where T : notnull
    {
        key = Writable(key);
        if (m_dict.GetValueOrDefault(key) is Entry<T> entry) entry.Value = value;
        else m_dict[key] = new Entry<T>(value);
        MarkChanged();
    }

    private void MarkChanged()
    {
        m_dirty = true;
        if (m_autoSave) Save(false);
    }

    private sealed class Block
    {
        public bool IsOn;
    }

    // Changed in place, so that a coin picked up in a race makes no garbage.
    private abstract class Entry
    {
        /// <summary>This entry in the file, until its value changes.</summary>
        public byte[]? Line { get; set; }
        public abstract object Boxed { get; }
        public Entry Clone() => (Entry)MemberwiseClone();
    }

    private sealed class Entry<T>(T value) : Entry where T : notnull
    {
        private T m_value = value;

        public override object Boxed => m_value;

        public T Value
        {
            get => m_value;
            set
            {
                m_value = value;
                Line = null;
            }
        }
    }
}
