using Engine;

namespace BobbleRally;

/// <summary>The glow around a lamp on the map. There is none at quality 0.</summary>
internal sealed class MapGlow : Component
{
    private const float k_nearer = 0.5f, k_halo = 0.45f, k_core = 0.75f, k_coreWidth = 0.45f;

    private MapSky m_sky = null!;
    private LightDisc m_halo = null!, m_core = null!;
    private Color m_color;

    /// <param name="carrier">The pose of the object that carries the lamp, relative to the parent.</param>
    public static void AddTo(SceneObject parent, MapLandData.Shine shine, Pose carrier)
    {
        if (parent.World.Quality == 0) return;
        var owner = parent.World.Create("Glow", parent);
        owner.LocalPosition = carrier.ToWorld(shine.At);
        var glow = owner.Add<MapGlow>();
        glow.m_sky = parent.World.Find<MapSky>()!;
        glow.m_color = shine.Colour with { A = shine.Power };
        float width = shine.Width * carrier.Scale.X * parent.Pose.Scale.X;
        // Two discs, as light falls off quickly at first and then slowly.
        glow.m_halo = AddDisc(owner, width);
        glow.m_core = AddDisc(owner, width * k_coreWidth);
        glow.OnFrame();
    }

    protected override void OnFrame()
    {
        float power = m_color.A * m_sky.Air.Lamps;
        m_halo.Color = m_color with { A = power * k_halo };
        m_core.Color = m_color with { A = power * k_core };
    }

    private static LightDisc AddDisc(SceneObject owner, float width)
    {
        var disc = owner.Add<LightDisc>();
        disc.Width = width;
        disc.Hardness = 0;
        disc.Nearer = k_nearer;
        return disc;
    }
}
