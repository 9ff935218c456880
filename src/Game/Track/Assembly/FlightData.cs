using System.Numerics;

namespace BobbleRally;

/// <summary>
/// content/flights/NAME.json: a stage's coins, laid along recorded drives. They stand for those of its pieces, all but what hangs by a prop.
/// </summary>
/// <param name="Pieces">The line on which they were laid: on another they would hang where nobody flies.</param>
/// <param name="Length">Up to the finish.</param>
/// <param name="Coins">Place on the track, height above the road, and value.</param>
public sealed record FlightData(string[] Pieces, int Length, Vector3[] Coins)
{
    internal static string PathOf(string track) => $"flights/{track}";

    internal bool Fits(Track track) => Length == (int)track.GetLevelDistance() && Pieces.AsSpan().SequenceEqual(track.Pieces);
}
