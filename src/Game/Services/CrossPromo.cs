namespace BobbleRally;

/// <summary>Shows players what else there is to play. There is nothing to tell them about yet.</summary>
public sealed class CrossPromo : BraskSingleton<CrossPromo>;
