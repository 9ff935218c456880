using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Before the start line, places are given in the space of the platform there, which may be tilted.</summary>
internal static class StartPlatform
{
    private static SceneObject? Platform => Game.Course?.StartPlatform;

    public static Pose PoseAt(float x, float y) => x < 0 && Platform is { } platform ? Pose.At(x, y).From(platform.Pose) : Pose.At(x, y);

    /// <summary>Above or below the place, so high over the platform.</summary>
    public static Vector2 StandAt(Vector2 place, float height)
    {
        if (Platform is not { } platform) return place with { Y = height };
        var above = platform.Pose.ToLocal(new Vector3(place, 0));
        var standing = platform.Pose.ToWorld(above with { Y = height });
        return new Vector2(standing.X, standing.Y);
    }
}
