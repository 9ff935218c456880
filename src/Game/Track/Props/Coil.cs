using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A spring that reaches from the ground up to the plate on it. Its model is one unit long, and is stretched.</summary>
internal sealed class Coil : Component
{
    private const float k_pressed = 0.05f;

    internal SceneObject m_top = null!;

    protected override void OnFrame() => Owner.LocalScale = new Vector3(1, MathF.Max(m_top.LocalPosition.Y, k_pressed), 1);
}
