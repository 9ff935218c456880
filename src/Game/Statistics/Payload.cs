using System.Globalization;

namespace BobbleRally;

/// <summary>What an event tells: texts by their names, in the order in which they were added. PayloadParts adds what many events share.</summary>
public sealed class Payload : OrderedDictionary<string, string>
{
    public Payload With(string key, object value)
    {
        Add(key, Convert.ToString(value, CultureInfo.InvariantCulture)!);
        return this;
    }

    /// <summary>A number as "0", "0.0" or "n2" have it.</summary>
    public Payload With(string key, IFormattable value, string format) => With(key, value.ToString(format, CultureInfo.InvariantCulture));
}
