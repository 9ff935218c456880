using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace BobbleRally;

/// <summary>The ground of a hill: its mesh, and the line on which wheels roll.</summary>
internal sealed class HillPiece : ITrackPiece
{
    private const float k_crestStep = 2;

    // Lines along the ground, from its far edge to its near one. Its edges are round, so only what is a little lower is surely hidden by them.
    private static readonly (float Depth, float Sunk)[] s_crests = [(7.6f, 0.1f), (3, 0.1f), (-2, 0.1f), (-6, 0.3f)];

    // The nearer lines hide only what stands beyond the ground, or rooms in its wall would lose their backs. They are told apart by so little.
    private const float k_apart = 0.01f;

    private readonly Track m_track;
    private readonly Template m_template;
    private readonly List<ModelView> m_tiles = [];
    private readonly Mesh[] m_kinds;
    private readonly EdgeCollider m_line;
    private readonly Ridges[] m_crests;
    private readonly List<Vector3> m_points = [];

    public HillPiece(Track track, Template template)
    {
        m_track = track;
        m_template = template;
        var tile = track.AddAsset(template);
        m_kinds = GroundMesh.FindTiles(track.World, tile.Require<ModelView>().Model!);
        Show(tile);
        m_crests = Array.ConvertAll(s_crests, _ => tile.Add<Ridges>());
        for (int i = 0; i < m_crests.Length; i++) m_crests[i].Behind = s_crests[0].Depth + i * k_apart;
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
        LayCrests(section);
    }

    /// <summary>Registers the lines below which the ground hides whatever lies behind it. On a slope seen from the side, the nearer ones are higher.</summary>
    private void LayCrests(LevelSection section)
    {
        float start = section.m_startPos.X, length = Track.GetSectionLength(section);
        int steps = (int)MathF.Ceiling(length / k_crestStep);
        for (int line = 0; line < m_crests.Length; line++)
        {
            var (depth, sunk) = s_crests[line];
            m_points.Clear();
            for (int i = 0; i <= steps; i++)
            {
                float x = start + length * i / steps;
                m_points.Add(new Vector3(x, m_track.HeightOn(section, x) - sunk, depth));
            }
            m_crests[line].Lay(CollectionsMarshal.AsSpan(m_points), m_points.Count);
        }
    }

    private void Show(SceneObject tile)
    {
        var view = tile.Require<ModelView>();
        view.Mesh = new Mesh();
        m_tiles.Add(view);
    }
}
