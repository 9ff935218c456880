using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Grows where the screen is narrower than what it was made for, so that it still fills it.</summary>
public sealed class AspectRatioScale : Component
{
    /// <summary>Width over height of the screen on which it has its own size.</summary>
    internal float m_referenceAspectRatio = 1.78f;

    protected override void OnFrame() => Owner.LocalScale = new Vector3(m_referenceAspectRatio / World.Screen.Aspect);
}
