using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Engine;

/// <summary>
/// Each folder names the records that it reads from content, so that the compiler knows them: [assembly: Records&lt;TrackRecords&gt;]. In a
/// record, a field with a value of its own has "set": generated readers overwrite those with "init", also when the file leaves them out.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class RecordsAttribute<T> : RecordsAttribute where T : JsonSerializerContext, new()
{
    internal override IJsonTypeInfoResolver Layouts => new T();
}

public abstract class RecordsAttribute : Attribute
{
    private protected RecordsAttribute() { }

    internal abstract IJsonTypeInfoResolver Layouts { get; }
}
