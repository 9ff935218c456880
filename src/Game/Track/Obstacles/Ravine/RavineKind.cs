/*
 * Defines a ravine section: its line from edge to edge, its limits, its template and the line
 * below which vehicles are lost. Width and offset, taken from the data by Read, feed the line and
 * the check, and the bridge type decides how deep the hole and the death line lie. The template is
 * a single edge with sign and marker, which RavinePiece places twice, the second time mirrored.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A gap between two edges, which a bridge may cross.</summary>
internal sealed class RavineKind() : SectionKind(LevelSection.LevelSectionType.Ravine, "ravine tile")
{
    private const float k_deathDepth = 10, k_deepDeathDepth = 20, k_longBridge = 30;
    private const float k_depth = 10, k_depthBelowBridge = 15;
    private const float k_lowest = -30, k_steepest = 0.5f;

    public override bool HasPit => true;

    public override bool IsOpen => true;

    public override bool IsStill => true;

    public override Curve LineOf(LevelSection section) => new(new CurveKey(0, 0), new CurveKey(section.m_ravineWidth, section.m_ravineOffset));

    public override float LowestOf(LevelSection section) =>
        MathF.Min(section.m_startPos.Y, section.m_endPos.Y) - (section.m_bridgeType == LevelSection.BridgeType.Off ? k_depth : k_depthBelowBridge);

    public override void Read(SectionData data, LevelSection section)
    {
        // A missing width keeps the section's present value, whereas the offset is overwritten in
        // either case.
        section.m_ravineWidth = data.Width ?? section.m_ravineWidth;
        section.m_ravineOffset = data.Offset;
    }

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        foreach (string mistake in base.MistakesIn(section, track)) yield return mistake;
        // A width of 30 allows offsets from -30 to 15. A negative width counts as 0, so the limit
        // doesn't fall below level.
        float highest = MathF.Max(section.m_ravineWidth, 0) * k_steepest;
        if (section.m_ravineOffset < k_lowest || section.m_ravineOffset > highest)
            yield return $"its far side is {section.m_ravineOffset:0.#} higher, and nobody gets there. "
                + $"With this width, \"offset\" is {k_lowest} to {highest:0.#}.";
    }

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, ravine =>
    {
        var edge = ravine.Add<RavineEdge>();
        edge.m_brink = Cliff.AddTo(ravine, theme);
        edge.m_sign = WarningSign.AddTo(ravine, theme, "signjump");
        ravine.Add<BridgeMarker>();
    });

    public override ITrackPiece Build(Track track, Template template) => new RavinePiece(track, template);

    /// <summary>Adds the line below which vehicles are lost.</summary>
    public override void GenerateCollision(Track track, EdgeCollider collider, LevelSection section)
    {
        bool isDeep = section.m_bridgeType == LevelSection.BridgeType.Droopy && section.m_ravineWidth > k_longBridge;
        float depth = isDeep ? k_deepDeathDepth : k_deathDepth, width = section.m_ravineWidth;
        float left = section.m_startPos.Y - depth, right = section.m_endPos.Y - depth;
        if (section.m_bridgeType == LevelSection.BridgeType.Off)
        {
            // Without a bridge, the line rises or falls by at most half its width, and its higher
            // end is lowered to get there: with a width of 30 and edges at 0 and -30, left goes
            // from -10 to -25 while right stays at -40.
            left = MathF.Min(left, right + width * 0.5f);
            right = MathF.Min(right, left + width * 0.5f);
        }
        collider.IsEnabled = section.m_bridgeType != LevelSection.BridgeType.Platform;
        collider.SetPoints(new Vector2(section.m_startPos.X, left), new Vector2(section.m_endPos.X, right));
    }
}
