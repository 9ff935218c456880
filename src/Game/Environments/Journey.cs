namespace BobbleRally;

/// <summary>The sights beside a track, and the land that it leads through.</summary>
/// <param name="Sights">The x of each sight, and its name among the world's places.</param>
/// <param name="Lands">What grows beside the track from each x on.</param>
public sealed record Journey((float X, string Place)[] Sights, (float X, Growing Growing)[] Lands);

/// <summary>Whether trees stand beside the track. AsUsual leaves that to the world.</summary>
public enum Growing { AsUsual, Wood, Open }
