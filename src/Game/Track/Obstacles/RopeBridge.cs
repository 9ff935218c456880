/*
 * Builds one row of planks per lane, then lays both again for each section it is given.
 */
using Engine;

namespace BobbleRally;

/// <summary>A rope bridge over a ravine, once for each side: a vehicle swings only its own.</summary>
internal sealed class RopeBridge : ITrackPiece
{
    private readonly Level m_level;
    private readonly RopeBridgeRow m_player, m_opponent;

    public RopeBridge(Level level, Template plank)
    {
        m_level = level;
        // Lay only reuses planks, so each row gets enough for the longest bridge. Max throws on an
        // empty sequence, so the level needs at least one rope bridge.
        int longest = level.m_levelSections.Where(section => section.HasRopeBridge).Max(RopeBridgeRow.CountPlanks);
        m_player = RopeBridgeRow.Add(level, plank, longest, CollisionLayers.k_player);
        m_opponent = RopeBridgeRow.Add(level, plank, longest, CollisionLayers.k_opponent);
    }

    public void Lay(LevelSection section)
    {
        m_player.PositionRopeBridge(section, m_level.m_bridgeOffset, -Level.k_lane);
        m_opponent.PositionRopeBridge(section, m_level.m_bridgeOffset, Level.k_lane);
    }
}
