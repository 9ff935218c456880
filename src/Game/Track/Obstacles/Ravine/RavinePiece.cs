using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Two edges, of which the far one is a mirror image of the near one, and between them the line below which vehicles are lost.</summary>
internal sealed class RavinePiece : ITrackPiece
{
    private static readonly Pose s_mirrored = Pose.Identity with { Scale = new Vector3(-1, 1, 1) };

    private readonly Track m_track;
    private readonly RavineEdge m_start, m_end;
    private readonly EdgeCollider m_deathTrigger;

    public RavinePiece(Track track, Template template)
    {
        m_track = track;
        m_start = track.AddAsset(template).Require<RavineEdge>();
        m_end = track.AddAsset(template, s_mirrored).Require<RavineEdge>();
        if (m_start.Owner.Get<BridgeMarker>() is { } marker) track.m_bridgeOffset = marker.m_offset;
        m_deathTrigger = track.AddAsset(Tags.k_ravineDeathTrigger).Add<EdgeCollider>();
        m_deathTrigger.Owner.Tag = Tags.k_ravineDeathTrigger;
        m_deathTrigger.IsTrigger = true;
    }

    public void Lay(LevelSection section)
    {
        m_start.Lay(m_track, section, isFar: false);
        m_end.Lay(m_track, section, isFar: true);
        m_track.GenerateCollision(m_deathTrigger, section);
    }
}
