namespace BobbleRally;

/// <summary>What a track leads past and through.</summary>
/// <param name="Sights">What stands beside it, by its name among the world's places.</param>
/// <param name="Lands">What grows there, from each of them on.</param>
public sealed record Journey((float X, string Place)[] Sights, (float X, Growing Growing)[] Lands);

/// <summary>Whether trees stand beside the track. Each world has its own.</summary>
public enum Growing { AsUsual, Wood, Open }
