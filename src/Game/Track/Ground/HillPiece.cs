using Engine;

namespace BobbleRally;

/// <summary>The ground of a hill: what is seen of it, and the line that wheels roll on.</summary>
internal sealed class HillPiece : ITrackPiece
{
    private readonly Track m_track;
    private readonly Mesh m_tile, m_mesh = new();
    private readonly EdgeCollider m_line;

    public HillPiece(Track track, Template template)
    {
        m_track = track;
        var view = track.AddAsset(template).Require<ModelView>();
        m_tile = track.World.Resources.Find<Mesh>(view.Model!)!;
        view.Mesh = m_mesh;
        m_line = track.AddAsset($"{track.m_environmentType}TileCollider").Add<EdgeCollider>();
        m_line.Friction = TrackFloor.k_friction;
    }

    public void Lay(LevelSection section)
    {
        GroundMesh.PrepareMesh(m_mesh, m_tile, section);
        m_track.m_groundMesh.DeformMesh(m_mesh, section, section.m_startPos.X, x => m_track.HeightOn(section, x));
        m_track.GenerateCollision(m_line, section);
    }
}
