using System.Text.Json.Serialization;

namespace BobbleRally;

/// <summary>A GUID in content, stored as text.</summary>
public sealed class SerializableGuid : IEquatable<SerializableGuid>
{
    [JsonInclude] private string m_guidString = "";
    private Guid m_guid;

    public SerializableGuid() { }

    public SerializableGuid(Guid guid) => Guid = guid;

    /// <exception cref="FormatException">The stored text is no GUID.</exception>
    [JsonIgnore]
    public Guid Guid
    {
        get
        {
            if (!IsInitialized && m_guidString != "")
            {
                m_guid = Guid.Parse(m_guidString);
                IsInitialized = true;
            }
            return m_guid;
        }
        set
        {
            if (IsInitialized && value == m_guid) return;
            m_guid = value;
            m_guidString = value.ToString();
            IsInitialized = true;
        }
    }

    /// <summary>The GUID has been set, or read from its text.</summary>
    [JsonIgnore]
    public bool IsInitialized { get; private set; }

    public override string ToString() => Guid.ToString();

    // Through the property: a record fresh from a file hasn't read its text yet.
    public bool Equals(SerializableGuid? other) => other != null && Guid == other.Guid;

    public override bool Equals(object? obj) => obj is Guid guid ? Guid == guid : Equals(obj as SerializableGuid);

    public override int GetHashCode() => Guid.GetHashCode();

    public static implicit operator Guid(SerializableGuid stored) => stored.Guid;

    public static implicit operator SerializableGuid(Guid guid) => new(guid);
}
