using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// In a race, wheels and body stand before the axles, the far springs and most of a far track. As long as the viewer looks at a vehicle's right
/// side from above, a machine without a graphics card would paint them for nothing.
/// </summary>
/// <param name="rods">The far ones. They are covered from behind, too.</param>
internal sealed class CoveredParts(SceneObject shell, List<ModelView> parts, List<ModelView> rods, List<TankTrackController> tracks)
{
    // Units up, to the front and to the rear, for each one ahead.
    private const float k_least = 0.1f, k_most = 0.7f, k_behind = 0.12f;

    public void LookFrom(Vector3 place)
    {
        var eye = shell.Pose.ToLocal(place);
        bool isAtSide = shell.World.Quality == 0 && eye.Y > k_least * -eye.Z && MathF.Abs(eye.X) < k_most * -eye.Z;
        bool areCovered = isAtSide && eye.X > -k_behind * -eye.Z;
        foreach (var rod in rods) rod.IsCovered = isAtSide;
        foreach (var part in parts) part.IsCovered = areCovered;
        foreach (var track in tracks) track.IsCovered = areCovered && track.Owner.LocalPosition.Z > 0;
    }
}
