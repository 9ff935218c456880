using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Where the ground ends on its left side.</summary>
internal static class Cliff
{
    // The wall is cut back below its edge, so that a bridge can swing beside it.
    private const float k_cutBack = 0.4f, k_lip = 0.15f, k_wallDepth = 14;

    /// <summary>The answer is the last piece of grass, which goes on as the ground comes.</summary>
    public static SceneObject AddTo(SceneObject edge, TrackTheme theme)
    {
        theme.AddModel(edge, "cliff").Look = Look.Terrain;
        var brink = theme.AddModel(edge, "brink");
        brink.Look = Look.Terrain;
        edge.AddFloor(Vector2.Zero, new(-k_cutBack, -k_lip), new(-k_cutBack, -k_wallDepth));
        return brink.Owner;
    }
}
