namespace BobbleRally;

/// <summary>A named set of values that designers add to events, each read from a live component.</summary>
/// <param name="Params">A parameter whose source is "#" stands for the whole payload that has the name of its key.</param>
internal sealed record PayloadConfig(string Name, List<PayloadConfig.PayloadParameter> Params)
{
    public const string k_include = "#";

    /// <summary>Tolerates hand-written JSON. Each payload has a name, and holds keys with the source of their values.</summary>
    public static List<PayloadConfig> Read(string text)
    {
        var payloads = new List<PayloadConfig>();
        PayloadConfig? open = null;
        foreach (string line in text.Split('\n', StringSplitOptions.TrimEntries))
        {
            if (line.StartsWith('}')) open = null;
            if (!line.StartsWith('"') || line.IndexOf('"', 1) is not (> 0 and var end)) continue;
            string key = line[1..end];
            if (open == null) payloads.Add(open = new(key, []));
            else open.Params.Add(new(key, line[(line.IndexOf(':', end) + 1)..].Trim(' ', '"', ',', '[', ']')));
        }
        return payloads;
    }

    /// <param name="Value">"Object.Component.Member", "Object.Member", or a member of the default component.</param>
    internal sealed record PayloadParameter(string Key, string Value);
}
