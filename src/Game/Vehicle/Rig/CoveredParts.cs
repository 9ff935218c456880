using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// In a race, wheels and body stand before the axles and the far springs. As long as the viewer looks at a vehicle's right side from above,
/// a machine without a graphics card would paint them for nothing.
/// </summary>
internal sealed class CoveredParts(SceneObject shell, List<ModelView> parts)
{
    // Units up, and to the side, for each one ahead.
    private const float k_least = 0.14f, k_most = 0.7f;

    public void LookFrom(Vector3 place)
    {
        var eye = shell.Pose.ToLocal(place);
        bool areCovered = eye.Y > k_least * -eye.Z && MathF.Abs(eye.X) < k_most * -eye.Z;
        foreach (var part in parts) part.IsCovered = areCovered;
    }
}
