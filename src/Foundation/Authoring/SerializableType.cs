using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Text.Json.Serialization;

namespace BobbleRally;

/// <summary>A type in content: stored as its full name, and looked up when it is first asked for.</summary>
[RequiresUnreferencedCode("A native build holds only the types that its code names.")]
public sealed class SerializableType
{
    [JsonInclude] private string m_typeName = "";
    private Type? m_type;

    public SerializableType() { }

    public SerializableType(Type type) => Type = type;

    /// <summary>None when no type has that name any more.</summary>
    /// <exception cref="TypeUnsetException">Nothing was ever stored.</exception>
    [JsonIgnore]
    public Type? Type
    {
        get
        {
            if (m_typeName == "") throw new TypeUnsetException("Cannot get the type of a SerializableType if the type is unset.");
            return m_type ??= Find(m_typeName);
        }
        set
        {
            m_type = value;
            m_typeName = value?.FullName ?? "";
        }
    }

    [JsonIgnore]
    [ForPhones] public bool IsSet => m_typeName != "";

    public static implicit operator Type?(SerializableType stored) => stored.Type;

    public static implicit operator SerializableType(Type type) => new(type);

    /// <summary>The game's own types come before those of libraries.</summary>
    private static Type? Find(string name) =>
        Assembly.GetExecutingAssembly().GetType(name)
        ?? AppDomain.CurrentDomain.GetAssemblies().Select(module => module.GetType(name)).FirstOrDefault(type => type != null);

    public sealed class TypeUnsetException : Exception
    {
        public TypeUnsetException() { }

        public TypeUnsetException(string message) : base(message) { }
    }
}
