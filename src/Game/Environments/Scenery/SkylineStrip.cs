using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Groups of mountains, towers or clouds before the sky, with open sky between them. Each is one model, composed as players see it.</summary>
public sealed class SkylineStrip : SceneryStrip
{
    private const float k_sway = 6, k_astray = 0.08f;
    private const float k_broad = 4;        // the part of a dune that hides what is behind it, for each unit of its height

    private static readonly Look
        s_solid = Look.Toy with { HasLayers = true },
        s_lived = Look.Toy with { Rooms = Rooms.Tower, Lift = 0.1f },
        s_snowy = Look.Toy with { HasLayers = true, Haze = 0.65f, Glow = 0.25f },           // what the sun doesn't reach is blue, from the sky
        s_cloud = Look.SkyCloud;

    private readonly SceneObject m_parent;
    private readonly Country m_country;
    private readonly Landmarks[] m_landmarks;
    private readonly SkylineData m_data;
    private readonly Look m_look;
    private readonly int m_seed;
    private readonly SeededRandom m_random = new();
    private readonly string[] m_models;
    private readonly Outcrop? m_outcrop;
    private readonly Dictionary<string, Mesh> m_whole = [];         // the groups of which outcrops are made

    private SkylineStrip(SceneObject parent, Country country, Landmarks[] landmarks, SkylineData data, Look look, int seed) : base(data.Depth, data.Spacing)
    {
        m_parent = parent;
        m_country = country;
        m_landmarks = landmarks;
        m_data = data;
        m_look = look;
        m_seed = seed;
        m_models = Array.ConvertAll(data.Models, static name => $"models/{name}");
        if (parent.World.Quality == 0 && look != s_cloud) m_outcrop = new Outcrop(country);
    }

    /// <summary>The nearest first.</summary>
    public static IEnumerable<SkylineStrip> AllIn(SceneObject parent, Country country, Landmarks[] landmarks, EnvironmentData data)
    {
        int seed = 0;
        foreach (var skyline in data.Skyline)
        {
            var look = skyline.HasSnow ? s_snowy : (skyline.HasRooms ? s_lived : s_solid with { Lift = skyline.Lift }) with { Haze = skyline.Haze };
            yield return new SkylineStrip(parent, country, landmarks, skyline, look, seed++);
        }
        yield return new SkylineStrip(parent, country, landmarks, data.Clouds, s_cloud, seed);
    }

    // Wide groups reach into the picture although their middle is outside.
    protected override float Margin => m_data.Spacing / 2;

    protected override SceneObject Make() => m_parent.World.Create("Skyline", group =>
    {
        var view = group.Add<ModelView>();
        view.Look = m_look;
        view.CastsShadow = false;
        if (m_outcrop == null) return;
        if (m_whole.Count == 0) Prepare(m_outcrop, view);
        view.Mesh = m_outcrop.Make();
    }, m_parent);

    protected override void Fill(SceneObject piece, float left)
    {
        m_random.Begin((ulong)((long)(left + m_country.Landscape) * 1000 + 700 + m_seed));
        float x = left + m_data.Spacing * m_random.Between(0.5f - k_astray, 0.5f + k_astray), height = m_random.Between(m_data.Lowest, m_data.Highest);
        piece.SetActive(!HidesSight(x, k_broad * height));
        float turn = float.DegreesToRadians(m_data.Turn + m_random.Between(-k_sway, k_sway));
        piece.Pose = new Pose(
            new Vector3(x, m_country.PlainAt(x, m_data.Depth) - m_data.Sunk, m_data.Depth), Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn),
            new Vector3(height * m_data.Width, height, height * m_data.Width));
        piece.Jump();
        Show(piece.Require<ModelView>(), m_models[TurnAt(left)]);
    }

    /// <summary>Dunes make room for what stands behind them.</summary>
    private bool HidesSight(float x, float width)
    {
        foreach (var sights in m_landmarks)
            if (sights.IsHiddenBy(x, m_data.Depth, width)) return true;
        return false;
    }

    /// <summary>They follow one another in the order of the list, so that what players remember never stands beside its like.</summary>
    private int TurnAt(float left)
    {
        int turn = (int)MathF.Round(left / m_data.Spacing) + (int)(m_country.Landscape / m_data.Spacing);
        return (turn % m_models.Length + m_models.Length) % m_models.Length;
    }

    private void Prepare(Outcrop outcrop, ModelView view)
    {
        foreach (string model in m_models)
        {
            view.Model = model;
            if (view.FindMesh() is { } group) outcrop.MakeRoom(m_whole[model] = group);
        }
    }

    private void Show(ModelView view, string model)
    {
        if (m_outcrop == null || view.Mesh is not { } own || !m_whole.TryGetValue(model, out var group))
        {
            view.Model = model;
            return;
        }
        m_outcrop.Fill(own, group, view.Owner.Pose);
        view.Mesh = own;
    }
}
