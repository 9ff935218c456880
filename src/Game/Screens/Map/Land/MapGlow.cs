using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The glow around one lamp on the map. The plain picture does without.</summary>
internal sealed class MapGlow : Component
{
    private const float k_nearer = 0.5f;

    // Light falls off quickly at first, then slowly.
    private static readonly (float Width, float Power)[] s_rings = [(1, 0.5f), (0.4f, 0.8f)];

    private MapSky m_sky = null!;
    private LightDisc m_disc = null!;
    private Color m_color;

    /// <param name="carrier">Where what carries the lamp stands on its parent.</param>
    public static void AddTo(SceneObject parent, MapLandData.Shine shine, Pose carrier)
    {
        if (parent.World.Quality == 0) return;
        var sky = parent.World.Find<MapSky>()!;
        float width = shine.Width * carrier.Scale.X * parent.Pose.Scale.X;
        foreach (var ring in s_rings)
        {
            var owner = parent.World.Create("Glow", parent);
            owner.LocalPosition = carrier.ToWorld(shine.At);
            var glow = owner.Add<MapGlow>();
            (glow.m_sky, glow.m_color) = (sky, shine.Colour with { A = shine.Power * ring.Power });
            glow.m_disc = owner.Add<LightDisc>();
            (glow.m_disc.Width, glow.m_disc.Hardness, glow.m_disc.Nearer) = (width * ring.Width, 0, k_nearer);
            glow.OnFrame();
        }
    }

    protected override void OnFrame() => m_disc.Color = m_color with { A = m_color.A * m_sky.Air.Lamps };
}
