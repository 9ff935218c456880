namespace BobbleRally;

/// <summary>The font behind a key such as "Title", in Languages/Assets of each language that has its own.</summary>
internal sealed class FontMap : Dictionary<string, string>;
