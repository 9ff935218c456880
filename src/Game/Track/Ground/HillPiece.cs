using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace BobbleRally;

/// <summary>The ground of a hill: its mesh, and the line on which wheels roll.</summary>
internal sealed class HillPiece : ITrackPiece
{
    // The far edge of the ground. It is round, so only what is a little lower is surely hidden by it.
    private const float k_crestStep = 2, k_crestDepth = 7.6f, k_sunk = 0.1f;

    private readonly Track m_track;
    private readonly Template m_template;
    private readonly List<ModelView> m_tiles = [];
    private readonly Mesh[] m_kinds;
    private readonly EdgeCollider m_line;
    private readonly Ridges m_crest;
    private readonly List<Vector3> m_points = [];

    public HillPiece(Track track, Template template)
    {
        m_track = track;
        m_template = template;
        var tile = track.AddAsset(template);
        m_kinds = GroundMesh.FindTiles(track.World, tile.Require<ModelView>().Model!);
        Show(tile);
        m_crest = tile.Add<Ridges>();
        m_line = track.AddAsset($"{track.m_environmentType}TileCollider").Add<EdgeCollider>();
        m_line.Friction = TrackFloor.k_friction;
    }

    public void Lay(LevelSection section)
    {
        var ground = new GroundMesh(m_kinds, section, section.m_startPos.X, x => m_track.HeightOn(section, x));
        while (m_tiles.Count < ground.Copies) Show(m_track.AddAsset(m_template));
        for (int i = 0; i < m_tiles.Count; i++)
        {
            m_tiles[i].Owner.SetActive(i < ground.Copies);
            if (i < ground.Copies) ground.Show(m_tiles[i].Mesh!, i, 1);
        }
        m_track.GenerateCollision(m_line, section);
        LayCrest(section);
    }

    /// <summary>Registers the far edge, which hides whatever lies lower behind it.</summary>
    private void LayCrest(LevelSection section)
    {
        float start = section.m_startPos.X, length = Track.GetSectionLength(section);
        int steps = (int)MathF.Ceiling(length / k_crestStep);
        m_points.Clear();
        for (int i = 0; i <= steps; i++)
        {
            float x = start + length * i / steps;
            m_points.Add(new Vector3(x, m_track.HeightOn(section, x) - k_sunk, k_crestDepth));
        }
        m_crest.Lay(CollectionsMarshal.AsSpan(m_points), m_points.Count);
    }

    private void Show(SceneObject tile)
    {
        var view = tile.Require<ModelView>();
        view.Mesh = new Mesh();
        m_tiles.Add(view);
    }
}
