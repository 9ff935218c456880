/*
 * Seats fourteen figures in front of and on a bench around a given x, and hands each to the Crowd
 * component on the same part. BuildStart and BuildCheckpoint call it while they build.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed partial class TrackTemplates
{
    private const float k_firstRow = 6.3f, k_secondRow = 7.3f, k_bench = 0.55f, k_seat = 1.2f, k_fanSize = 1.25f;
    private const int k_inRow = 7;

    private static readonly string[] s_fans = ["fan_bear", "fan_chick", "fan_frog", "fan_pig"];

    /// <summary>Two rows behind the far lane, the second on a bench.</summary>
    private static void AddCrowd(SceneObject part, float middle)
    {
        var crowd = part.Add<Crowd>();
        AddModel(part, "fan_bench", Pose.At(middle, 0.05f, k_secondRow));
        for (int seat = 0; seat < k_inRow; seat++)
        {
            // Seats are centred on middle: seat 0 is 3.6 to its left, seat 3 right on it. The
            // second row stands half a seat further along, in the gaps of the first.
            float x = middle + (seat - (k_inRow - 1) / 2f) * k_seat;
            crowd.Add(AddFan(part, seat * 3, new Vector3(x, 0.05f, k_firstRow)));
            crowd.Add(AddFan(part, seat * 3 + 2, new Vector3(x + k_seat / 2, k_bench, k_secondRow)));
        }
    }

    private static SceneObject AddFan(SceneObject part, int kind, Vector3 place) =>
        AddModel(part, s_fans[kind % s_fans.Length], Pose.At(place) with { Scale = new Vector3(k_fanSize) }).Owner;
}
