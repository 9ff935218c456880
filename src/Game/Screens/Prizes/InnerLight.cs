using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Light that treasure throws out of its box: it shines on lid and walls, and its rays fan out above the opening.</summary>
internal sealed class InnerLight : Component
{
    private const int k_rays = 7;
    private const float k_fan = 62, k_reach = 6.4f, k_sway = 7, k_pace = 0.7f, k_foot = 0.5f, k_end = 2.1f, k_inside = 4.6f;

    private static readonly Color s_ray = Color.Rgb(0xfff0a8), s_inside = Color.Rgb(0xffcf58);

    private LightBeam[] m_rays = [];
    private LightDisc m_inside = null!;

    /// <summary>From 0 in a closed box to 1.</summary>
    public float Strength { get; set; }

    /// <param name="behind">So far behind its place the rays begin: where no lid stands, behind the box.</param>
    public static InnerLight AddTo(SceneObject box, Vector3 place, float behind)
    {
        var light = box.World.Create("Light", _ => { }, box, Pose.At(place)).Add<InnerLight>();
        light.m_inside = light.Owner.Add<LightDisc>();
        (light.m_inside.Hardness, light.m_inside.IsAdded) = (0, true);
        int rays = box.World.Quality > 0 ? k_rays : 0;      // they are dear where the processor draws them
        light.m_rays = [.. Enumerable.Range(0, rays).Select(_ => box.World.Create("Ray", _ => { }, light.Owner, Pose.At(0, 0, behind)).Add<LightBeam>())];
        return light;
    }

    protected override void OnFrame()
    {
        m_inside.Width = k_inside * Strength;
        m_inside.Color = s_inside with { A = Strength };
        for (int i = 0; i < m_rays.Length; i++)
        {
            // Long and short ones take turns.
            float angle = float.DegreesToRadians((2 * i / (k_rays - 1f) - 1) * k_fan + k_sway * (float)Math.Sin(Time.RealNow * k_pace + 2 * i));
            float reach = k_reach * Strength * (i % 2 == 0 ? 0.8f : 1);
            m_rays[i].Color = s_ray with { A = 0.85f * Strength };
            m_rays[i].Width = new Vector2(k_foot, k_end * Strength);
            m_rays[i].Goal = m_rays[i].Owner.Position + reach * new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0);
        }
    }
}
