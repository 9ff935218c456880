namespace BobbleRally;

/// <summary>
/// Here, at most a test calls this. The same game for phones needs it, and both have the same parts. Every public member without this mark has a caller.
/// </summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class ForPhonesAttribute : Attribute;
