using System.Globalization;

namespace BobbleRally;

/// <summary>
/// The values of an event, as texts by name. They keep the order in which they were added. PayloadParts adds values that many events share.
/// </summary>
public sealed class Payload : OrderedDictionary<string, string>
{
    public Payload With(string key, object value)
    {
        Add(key, Convert.ToString(value, CultureInfo.InvariantCulture)!);
        return this;
    }

    /// <summary>Adds a number in a format such as "0", "0.0" or "n2".</summary>
    public Payload With(string key, IFormattable value, string format) => With(key, value.ToString(format, CultureInfo.InvariantCulture));
}
