/*
 * Fills a strip with mountains, one to a piece. Fill draws the model, place, turn and size from a
 * seed made of the piece's place in the landscape. At quality 0 the pieces share one Outcrop,
 * which writes the part of a mountain above the land into the mesh that each piece has of its own;
 * otherwise the whole model is shown.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Mountains as models. Their sharp ridges need fewer triangles than land of the same shape.</summary>
public sealed class MountainStrip(SceneObject parent, Country country, RangeData data, int seed) : SceneryStrip(data.Depth, data.Spacing)
{
    private const float k_mostTurn = 24, k_astray = 0.2f;

    private static readonly Look s_look = Look.Toy with { HasLayers = true };

    private readonly SeededRandom m_random = new();
    private readonly string[] m_models = Array.ConvertAll(data.Models, static name => $"models/{name}");
    private readonly Outcrop? m_outcrop = parent.World.Quality == 0 ? new Outcrop(country) : null;
    private readonly Dictionary<string, Mesh> m_whole = [];         // the mountains of which outcrops are made

    protected override SceneObject Make() => parent.World.Create("Mountain", mountain =>
    {
        var view = mountain.Add<ModelView>();
        view.Look = s_look;
        view.CastsShadow = false;
        if (m_outcrop == null) return;
        // Outcrop.Make sizes a mesh by the largest mountain that MakeRoom has seen, so the models
        // must pass through Prepare before the first mesh is made.
        if (m_whole.Count == 0) Prepare(m_outcrop, view);
        view.Mesh = m_outcrop.Make();
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        // The same place gives the same seed, so a stretch gets its mountain back whenever it is
        // filled again. A draw added below changes those after it.
        m_random.Begin((ulong)((long)(left + country.Landscape) * 1000 + 700 + seed));
        piece.SetActive(m_random.Share() >= data.Gaps);
        string model = m_random.Pick(m_models);
        float x = left + data.Spacing * m_random.Between(0.5f - k_astray, 0.5f + k_astray), height = m_random.Between(data.Lowest, data.Highest);
        float turn = float.DegreesToRadians(m_random.Between(-k_mostTurn, k_mostTurn));
        // Must be set before Show, where the outcrop measures the mountain against the land from
        // this pose.
        piece.Pose = new Pose(
            new Vector3(x, country.PlainAt(x, data.Depth) - data.Sunk, data.Depth), Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn),
            new Vector3(height * data.Width, height, height * data.Width));
        piece.Jump();
        Show(piece.Require<ModelView>(), model);
    }

    private void Prepare(Outcrop outcrop, ModelView view)
    {
        foreach (string model in m_models)
        {
            view.Model = model;
            if (view.FindMesh() is { } mountain) outcrop.MakeRoom(m_whole[model] = mountain);
        }
    }

    private void Show(ModelView view, string model)
    {
        if (m_outcrop == null || view.Mesh is not { } own || !m_whole.TryGetValue(model, out var mountain))
        {
            view.Model = model;
            return;
        }
        m_outcrop.Fill(own, mountain, view.Owner.Pose);
        view.Mesh = own;
    }
}
