/*
 * Builds the balls, boxes and grounds of the physics tests and lets their time pass. Bodies are
 * returned with their colliders in place, ready to be measured or pushed.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>Short methods to build scenes with bodies.</summary>
internal static class Things
{
    public static Body AddBall(this World world, float x, float y, float radius = 0.5f, Action<SceneObject>? more = null) =>
        world.Create("Ball", ball =>
        {
            ball.Add<Body>();
            ball.Add<CircleCollider>().Radius = radius;
            // Comes last, so that the caller can require the body and the collider and change what
            // was set here.
            more?.Invoke(ball);
        }, localPose: Pose.At(x, y)).Require<Body>();

    public static Body AddBox(this World world, float x, float y, float width, float height, Action<SceneObject>? more = null) =>
        world.Create("Box", box =>
        {
            box.Add<Body>();
            box.Add<BoxCollider>().Size = new Vector2(width, height);
            more?.Invoke(box);
        }, localPose: Pose.At(x, y)).Require<Body>();

    public static EdgeCollider AddGround(this World world, params Vector2[] points) =>
        world.Create("Ground", ground => ground.Add<EdgeCollider>().SetPoints(points)).Require<EdgeCollider>();

    /// <summary>
    /// The point at -7 splits the ground into two pieces.
    /// </summary>
    public static EdgeCollider AddFlatGround(this World world) => world.AddGround(new(-1000, 0), new(-7, 0), new(1000, 0));

    public static void Run(this World world, double seconds)
    {
        // A frame counts as 1/30 second. Rounding comes before the cast, which would otherwise
        // lose a frame when a product ends just below a whole number.
        for (int frame = 0; frame < (int)Math.Round(seconds * 30); frame++) world.Frame();
    }
}
