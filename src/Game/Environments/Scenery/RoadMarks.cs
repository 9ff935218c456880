// Chooses what lies on the road, so that no piece of it is long and bare: shadows, and between two of them one other thing. Fans have painted the climbs,
// and the last mark before a crest is always the same. At obstacles and warnings there are only shadows.
using Engine;

namespace BobbleRally;

internal sealed class RoadMarks(Country country, IGroundLine line, RoadMarksData data)
{
    private const float k_start = 16, k_step = 2;
    private const float k_apart = 15.5f, k_shaded = 10.5f;    // from one middle to the next along the road, and between a shadow and what isn't one
    private const float k_rising = 0.16f, k_high = 3.5f;      // where the road rises more than this it climbs, and fans come if it is so high
    private const float k_beforeCrest = 5;
    private const float k_open = RoadMark.k_reach - 1.5f;     // the ends of most marks are bare

    private readonly List<RoadMark> m_marks = [];
    private readonly SeededRandom m_random = new((ulong)country.Landscape);
    private int m_shade, m_paint, m_trace;

    /// <summary>From left to right. They are the same in every race on a stage.</summary>
    public RoadMark[] Choose()
    {
        m_shade = m_random.Between(0, data.Shades.Length);    // not every track begins with the same one
        m_paint = m_random.Between(0, data.Climbs.Length);
        m_trace = m_random.Between(0, data.Traces.Length);
        foreach (float brink in line.Jumps) Add(brink - RoadMark.k_reach, data.Jump);
        PaintCrests();
        bool isShade = true;
        for (float x = k_start; x < line.End; x += k_step)
        {
            if (Cover(x, isShade)) isShade = !isShade;
            else if (!isShade) Cover(x, isShade: true);       // where nothing else may lie, such as beside a sign
        }
        m_marks.Sort(static (one, other) => one.X.CompareTo(other.X));
        return [.. m_marks];
    }

    private void PaintCrests()
    {
        for (float x = k_start; x < line.End; x += k_step)
        {
            float foot = x;
            while (x < line.End && country.SlopeOfTrack(x) > k_rising) x += k_step;
            float place = x - k_beforeCrest;
            if (country.HeightOfTrack(x) - country.HeightOfTrack(foot) >= k_high && IsOpen(place)) Add(place, data.Crest);
        }
    }

    private void Add(float x, string picture)
    {
        if (IsBare(x, isShade: false)) m_marks.Add(new(x, picture));
    }

    private bool Cover(float x, bool isShade)
    {
        if (!IsBare(x, isShade) || Find(x, isShade) is not { } picture) return false;
        m_marks.Add(new(x, picture));
        return true;
    }

    private string? Find(float x, bool isShade) =>
        isShade ? Next(data.Shades, ref m_shade)
        : !IsOpen(x) ? null
        : country.SlopeOfTrack(x) < k_rising ? Next(data.Traces, ref m_trace) : Next(data.Climbs, ref m_paint);

    private static string? Next(string[] pictures, ref int turn) => pictures.Length == 0 ? null : pictures[turn++ % pictures.Length];

    /// <summary>Whether there is a road, and no other mark near.</summary>
    private bool IsBare(float x, bool isShade)
    {
        if (!line.IsRoad(x - k_open) || !line.IsRoad(x) || !line.IsRoad(x + k_open)) return false;
        foreach (var mark in m_marks)
        {
            float far = mark.X - x, high = country.HeightOfTrack(mark.X) - country.HeightOfTrack(x);
            float apart = isShade == data.Shades.Contains(mark.Picture) ? k_apart : k_shaded;
            if (far * far + high * high < apart * apart) return false;
        }
        return true;
    }

    private bool IsOpen(float x) => line.IsOpenRoad(x - k_open) && line.IsOpenRoad(x) && line.IsOpenRoad(x + k_open);
}
