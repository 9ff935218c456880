using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

namespace BobbleRally;

/// <summary>A member of any enumeration in content. It is stored by its name, so it survives new numbers.</summary>
[RequiresUnreferencedCode("A native build holds only the types that its code names.")]
public sealed class SerializableEnum
{
    [JsonInclude] private string m_enumStringName = "";
    [JsonInclude] private SerializableType m_enumType = new();
    private Enum? m_enum;

    public SerializableEnum() { }

    public SerializableEnum(Enum value) => Enum = value;

    /// <exception cref="ArgumentException">The enumeration has no such member any more.</exception>
    [JsonIgnore]
    public Enum Enum
    {
        get => m_enum ??= (Enum)System.Enum.Parse(Type ?? throw new ArgumentException($"There is no enumeration for \"{m_enumStringName}\""), m_enumStringName);
        set
        {
            m_enumType = new SerializableType(value.GetType());
            m_enum = value;
            m_enumStringName = value.ToString();
        }
    }

    [JsonIgnore]
    public Type? Type => m_enumType.Type;

    [JsonIgnore]
    [ForPhones] public bool HasValue => m_enumStringName != "";

    public static implicit operator Enum(SerializableEnum stored) => stored.Enum;

    public static implicit operator SerializableEnum(Enum value) => new(value);
}
