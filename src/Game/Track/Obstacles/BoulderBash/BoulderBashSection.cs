using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Adapts the pit to the width of its section: moves its far end there, and shows as many boulders as fit.</summary>
public sealed class BoulderBashSection : Component
{
    internal const float k_start = 10, k_depth = 3.2f, k_radius = 2;
    internal const float k_narrowest = 9, k_widest = 15;
    internal const int k_most = 3;

    // The room that boulders need to roll. With much more, or with four boulders, a wheel could fall between them.
    private const float k_play = 1;
    private const float k_deathDepth = 10;
    private const float k_tilt = 12;            // neighbours lean to different sides

    internal SceneObject m_end = null!;

    /// <summary>The earth behind the boulders, up to the land.</summary>
    internal SceneObject m_back = null!;

    internal EdgeCollider m_ravineDeathTrigger = null!, m_bottomFloor = null!;
    internal ModelView m_bottom = null!;
    internal string m_bottomTile = "";

    /// <summary>The boulders of each lane.</summary>
    internal SceneObject[][] m_boulders = [];

    public float RavineWidth
    {
        set
        {
            float end = k_start + value;
            m_end.LocalPosition = new Vector3(value, 0, 0);
            m_ravineDeathTrigger.SetPoints(new(k_start, -k_deathDepth), new(end, -k_deathDepth));
            m_bottomFloor.SetPoints(new(k_start - 1, -k_depth), new(end + 1, -k_depth));
            m_back.LocalPose = Cliff.Across(k_start, value);
            m_bottom.Mesh = FlatGround.Find(World, m_bottomTile, value);
            foreach (var lane in m_boulders) Spread(lane, value);
        }
    }

    private static void Spread(SceneObject[] boulders, float width)
    {
        int count = (int)((width - k_play) / (2 * k_radius));
        float gap = (width - count * 2 * k_radius) / (count + 1);
        for (int i = 0; i < boulders.Length; i++)
        {
            boulders[i].SetActive(i < count);
            float x = k_start + gap + k_radius + i * (gap + 2 * k_radius);
            boulders[i].LocalPose = Pose.At(x, k_radius - k_depth, 0, i % 2 == 0 ? k_tilt : -k_tilt);
        }
    }
}
