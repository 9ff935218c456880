/*
 * Samples the ground height of the finished track at fixed steps and answers from these samples,
 * so that the land can follow the road without asking each section again. The constructor needs
 * the sections assembled: it fills the height table with Measure, then lowers it in front of walls
 * with DropBefore, and collects the ravines, jumps and holes. HeightAt interpolates between
 * samples. HasRoomBeside, in contrast, goes through the track's sections, props, coins and signs
 * on each call.
 */
using System.Numerics;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally;

/// <summary>The line of the ground along the whole track, with random bumps, measured only once.</summary>
internal sealed class TrackLine : IGroundLine
{
    private const float k_step = 0.5f;
    private const float k_atStart = 9.5f, k_atFinish = 10;
    private const float k_landscapes = 500, k_landscapeWidth = 100;
    /// <summary>
    /// How far before a wall the ground is already lowered: 3 units are 6 samples.
    /// </summary>
    private const float k_brink = 3;

    // Seen from the vehicle, what is behind a thing stands further along the road.
    private const float k_beforeObstacle = 10, k_afterObstacle = 8;
    private const float k_beforeSign = 5, k_behindSign = 12;
    private const float k_beforeCoin = 3, k_behindCoin = 5, k_highestCoin = 7;      // those higher up are before the sky

    private readonly Track m_track;
    private readonly float[] m_heights;
    private readonly float m_startSlope;

    /// <summary>
    /// Reads the track's sections and seed at once, so these have to be in place before. End comes
    /// first, as the audience's places and the size of the table depend on it.
    /// </summary>
    public TrackLine(Track track)
    {
        m_track = track;
        var end = track.m_levelSections.Count == 0 ? Vector3.Zero : track.m_levelSections[^1].m_endPos;
        End = end.X;
        // A seed of 1234 gives 234 * 100 = 23400.
        Landscape = track.m_noiseSeed % k_landscapes * k_landscapeWidth;
        Audience = [(-k_atStart, 0), (End - k_atFinish, End)];
        m_startSlope = StartlineSection.SlopeOf(track.m_startAngle);
        // One sample more than the length needs, as HeightAt also reads the sample after its
        // place. A track of 100 has 202 samples, the last at 100.5.
        m_heights = new float[(int)(End / k_step) + 2];
        // Measure stops short of the end of the last section, so the samples from there on keep
        // this height.
        Array.Fill(m_heights, end.Y);
        foreach (var section in track.m_levelSections) Measure(track, section);
        // Lowers samples that Measure has written, also some of the section before the wall, so it
        // has to come after it.
        foreach (var section in track.m_levelSections)
            if (section.Kind.IsWall) DropBefore(section);
        Ravines = [.. track.m_levelSections.Where(section => section.Kind.IsOpen)
            .Select(ravine => (ravine.m_startPos.X, ravine.m_endPos.X))];
        Jumps = [.. track.m_levelSections.Where(static section => section is { m_type: LevelSectionType.Ravine, m_bridgeType: BridgeType.Off })
            .Select(static ravine => ravine.m_startPos.X)];
        // HoleIn counts from the start of its section; here that becomes a place on the whole
        // track.
        Holes = [.. from section in track.m_levelSections
            let hole = section.Kind.HoleIn(section) where hole != null select (section.m_startPos.X + hole.Value.From, section.m_startPos.X + hole.Value.To)];
    }

    public float Start => -StartlineSection.k_length;
    public float End { get; }
    public IReadOnlyList<(float From, float To)> Ravines { get; }
    public IReadOnlyList<(float From, float To)> Holes { get; }
    public IReadOnlyList<float> Jumps { get; }
    public float Landscape { get; }
    public IReadOnlyList<(float From, float To)> Audience { get; }

