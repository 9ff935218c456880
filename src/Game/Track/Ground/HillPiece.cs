using Engine;

namespace BobbleRally;

/// <summary>The ground of a hill: what is seen of it, and the line that wheels roll on.</summary>
internal sealed class HillPiece : ITrackPiece
{
    private readonly Level m_level;
    private readonly Mesh m_tile, m_mesh = new();
    private readonly EdgeCollider m_line;

    public HillPiece(Level level, Template template)
    {
        m_level = level;
        var view = level.AddAsset(template).Require<ModelView>();
        m_tile = level.World.Resources.Find<Mesh>(view.Model!)!;
        view.Mesh = m_mesh;
        m_line = level.AddAsset($"{level.m_environmentType}TileCollider").Add<EdgeCollider>();
        m_line.Friction = TrackFloor.k_friction;
    }

    public void Lay(LevelSection section)
    {
        GroundMesh.PrepareMesh(m_mesh, m_tile, section);
        m_level.m_groundMesh.DeformMesh(m_mesh, section, section.m_startPos.X, x => m_level.HeightOn(section, x));
        m_level.GenerateCollision(m_line, section);
    }
}
