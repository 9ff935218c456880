using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The toys in the audience. The more there is to cheer about, the higher they hop. Before a closed box, some can't bear to look.</summary>
internal sealed class CheeringToys : Component
{
    private const float k_hop = 0.75f, k_calm = 0.18f, k_calmingSeconds = 3.5f, k_pace = 5.2f, k_arms = 10, k_swing = 0.13f;

    private static readonly Vector3 s_head = new(0, 1.27f, 0);

    private readonly List<(ToyArms Toy, Vector3 Place)> m_toys = [];
    private float m_joy = k_calm, m_suspense;

    /// <summary>Nobody knows yet what is in the box.</summary>
    public bool IsInSuspense { get; set; }

    /// <param name="toys">The numbers of their faces, and where they stand.</param>
    public static CheeringToys AddTo(SceneObject stage, float size, params ReadOnlySpan<(int Face, Vector3 Place)> toys)
    {
        var audience = stage.World.Create("Audience", stage).Add<CheeringToys>();
        foreach (var (face, place) in toys)
        {
            var toy = MascotToy.BuildStanding(audience.Owner, face, place, size);
            audience.m_toys.Add((toy.Require<ToyArms>(), place));
            if (face < 3) VehicleModel.AddPart(toy, "Hat", "partyhat", s_head, 1, isInside: true);
            else toy.Require<ToyArms>().Give(face == 3 ? "balloons" : "raceflag", toLeft: place.X < 0);
            foreach (var part in toy.FindAllBelow<ModelView>()) part.Look = part.Look with { Lift = 0.4f, Glow = 0.5f };
        }
        return audience;
    }

    /// <param name="joy">From 0 to 1. It fades with time.</param>
    public void Cheer(float joy) => m_joy = MathF.Max(m_joy, joy);

    protected override void OnFrame()
    {
        m_joy = MathF.Max(k_calm, m_joy - Time.RealDelta / k_calmingSeconds);
        m_suspense += ((IsInSuspense ? 1 : 0) - m_suspense) * MathF.Min(1, k_arms * Time.RealDelta);
        for (int i = 0; i < m_toys.Count; i++)
        {
            var (toy, place) = m_toys[i];
            double time = Time.RealNow * k_pace + i * 1.9;
            var up = new Vector3(0, k_hop * (m_joy - k_calm) * MathF.Abs((float)Math.Sin(time)), 0);
            toy.Owner.LocalPose = toy.Owner.LocalPose with { Position = place + up, Rotation = Pose.Turn(0, 0, 5 * m_joy * (float)Math.Sin(time / 2)) };
            var hand = Vector3.Lerp(ToyArms.Down, ToyArms.Up, Math.Clamp(2.5f * m_joy - 0.4f * (i % 3), 0, 1));
            hand.X += k_swing * (float)Math.Sin(time * 2);
            hand = Vector3.Lerp(hand, ToyArms.BeforeEyes, m_suspense);
            toy.Reach(hand, hand);
        }
    }
}
