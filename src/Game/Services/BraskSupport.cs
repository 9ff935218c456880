namespace BobbleRally;

/// <summary>Help from the makers. Nobody answers yet.</summary>
public sealed class BraskSupport : BraskSingleton<BraskSupport>;
