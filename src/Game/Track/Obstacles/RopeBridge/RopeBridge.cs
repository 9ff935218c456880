using Engine;

namespace BobbleRally;

/// <summary>A rope bridge over a ravine. There is one in each lane, so a vehicle makes only its own swing.</summary>
internal sealed class RopeBridge : ITrackPiece
{
    private readonly Track m_track;
    private readonly RopeBridgeRow m_player, m_opponent;

    public RopeBridge(Track track, Template plank)
    {
        m_track = track;
        int longest = track.m_levelSections.Where(section => section.HasRopeBridge).Max(RopeBridgeRow.CountPlanks);
        m_player = RopeBridgeRow.Add(track, plank, longest, CollisionLayers.k_player);
        m_opponent = RopeBridgeRow.Add(track, plank, longest, CollisionLayers.k_opponent);
    }

    public void Lay(LevelSection section)
    {
        m_player.PositionRopeBridge(section, m_track.m_bridgeOffset, -Course.k_lane);
        m_opponent.PositionRopeBridge(section, m_track.m_bridgeOffset, Course.k_lane);
    }
}
