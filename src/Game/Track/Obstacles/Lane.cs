using Engine;

namespace BobbleRally;

/// <summary>One side's half of an obstacle. What moves there meets that side's vehicle alone, so each has its own copy.</summary>
internal sealed record Lane(string Side, float Depth)
{
    public static Lane[] Both { get; } = [new(CollisionLayers.k_player, -Course.k_lane), new(CollisionLayers.k_opponent, Course.k_lane)];

    /// <summary>A part of the obstacle with its origin in the middle of the lane.</summary>
    public SceneObject AddTo(SceneObject obstacle, Action<SceneObject> build) => obstacle.World.Create(Side, half =>
    {
        half.Layer = CollisionLayers.Only(Side);
        build(half);
    }, obstacle, Pose.At(0, 0, Depth));

    /// <summary>The one of the two vehicles that meets this part. None while there is no ghost.</summary>
    public static Truck? TruckOn(SceneObject part, Truck player, Truck? ghost) => part.Layer == CollisionLayers.Only(CollisionLayers.k_player) ? player : ghost;

    /// <summary>Something that moves there.</summary>
    public SceneObject AddPart(SceneObject half, string name, Pose place, Action<SceneObject> build) => half.World.Create(name, part =>
    {
        part.Layer = half.Layer;
        build(part);
    }, half, place);
}
