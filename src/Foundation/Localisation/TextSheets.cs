namespace BobbleRally;

/// <summary>A language's file in content/texts: texts by key, in named sheets.</summary>
internal sealed class TextSheets : Dictionary<string, Dictionary<string, string>>;
