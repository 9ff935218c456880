using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The edge where the ground ends. The cliff faces right; mirrored, it is the far side of a ravine.</summary>
internal static class Cliff
{
    // The wall lies a little behind its edge, so that a bridge has room to swing.
    private const float k_cutBack = 0.4f, k_lip = 0.15f, k_wallDepth = 14;

    // Taken from the models: their z at the viewer's side, at the far side, and where the land behind them begins.
    private const float k_near = -6.42f, k_far = 9, k_land = 7.6f;

    /// <summary>Returns the last piece of grass, which is tilted like the ground that meets it.</summary>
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

    /// <summary>The pose of a cliff that is turned towards the viewer and closes the back of a hole.</summary>
    public static Pose Across(float from, float width)
    {
        float size = width / (k_far - k_near);
        return new Pose(new Vector3(from - k_near * size, 0, k_land), Pose.Turn(0, 90), new Vector3(1, 1, size));
    }
}
