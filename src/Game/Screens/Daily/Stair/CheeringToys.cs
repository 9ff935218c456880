using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The toys in the audience. The more there is to cheer about, the higher they hop.</summary>
internal sealed class CheeringToys : Component
{
    private const float k_hop = 0.75f, k_calm = 0.18f, k_calmingSeconds = 3.5f, k_pace = 5.2f;

    private readonly List<(SceneObject Toy, Vector3 Place)> m_toys = [];
    private float m_joy = k_calm;

    /// <param name="toys">The numbers of their faces, and where they stand.</param>
    public static CheeringToys AddTo(SceneObject stage, float size, params ReadOnlySpan<(int Face, Vector3 Place)> toys)
    {
        var audience = stage.World.Create("Audience", stage).Add<CheeringToys>();
        foreach (var (face, place) in toys) audience.m_toys.Add((MascotToy.BuildStanding(audience.Owner, face, place, size), place));
        return audience;
    }

    /// <param name="joy">From 0 to 1. It fades with time.</param>
    public void Cheer(float joy) => m_joy = MathF.Max(m_joy, joy);

    protected override void OnFrame()
    {
        m_joy = MathF.Max(k_calm, m_joy - Time.RealDelta / k_calmingSeconds);
        for (int i = 0; i < m_toys.Count; i++)
        {
            double time = Time.RealNow * k_pace + i * 1.9;
            float hop = MathF.Abs((float)Math.Sin(time));
            m_toys[i].Toy.LocalPosition = m_toys[i].Place + new Vector3(0, k_hop * m_joy * hop, 0);
            m_toys[i].Toy.LocalRotation = Pose.Turn(0, 0, 5 * m_joy * (float)Math.Sin(time / 2));
        }
    }
}
