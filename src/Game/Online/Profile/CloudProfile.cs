using System.Globalization;

namespace BobbleRally;

/// <summary>
/// The player's saved game as the service stores it. It is one document, in which each key begins with a letter for the type of its value
/// ("iPremium"); texts have no such letter. What belongs to a machine is never in it.
/// </summary>
internal sealed class CloudProfile
{
    private const string k_version = ProfileField.k_version;

    private readonly Dictionary<Key, Value> m_values = [];

    /// <summary>Reads a document from the service. Values that can't be read are left out.</summary>
    /// <exception cref="InvalidDataException">The document has no version.</exception>
    public static CloudProfile Read(IReadOnlyDictionary<string, object?> document)
    {
        if (document.GetValueOrDefault(k_version) is not double version) throw new InvalidDataException("The profile has no version.");
        var profile = new CloudProfile { Version = (int)version, OlderName = document.GetValueOrDefault(MachineKey.k_olderSave) as string ?? "" };
        foreach (var (key, value) in document)
            if (key != k_version) profile.Read(key.Replace('~', '.'), value);
        return profile;
    }

    /// <summary>A saved game on this machine.</summary>
    public static CloudProfile Copy(Prefs saved)
    {
        var profile = new CloudProfile();
        foreach (var (key, value) in saved) profile.Add(key, value);
        return profile;
    }

    public int Version
    {
        get => Get(k_version, 0);
        set => Set(k_version, value);
    }

    /// <summary>This machine has saved it.</summary>
    public bool IsFromHere => Get(ProfileField.k_device, "") == BraskCore.DeviceIdentifier();

    /// <summary>Older games gave each save a name.</summary>
    public string OlderName { get; private init; } = "";

    /// <summary>Whatever the type of its value.</summary>
    public bool Has(string key) => Contains<int>(key) || Contains<string>(key) || Contains<float>(key) || Contains<bool>(key);

    public T Get<T>(string key, T otherwise) where T : notnull =>
        m_values.TryGetValue(Key.Of<T>(key), out var value) ? ((Value<T>)value).Content
        : m_values.Count > 0 && Convert(key, out T converted) ? converted
        : otherwise;

    // Changes the existing object, so that coins picked up in a race create no garbage.
    public void Set<T>(string key, T content) where T : notnull
    {
        if (m_values.TryGetValue(Key.Of<T>(key), out var value)) ((Value<T>)value).Content = content;
        else m_values[Key.Of<T>(key)] = new Value<T>(content);
    }

    public void Delete(string key)
    {
        foreach (char type in "ifbs") m_values.Remove(new(type, key));
    }

    public void Clear() => m_values.Clear();

    /// <summary>All values, with the keys of the saved game on this machine.</summary>
    public IEnumerable<KeyValuePair<string, object>> Entries => m_values.Select(pair => KeyValuePair.Create(pair.Key.Name, pair.Value.Boxed));

    /// <summary>Gives it the form that the service expects.</summary>
    public Dictionary<string, object?> ToDocument()
    {
        var document = new Dictionary<string, object?>(m_values.Count);
        foreach (var (key, value) in m_values) document[key.InDocument] = value.Boxed;
        return document;
    }

    private void Read(string key, object? value)
    {
        if (value is string) Add(key, value);
        else if (value is bool && key.StartsWith('b')) Add(key[1..], value);
        else if (value is double whole && key.StartsWith('i')) Add(key[1..], (int)whole);
        else if (value is double number && key.StartsWith('f')) Add(key[1..], (float)number);
        else if (value is not (null or double)) BraskCore.LogWarning($"CloudProfileManager: Could not get the type for server key: {key}");
    }

    private void Add(string name, object value)
    {
        if (MachineKey.Is(name)) return;
        if (value is int whole) Set(name, whole);
        else if (value is float number) Set(name, number);
        else if (value is bool flag) Set(name, flag);
        else Set(name, (string)value);
    }

    /// <summary>The value may have been stored with another type.</summary>
    private bool Convert<T>(string key, out T converted) where T : notnull
    {
        foreach (char type in "ifbs")
            if (m_values.TryGetValue(new(type, key), out var other) && Prefs.TryConvert(other.Boxed, out converted)) return true;
        converted = default!;
        return false;
    }

    private bool Contains<T>(string key) => m_values.ContainsKey(Key.Of<T>(key));

    private readonly record struct Key(char Type, string Name)
    {
        public string InDocument => Name == k_version && Type == 'i' ? Name
            : string.Create(CultureInfo.InvariantCulture, $"{(Type == 's' ? "" : Type)}{Name.Replace('.', '~')}");

        public static Key Of<T>(string name) => new(typeof(T) == typeof(string) ? 's' : Prefs.GetTypeCode(typeof(T)), name);
    }

    private abstract class Value
    {
        public abstract object Boxed { get; }
    }

    private sealed class Value<T>(T content) : Value where T : notnull
    {
        public T Content { get; set; } = content;
        public override object Boxed => Content;
    }
}
