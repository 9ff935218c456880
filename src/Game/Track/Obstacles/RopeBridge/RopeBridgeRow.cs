using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A chain of planks between two fixed ends.</summary>
internal sealed class RopeBridgeRow : Component
{
    private const float k_plankLength = 1.005f;     // a little longer than a unit, as a taut bridge gives way under its own weight
    private const float k_swinging = 8;             // seconds for which it swings after the last touch

    private RopeBridgeSection[] m_planks = [];
    private int m_last;         // the index of the far end; 0 without a bridge
    private double m_lastTouch;

    private bool IsAtRest => m_last == 0 || Time.Now - m_lastTouch > k_swinging;

    public static int CountPlanks(LevelSection section) => (int)MathF.Ceiling(1.5f * new Vector2(section.m_ravineWidth, section.m_ravineOffset).Length());

    public static RopeBridgeRow Add(Track track, Template plank, int count, string side)
    {
        var row = track.AddAsset(nameof(RopeBridgeRow)).Add<RopeBridgeRow>();
        row.m_planks = new RopeBridgeSection[count];
        for (int i = 0; i < count; i++)
        {
            var next = row.m_planks[i] = track.World.Create(plank, row.Owner).Require<RopeBridgeSection>();
            next.Owner.Layer = CollisionLayers.Only(side);
            next.Owner.SetActive(false);
            if (i > 0) row.m_planks[i - 1].Next = next;
        }
        return row;
    }

    /// <param name="inset">The distance from the edges of the ravine.</param>
    public void PositionRopeBridge(LevelSection section, float inset, float depth)
    {
        foreach (var plank in m_planks) plank.Owner.SetActive(false);
        Vector3 from = section.m_startPos + new Vector3(inset, 0, depth), to = section.m_endPos + new Vector3(-inset, 0, depth);
        float span = Vector3.Distance(from, to), spacing = SpacingOf(section.m_bridgeType);
        m_last = 0;
        if (span < RopeBridgeKind.k_shortest) return;

        int count = (int)MathF.Ceiling((span - 1 - spacing) / spacing) + 2, next = 0;
        m_planks[next++].Lay(from - new Vector3(0.5f, 0, 0), 0, isAnchor: true);
        foreach (float slope in HangingChain.SlopesOf(count, k_plankLength, new Vector2(to.X - from.X, to.Y - from.Y)))
        {
            var way = Vector3.Normalize(new Vector3(1, slope, 0)) * k_plankLength;
            m_planks[next++].Lay(from + way / 2, float.RadiansToDegrees(Exact.Atan(slope)));
            from += way;
        }
        m_planks[m_last = next].Lay(to + new Vector3(0.5f, 0, 0), 0, isAnchor: true, isLast: true);
        TieEnds();
        m_lastTouch = double.NegativeInfinity;
    }

    internal void Touch() => m_lastTouch = Time.Now;

    // The chain is put to rest here, as the physics would let it tremble for ever under its own weight.
    protected override void OnPhysicsStep(float seconds)
    {
        bool isAtRest = IsAtRest;
        foreach (var plank in m_planks)
        {
            if (isAtRest) plank.Sleep();
            else plank.TestHinge();
        }
    }

    protected override void OnFrame()
    {
        if (!IsAtRest) TieEnds();
    }

    private void TieEnds()
    {
        m_planks[0].Tie(m_planks[1], isLast: false);
        m_planks[m_last].Tie(m_planks[m_last - 1], isLast: true);
    }

    /// <summary>The distance between planks that are one unit long. If it is shorter, the bridge sags.</summary>
    private static float SpacingOf(LevelSection.BridgeType type) => type switch
    {
        LevelSection.BridgeType.Slack => 0.95f,
        LevelSection.BridgeType.Droopy => 0.9f,
        _ => 1,
    };
}
