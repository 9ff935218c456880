using System.Numerics;

namespace BobbleRally;

/// <summary>
/// content/flights/NAME.json: a stage's coins, laid along recorded drives. They replace the coins of the track's
/// pieces, except those that belong to a prop.
/// </summary>
/// <param name="Pieces">The pieces for which the coins were laid. On other pieces they would hang out of reach.</param>
/// <param name="Length">From the start to the finish.</param>
/// <param name="Coins">Each with its x, its height above the road, and its value.</param>
public sealed record FlightData(string[] Pieces, int Length, Vector3[] Coins)
{
    internal static string PathOf(string track) => $"flights/{track}";

    internal bool Fits(Track track) => Length == (int)track.GetLevelDistance() && Pieces.AsSpan().SequenceEqual(track.Pieces);
}
