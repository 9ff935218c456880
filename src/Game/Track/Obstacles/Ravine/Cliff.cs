using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Where the ground ends on its left side.</summary>
internal static class Cliff
{
    // The wall is cut back below its edge, so that a bridge can swing beside it.
    private const float k_cutBack = 0.4f, k_lip = 0.15f, k_wallDepth = 14;

    // As the models are built: from the viewer's side to the land behind, where the latter begins.
    private const float k_near = -6.42f, k_far = 9, k_land = 7.6f;

    /// <summary>The answer is the last piece of grass, which goes on as the ground comes.</summary>
    public static SceneObject AddTo(SceneObject edge, TrackTheme theme)
    {
        var brink = AddLook(edge, theme);
        edge.AddFloor(Vector2.Zero, new(-k_cutBack, -k_lip), new(-k_cutBack, -k_wallDepth));
        return brink;
    }

    public static SceneObject AddLook(SceneObject edge, TrackTheme theme)
    {
        theme.AddModel(edge, "cliff").Look = Look.Terrain;
        var brink = theme.AddModel(edge, "brink");
        brink.Look = Look.Terrain;
        return brink.Owner;
    }

    /// <summary>Turned towards the viewer, it closes the back of a hole.</summary>
    public static Pose Across(float from, float width)
    {
        float size = width / (k_far - k_near);
        return new Pose(new Vector3(from - k_near * size, 0, k_land), Pose.Turn(0, 90), new Vector3(1, 1, size));
    }
}
