using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Two cliffs, of which the far one is the near one mirrored, and the line between them below which a vehicle is lost.</summary>
internal sealed class RavinePiece : ITrackPiece
{
    private static readonly Pose s_mirrored = Pose.Identity with { Scale = new Vector3(-1, 1, 1) };

    private readonly Level m_level;
    private readonly SceneObject m_start, m_end;
    private readonly EdgeCollider m_deathTrigger;

    public RavinePiece(Level level, Template template)
    {
        (m_level, m_start, m_end) = (level, level.AddAsset(template), level.AddAsset(template, s_mirrored));
        if (m_start.Get<BridgeMarker>() is { } marker) level.m_bridgeOffset = marker.m_offset;
        m_deathTrigger = level.AddAsset(Tags.k_ravineDeathTrigger).Add<EdgeCollider>();
        m_deathTrigger.Owner.Tag = Tags.k_ravineDeathTrigger;
        m_deathTrigger.IsTrigger = true;
    }

    public void Lay(LevelSection section)
    {
        (m_start.Position, m_end.Position) = (section.m_startPos, section.m_endPos);
        m_level.GenerateCollision(m_deathTrigger, section);
    }
}
