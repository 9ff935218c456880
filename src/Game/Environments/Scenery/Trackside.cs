using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Chooses what belongs to the race right behind the far lane: a group of flags, bales or spectators in some stretches of the track, and nothing in
/// others. All kinds take turns. Groups stand at crests where there are any, as everybody wants to see the jump.
/// </summary>
public sealed class Trackside(Country country, IGroundLine line, TracksideData[] kinds)
{
    /// <summary>There is at most one group in each stretch.</summary>
    public const float k_stretch = 36;

    private const int k_least = 2;              // one alone would look forgotten
    private const float k_gap = 4;              // between a group and the end of its stretch
    private const float k_quiet = 0.25f;        // the share of stretches without a crest that stay empty
    private const float k_crest = 0.9f, k_reach = 8, k_step = 2;        // how far a crest stands out over the road on both sides of it
    private const float k_steepest = 1.2f;      // nobody stands on a steeper slope
    private const float k_kerb = 0.1f;          // the edge of the ground is as much higher than the road
    private const float k_width = 1.2f;         // to both sides of the place behind the lane, nothing grows

    private static readonly Group s_none = new(null, []);

    private Group[]? m_groups;

    public Group Find(int stretch)
    {
        m_groups ??= ChooseAll();       // before the race, where it may make garbage
        return stretch >= 0 && stretch < m_groups.Length ? m_groups[stretch] : s_none;
    }

    /// <summary>Lets all groups be chosen anew.</summary>
    public void Forget() => m_groups = null;

    /// <summary>Whether a plant at this place would grow through a group, or before it.</summary>
    public bool IsTaken(float x, float depth)
    {
        var (kind, places) = Find((int)MathF.Floor(x / k_stretch));
        return kind != null && depth < kind.Depth + k_width && x > places[0].X - k_width && x < places[^1].X + k_width;
    }

    private Group[] ChooseAll() => [.. Enumerable.Range(0, (int)MathF.Ceiling(MathF.Max(line.End, 0) / k_stretch)).Select(Choose)];

    private Group Choose(int stretch)
    {
        float left = stretch * k_stretch;
        var random = new SeededRandom((ulong)((long)(left + country.Landscape) * 1000 + 800));
        bool isQuiet = random.Share() < k_quiet;
        float middle = left + random.Between(0.35f, 0.65f) * k_stretch;
        bool hasCrest = FindCrest(left, ref middle);
        if (isQuiet && !hasCrest) return s_none;
        var kind = kinds[(stretch + (int)(country.Landscape / k_stretch)) % kinds.Length];
        int number = hasCrest ? kind.Most : random.Between(kind.Fewest, kind.Most + 1);
        float start = left + k_gap, end = left + k_stretch - k_gap, length = MathF.Min((number - 1) * kind.Apart, end - start);
        Vector3[] places = [.. Line(Math.Clamp(middle - length / 2, start, end - length), end, number, kind)];
        if (places.Length < kind.Fewest) places = [.. Line(start, end, number, kind)];      // there may be more room before it
        return places.Length < k_least ? s_none : new Group(kind, places);
    }

    private bool FindCrest(float left, ref float middle)
    {
        float most = k_crest;
        for (float x = left + k_gap; x <= left + k_stretch - k_gap; x += k_step)
        {
            float height = country.HeightOfTrack(x) - (country.HeightOfTrack(x - k_reach) + country.HeightOfTrack(x + k_reach)) / 2;
            if (height <= most) continue;
            most = height;
            middle = x;
        }
        return most > k_crest;
    }

    /// <summary>Places at even distances along the road, from the first where there is room up to the next where there is none.</summary>
    private IEnumerable<Vector3> Line(float x, float end, int number, TracksideData kind)
    {
        for (int placed = 0; placed < number && x <= end;)
        {
            float rise = (country.HeightOfTrack(x + kind.Apart) - country.HeightOfTrack(x)) / kind.Apart;
            if (MathF.Abs(rise) < k_steepest && country.IsFirm(x, kind.Depth) && line.HasRoomBeside(x))
            {
                yield return new Vector3(x, country.HeightOfTrack(x) + k_kerb, kind.Depth);
                placed++;
            }
            else if (placed > 0) yield break;
            x += kind.Apart / MathF.Sqrt(1 + rise * rise);
        }
    }

    /// <param name="Kind">Null for a stretch without a group.</param>
    /// <param name="Places">From left to right.</param>
    public sealed record Group(TracksideData? Kind, Vector3[] Places);
}
