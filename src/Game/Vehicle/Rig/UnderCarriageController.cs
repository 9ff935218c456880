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
        (m_frontOffset, m_rearOffset) = (FindModelled(m_frontAxle), FindModelled(m_rearAxle));
    }

    // Only for eyes: nothing else hangs on it.
    protected override void OnAfterFrame()
    {
        if (World.Screen.HasWindow) Follow();
    }

    internal void Follow()
    {
        m_material ??= BentMesh.Of(Renderer);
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

    private void Bend(BentMesh mesh)
    {
        Pose front = m_frontAxle!.Pose.SeenFrom(Owner.Pose), rear = m_rearAxle!.Pose.SeenFrom(Owner.Pose);
        var rest = mesh.Rest;
        var positions = mesh.Positions;
        for (int i = 0; i < rest.Length; i++)
        {
            var point = rest[i];
            positions[i] = point.X > 0 ? Move(point, m_frontOffset, front) : Move(point, m_rearOffset, rear);
        }
        mesh.Show();
    }

    private Vector3 Move(Vector3 point, in Pose modelled, in Pose axle)
    {
        float share = Math.Clamp((MathF.Abs(point.X) - m_stiffLength) / (MathF.Abs(modelled.Position.X) - m_stiffLength), 0, 1);
        return Vector3.Lerp(point, axle.ToWorld(modelled.ToLocal(point)), share);
    }
}
