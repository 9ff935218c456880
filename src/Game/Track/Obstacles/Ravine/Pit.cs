using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The hole below an obstacle: two edges, of which the far one is a mirror image of the near one, and a line below which vehicles are lost.
/// </summary>
internal sealed class Pit : Component
{
    private const float k_deathDepth = 10, k_level = 0.02f;

    private SceneObject m_near = null!, m_far = null!;
    private EdgeCollider m_deathLine = null!;

    public float Length
    {
        set
        {
            m_far.LocalPosition = new Vector3(value, 0, 0);
            m_deathLine.SetPoints(new(0, -k_deathDepth), new(value, -k_deathDepth));
        }
    }

    /// <summary>A pit that goes on into the next one has no bank there.</summary>
    public void ShowBanks(bool near, bool far)
    {
        m_near.SetActive(near);
        m_far.SetActive(far);
    }

    public static void AddTo(SceneObject obstacle, TrackTheme theme, float length)
    {
        var pit = obstacle.Add<Pit>();
        pit.m_near = theme.World.Create("Near edge", edge => Cliff.AddTo(edge, theme), obstacle);
        pit.m_far = theme.World.Create("Far edge", edge => Cliff.AddTo(edge, theme), obstacle, Pose.Identity with { Scale = new Vector3(-1, 1, 1) });
        pit.m_deathLine = theme.World.Create("Death line", line => line.Tag = Tags.k_ravineDeathTrigger, obstacle).Add<EdgeCollider>();
        pit.m_deathLine.IsTrigger = true;
        pit.Length = length;
    }

    /// <summary>Mistakes in the ground beside the pit.</summary>
    public static IEnumerable<string> MistakesBeside(LevelSection section, Track track)
    {
        int place = track.m_levelSections.IndexOf(section);
        float before = track.m_levelSections.ElementAtOrDefault(place - 1)?.HillCurve.Keys[^1].In ?? 0;
        float behind = track.m_levelSections.ElementAtOrDefault(place + 1)?.HillCurve.Keys[0].Out ?? 0;
        if (MathF.Abs(before) > k_level || MathF.Abs(behind) > k_level) yield return "the ground beside it must be level where it begins and ends.";
    }
}
