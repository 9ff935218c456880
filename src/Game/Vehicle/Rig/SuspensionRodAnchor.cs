using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The lower end of a rod, on the axle. What it shows, a spring, is pressed together when the axle rises.</summary>
public sealed class SuspensionRodAnchor : Component
{
    private const float k_mostStretch = 0.5f;

    /// <summary>It shows something of its own, which stands in line with the rod.</summary>
    internal bool m_bHasVisualMesh;
    internal bool m_bUseLengthScaling = true;

    /// <summary>The length of the rod.</summary>
    internal float m_length = 0.8f;

    /// <summary>The body that carries the axle.</summary>
    public SceneObject? RootTransform { get; private set; }

    /// <summary>Where it was in the body's space while the wheel hung free.</summary>
    public Vector3 InitialRootOffset { get; private set; }

    internal void SetRoot(SceneObject body)
    {
        RootTransform = body;
        InitialRootOffset = body.Pose.ToLocal(Owner.Position);
    }

    internal void Follow(Quaternion rod)
    {
        if (m_bHasVisualMesh) Owner.Pose = Owner.Pose with { Rotation = rod };
        if (!m_bUseLengthScaling || !RootTransform.IsAlive()) return;
        float stretch = InitialRootOffset.Y - RootTransform.Pose.ToLocal(Owner.Position).Y;
        Owner.LocalScale = new Vector3(1, Math.Clamp(stretch, -k_mostStretch, k_mostStretch) / m_length + 1, 1);
    }
}
