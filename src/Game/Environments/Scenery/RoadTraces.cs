// Chooses where the road shows what happened before the race: drifted sand, fallen leaves, the tracks of others. Fans paint where it climbs, so that is on
// the rest of it. There is none at obstacles and warnings.
using Engine;

namespace BobbleRally;

internal sealed class RoadTraces(Country country, IGroundLine line, int kinds)
{
    private const float k_start = 16, k_apart = 9, k_most = 14;       // from one to the next: about two in a picture
    private const float k_climbing = 0.16f;

    public RoadMark[] Choose()
    {
        var marks = new List<RoadMark>();
        var random = new SeededRandom((ulong)country.Landscape);
        int kind = 0;
        for (float x = k_start; x < line.End; x += random.Between(k_apart, k_most))
        {
            kind = (kind + random.Between(1, kinds)) % kinds;       // never the same twice in a row
            if (country.SlopeOfTrack(x) < k_climbing && IsOpen(x - RoadMark.k_reach) && IsOpen(x) && IsOpen(x + RoadMark.k_reach)) marks.Add(new(x, kind));
        }
        return [.. marks];
    }

    private bool IsOpen(float x) => line.IsOpenRoad(x);
}
