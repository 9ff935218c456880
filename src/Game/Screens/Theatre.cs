using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The toy theatre for prizes, offers, duels and races of the day: a stage between curtains, in front of rays in the colour of the occasion.</summary>
public static class Theatre
{
    /// <param name="middle">Of the rays.</param>
    /// <param name="floor">The height of the boards.</param>
    public static SceneObject Build(SceneObject stage, Color colour, Vector3 middle, float floor)
    {
        Furnish(stage, new Vector3(0, floor, 0));
        var rays = stage.World.Create("Burst", burst => burst.Add<Burst>(), stage, Pose.At(middle));
        rays.Require<Burst>().Paint(colour);
        return rays;
    }

    /// <summary>For stages with a background of their own.</summary>
    /// <param name="place">The middle of the boards.</param>
    public static void Furnish(SceneObject stage, Vector3 place, float size = 1) =>
        VehicleModel.AddPart(stage, "Theatre", "theatre", place, size, isInside: true).Require<ModelView>().CastsShadow = false;
}
