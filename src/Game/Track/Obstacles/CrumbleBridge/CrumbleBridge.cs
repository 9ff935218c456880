/*
 * Keeps one row of blocks for each lane and lays them across whichever crumbling ravine it is
 * given. The constructor creates enough blocks for the widest of these ravines, and Lay moves
 * them, so only one ravine has its bridge at a time. CountPieces decides how many fit, both here
 * and when CrumbleBridgeKind checks a track.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A bridge of blocks over a ravine. There is one in each lane, so a vehicle breaks only its own.</summary>
internal sealed class CrumbleBridge : ITrackPiece
{
    public const float k_shortest = 2, k_pieceLength = 1.2f;
    private const float k_atEnds = 0.1f, k_first = k_atEnds + k_pieceLength / 2;

    private readonly Track m_track;
    private readonly WarningSign m_sign;
    private readonly (Lane Lane, CrumbleBridgeSection[] Pieces)[] m_rows;

    public CrumbleBridge(Track track, Template piece)
    {
        m_track = track;
        // Max throws if there is nothing to compare, so the track must have a crumbling ravine.
        int most = track.m_levelSections.Where(section => section.m_bridgeType == LevelSection.BridgeType.Crumble)
            .Max(section => CountPieces(section, track.m_bridgeOffset));
        m_rows = Array.ConvertAll(Lane.Both, lane => (lane, Enumerable.Range(0, most).Select(_ => Add(track, piece, lane)).ToArray()));
        m_sign = track.AddAsset(track.World.Templates.Find(piece.Name + CrumbleBridgeKind.k_sign)!).FindAllBelow<WarningSign>()[0];
    }

    public static int CountPieces(LevelSection section, float inset)
    {
        float width = section.m_ravineWidth - 2 * inset;
        // Rounds down, so blocks never overlap: a width of 10 gives 9.8 / 1.2 = 8.17, thus 8
        // blocks. From k_shortest on there is at least one.
        return width < k_shortest ? 0 : (int)((width - 2 * k_atEnds) / k_pieceLength);
    }

    public void Lay(LevelSection section)
    {
        foreach (var (lane, pieces) in m_rows) PositionCrumbleBridge(pieces, section, lane.Depth);
        m_sign.Stand(m_track, section);
    }

    private static CrumbleBridgeSection Add(Track track, Template template, Lane lane)
    {
        var piece = track.AddAsset(template);
        piece.Layer = CollisionLayers.Only(lane.Side);
        piece.SetActive(false);
        return piece.Require<CrumbleBridgeSection>();
    }

    // Starts with the last one, so that the physics always has them in the same order.
    private void PositionCrumbleBridge(CrumbleBridgeSection[] pieces, LevelSection section, float depth)
    {
        // Blocks beyond the count stay hidden, even if a wider ravine used them before.
        for (int i = pieces.Length - 1; i >= 0; i--) pieces[i].Owner.SetActive(false);
        float inset = m_track.m_bridgeOffset;
        int count = CountPieces(section, inset);
        var way = section.m_endPos - section.m_startPos - new Vector3(2 * inset, 0, 0);
        for (int i = 0; i < count; i++)
        {
            // Spreads the rounding remainder as gaps. With a way of 10 and 8 blocks, the middles
            // are at 0.7, 1.925 and so on, 9.8 / 8 = 1.225 apart. As a share of the way, this also
            // raises or lowers each block along a sloping ravine. Without blocks the loop doesn't
            // run, so a way of zero is never divided by.
            float share = (k_first + i * (way.X - 2 * k_atEnds) / count) / way.X;
            pieces[i].Lay(section.m_startPos + new Vector3(inset, 0, depth) + way * share, section.m_crumbleDelay);
        }
    }
}
