// Chooses where fans have painted the road: on long climbs, with bare road between one mark and the next. The last one before a crest is always the same
// kind. Nothing is painted where the road has something else to show, such as coins, an obstacle or its sign.
namespace BobbleRally;

internal sealed class RoadPaint(Country country, IGroundLine line, string[] models)
{
    private const float k_start = 16, k_step = 2;
    private const float k_rising = 0.16f, k_high = 3.5f;      // where the road rises more than this it climbs, and fans come if it is so high
    private const float k_apart = 11;                         // from one mark to the next along the road
    private const float k_beforeCrest = 4, k_afterFoot = 1;

    private readonly List<RoadMark> m_marks = [];

    /// <summary>From left to right. They are the same in every race on a stage.</summary>
    public RoadMark[] Choose()
    {
        int turn = (int)(country.Landscape / 100);            // so that not every track begins with the same mark
        for (float x = k_start; x < line.End; x += k_step)
        {
            float foot = x;
            while (x < line.End && country.SlopeOfTrack(x) > k_rising) x += k_step;
            if (country.HeightOfTrack(x) - country.HeightOfTrack(foot) >= k_high) Paint(foot + k_afterFoot, x - k_beforeCrest, ref turn);
        }
        m_marks.Sort(static (one, other) => one.X.CompareTo(other.X));
        return [.. m_marks];
    }

    private void Paint(float foot, float crest, ref int turn)
    {
        for (float x = crest; x > foot; )
        {
            bool hasRoom = line.HasRoomBeside(x - RoadMark.k_reach) && line.HasRoomBeside(x) && line.HasRoomBeside(x + RoadMark.k_reach);
            if (hasRoom) m_marks.Add(new(x, x == crest ? 0 : 1 + turn++ % (models.Length - 1)));
            float slope = country.SlopeOfTrack(x);
            x -= (hasRoom ? k_apart : 1) / MathF.Sqrt(1 + slope * slope);
        }
    }
}
