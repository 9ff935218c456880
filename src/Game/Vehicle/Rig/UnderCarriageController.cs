using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Bends what lies below a vehicle: its middle stays with the body, its ends go with the axles.</summary>
[Order(ExhaustFlameController.k_order)]
public sealed class UnderCarriageController : Component
{
    internal SceneObject? m_frontAxle, m_rearAxle;

    /// <summary>From the middle to where it begins to bend.</summary>
    internal float m_stiffLength = 0.3f;

    private Pose m_frontOffset, m_rearOffset;
    private BentMesh? m_material;
    private float[] m_shares = [];      // of each point: how far it goes with its axle

    public ModelView? Renderer { get; set; }

    protected override void OnCreated()
    {
        if (m_frontAxle == null || m_rearAxle == null)
        {
            World.Log(LogKind.Error, "Disabling UnderCarriageController - One or both of the axles are missing.");
            IsEnabled = false;
            return;
        }
        Renderer = Owner.Get<ModelView>();
        m_frontOffset = FindModelled(m_frontAxle);
        m_rearOffset = FindModelled(m_rearAxle);
    }

    // Only for eyes: nothing else hangs on it.
    protected override void OnAfterFrame()
    {
        if (World.Screen.HasWindow) Follow();
    }

    internal void Follow()
    {
        if (m_material == null && (m_material = BentMesh.Of(Renderer)) != null) m_shares = [.. m_material.Rest.ToArray().Select(ShareOf)];
        if (m_material == null) World.Log(LogKind.Warning, "No material found on under carriage.");
        else Bend(m_material);
    }

    protected override void OnDisabled()
    {
        m_material?.Release();
        m_material = null;
    }

    /// <summary>Models have their axles at height 0.</summary>
    private Pose FindModelled(SceneObject axle)
    {
        var pose = axle.Pose.SeenFrom(Owner.Pose);
        return pose with { Position = pose.Position with { Y = 0 } };
    }

    private float ShareOf(Vector3 point)
    {
        float axle = MathF.Abs((point.X > 0 ? m_frontOffset : m_rearOffset).Position.X);
        return Math.Clamp((MathF.Abs(point.X) - m_stiffLength) / (axle - m_stiffLength), 0, 1);
    }

    private void Bend(BentMesh mesh)
    {
        Matrix4x4 front = MoveOf(m_frontAxle!, m_frontOffset), rear = MoveOf(m_rearAxle!, m_rearOffset);
        var rest = mesh.Rest;
        var positions = mesh.Positions;
        for (int i = 0; i < rest.Length; i++)
            if (m_shares[i] is > 0 and var share) positions[i] = Vector3.Lerp(rest[i], Vector3.Transform(rest[i], rest[i].X > 0 ? front : rear), share);
        mesh.Show();
    }

    /// <summary>How an axle has moved from where it was modelled.</summary>
    private Matrix4x4 MoveOf(SceneObject axle, in Pose modelled)
    {
        var pose = axle.Pose.SeenFrom(Owner.Pose);
        var origin = pose.ToWorld(modelled.ToLocal(Vector3.Zero));
        Vector3 x = Way(Vector3.UnitX, modelled), y = Way(Vector3.UnitY, modelled), z = Way(Vector3.UnitZ, modelled);
        return new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, origin.X, origin.Y, origin.Z, 1);

        Vector3 Way(Vector3 axis, in Pose from) => pose.ToWorld(from.ToLocal(axis)) - origin;
    }
}