    /// <summary>
    /// Before 0 the ground is a straight slope through height 0, level again beyond Start. Behind
    /// the finish, the height of the end goes on.
    /// </summary>
    public float HeightAt(float x)
    {
        if (x < 0) return MathF.Max(x, Start) * m_startSlope;
        // The upper limit keeps the index of the second sample within the table: with 202 samples,
        // place ends at 200.999, between samples 200 and 201.
        float place = Math.Clamp(x / k_step, 0, m_heights.Length - 1.001f);
        return Exact.Lerp(m_heights[(int)place], m_heights[(int)place + 1], place - (int)place);
    }

    /// <summary>
    /// Near both audiences there is never room: on a track of 200, only places from 8 to 180 are
    /// looked at further.
    /// </summary>
    public bool HasRoomBeside(float x)
    {
        if (x < Audience[0].To + k_afterObstacle || x > Audience[1].From - k_beforeObstacle) return false;
        foreach (var section in m_track.m_levelSections)
            if (IsDanger(section, x) || HasProps(section, x) || HasCoins(section, x)) return false;
        return true;
    }

    /// <summary>
    /// The first section that ends after x is the one at x, as they are laid in order. Only hills
    /// count as road.
    /// </summary>
    public bool IsRoad(float x) => x > 0 && x < End && m_track.m_levelSections.Find(section => section.m_endPos.X > x) is { m_type: LevelSectionType.Hill };

    /// <summary>Whether the section is an obstacle at x, or its sign stands there.</summary>
    private bool IsDanger(LevelSection section, float x)
    {
        if (section.m_type == LevelSectionType.Hill) return false;
        // An obstacle from 50 to 60 takes the room between 40 and 68.
        if (x > section.m_startPos.X - k_beforeObstacle && x < section.m_endPos.X + k_afterObstacle) return true;
        if (section.m_type == LevelSectionType.Booster || WarningSign.FindPlace(m_track, section) is not { } sign) return false;
        return x > sign - k_beforeSign && x < sign + k_behindSign;
    }

    private static bool HasProps(LevelSection section, float x)
    {
        foreach (var prop in section.m_props)
        {
            float way = section.m_startPos.X + prop.m_position.X - x;
            // The sign of a powder keg moves with the player's speed, so the room is kept free up
            // to its furthest place.
            float before = prop.m_type == Prop.PropType.PowderKeg ? PowderKeg.k_furthestSign + k_beforeSign : k_beforeObstacle;
            if (way > -k_afterObstacle && way < before) return true;
        }
        return false;
    }

    private bool HasCoins(LevelSection section, float x)
    {
        foreach (var coin in section.m_coins)
        {
            var place = section.m_startPos + coin.m_position;
            // A coin at 100 concerns x from 97 to 105. Its height is then compared with the ground
            // below the coin, not with that at x.
            if (coin.m_lockToProp || x < place.X - k_beforeCoin || x > place.X + k_behindCoin) continue;
            if (place.Y - HeightAt(place.X) < k_highestCoin) return true;
        }
        return false;
    }

    /// <summary>The land needs some room to get down to the lower ground. It takes this room behind the higher ground, where it isn't visible.</summary>
    private void DropBefore(LevelSection wall)
    {
        // A wall from 20 to 30 has start 41 and end 60, and from is 35: samples 35 to 59 get the
        // lowest height found in 41 to 59. The wall must span at least one such sample, since Min
        // fails on an empty range.
        int start = (int)(wall.m_startPos.X / k_step) + 1, end = (int)(wall.m_endPos.X / k_step), from = Math.Max(start - (int)(k_brink / k_step), 0);
        Array.Fill(m_heights, m_heights[start..end].Min(), from, end - from);
    }

    private void Measure(Track track, LevelSection section)
    {
        // A sample exactly on a border belongs to the section that begins there, so none is
        // measured twice.
        for (int i = (int)MathF.Ceiling(section.m_startPos.X / k_step); i * k_step < section.m_endPos.X; i++)
            m_heights[i] = track.HeightOn(section, i * k_step);
    }
}
