using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A vertical line before a prop, which triggers the prop when a vehicle crosses it. It has a body of its own, so that other
/// components of the prop aren't told of this touch.
/// </summary>
internal sealed class TripLine : Component
{
    private const float k_height = 500;

    private Action m_crossed = null!;

    /// <param name="distance">Measured along the track, whichever way the prop is turned.</param>
    public static void AddTo(SceneObject prop, float distance, Action crossed) => prop.World.Create("Trip line", line =>
    {
        line.Layer = prop.Layer;
        line.Add<Body>().Motion = BodyMotion.Static;
        var edge = line.Add<EdgeCollider>();
        edge.IsTrigger = true;
        edge.SetPoints(PointBeside(prop, distance, k_height), PointBeside(prop, distance, -k_height));
        line.Add<TripLine>().m_crossed = crossed;
    }, prop);

    protected override void OnTrigger(in Overlap overlap)
    {
        if (overlap.Other.Owner.Tag == Tags.k_truckCollider) m_crossed();
    }

    private static Vector2 PointBeside(SceneObject prop, float distance, float height)
    {
        var point = prop.Pose.ToLocal(prop.Position + new Vector3(distance, height, 0));
        return new Vector2(point.X, point.Y);
    }
}
