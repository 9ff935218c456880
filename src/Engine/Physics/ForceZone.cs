using System.Numerics;

namespace Engine;

/// <summary>Pushes every dynamic body that overlaps the trigger on this object, once a step.</summary>
public abstract class ForceZone : Component
{
    private readonly HashSet<Body> m_pushed = [];
    private long m_step;

    /// <summary>Bodies on other layers feel nothing.</summary>
    public LayerMask Layers { get; set; } = LayerMask.All;

    public float Force { get; set; }

    /// <summary>The force is that on one kilogram: light parts don't fly off heavy ones.</summary>
    public bool IsByMass { get; set; }

    protected override void OnTrigger(in Overlap overlap)
    {
        if (m_step != World.Physics.Steps) m_pushed.Clear();
        m_step = World.Physics.Steps;
        var body = overlap.Other.Body;
        if (Layers.Has(overlap.Other.Layer) && m_pushed.Add(body)) body.AddForce(ForceAt(overlap.Other) * (IsByMass ? body.Mass : 1));
    }

    private protected abstract Vector2 ForceAt(Collider collider);
}

/// <summary>The same push everywhere, as from wind.</summary>
public sealed class DirectionalForce : ForceZone
{
    /// <summary>0 pushes along this object's x axis.</summary>
    public float Angle { get; set; }

    private protected override Vector2 ForceAt(Collider collider)
    {
        var (y, x) = Exact.SinCos(Angle.ToRadians());
        return Exact.Transform(new Vector3(x, y, 0), Owner.Pose.Rotation).Flat() * Force;
    }
}

/// <summary>Pushes away from this object, with the full force at a distance of 1 and a quarter of it at 2.</summary>
public sealed class RadialForce : ForceZone
{
    /// <summary>Where it pushes from, in this object's space.</summary>
    public Vector2 Centre { get; set; }

    /// <summary>No body counts as nearer than this: in the middle, it would be thrown out of the world.</summary>
    public float Nearest { get; set; } = 0.5f;

    private protected override Vector2 ForceAt(Collider collider)
    {
        var way = collider.Body.Position - Owner.Pose.ToWorld(new Vector3(Centre, 0)).Flat();
        float distance = MathF.Max(way.Length(), Nearest);
        return way == Vector2.Zero ? Vector2.UnitY * Force : Vector2.Normalize(way) * (Force / (distance * distance));
    }
}
