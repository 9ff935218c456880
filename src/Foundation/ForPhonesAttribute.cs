namespace BobbleRally;

/// <summary>Only the same game for phones calls this. It stays, so that both have the same parts; everything without this mark has a caller here.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class ForPhonesAttribute : Attribute;
