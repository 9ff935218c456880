/*
 * Bursts rain drops at random points on the road around the camera. AddTo must supply the line and
 * the particle system before the first frame; Follow then moves the middle, and OnFrame emits what
 * is due, one particle at a time.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Drops that burst on the road, wherever the camera is.</summary>
internal sealed class Splashes : Component
{
    private const float k_rate = 110;                   // a second
    private const float k_wide = 30;                    // along the track
    private const float k_near = -6, k_far = 6.5f;      // the edges of the road on the z axis
    private const float k_above = 0.06f;

    private static readonly ParticleData s_drops = new()
    {
        Shape = ParticleShape.Glint, Rate = 0, PlaysAtOnce = false, Lifetime = 0.16f, Size = 0.26f, Speed = 0, Hardness = 0.2f, Cover = new(0.8f, 0.1f),
        Growth = Curve.Straight((0, 0.3f), (0.4f, 1), (1, 0.7f)),
    };

    private readonly SeededRandom m_random = new(1);
    private IGroundLine m_line = null!;
    private ParticleSystem m_drops = null!;
    private float m_owed, m_middle;

    public static Splashes AddTo(SceneObject rain, IGroundLine line)
    {
        var splashes = rain.Add<Splashes>();
        splashes.m_line = line;
        splashes.m_drops = s_drops.AddTo(rain);
        return splashes;
    }

    public void Follow(in Pose camera) => m_middle = camera.Position.X;

    protected override void OnFrame()
    {
        // The remainder carries over, so the rate holds at any frame rate: at 60 frames a second
        // 1.83 are due, one bursts, and 0.83 waits.
        for (m_owed += k_rate * Time.Delta; m_owed >= 1; m_owed--)
        {
            float x = m_middle + m_random.Between(-k_wide / 2, k_wide / 2);
            // A drop over a ravine is still used up, so the road beside it gets no extra ones.
            if (!IsOverRavine(x)) Burst(new Vector3(x, m_line.HeightAt(x) + k_above, m_random.Between(k_near, k_far)));
        }
    }

    private bool IsOverRavine(float x)
    {
        for (int i = 0; i < m_line.Ravines.Count; i++)
            if (x > m_line.Ravines[i].From && x < m_line.Ravines[i].To) return true;
        return false;
    }

    private void Burst(Vector3 place)
    {
        m_drops.Emit(1);
        // Relies on the particle just emitted being the last; it is shifted by the difference to
        // its place.
        ref var drop = ref m_drops.Particles[^1];
        drop.Jump(place - drop.Position);
    }
}
