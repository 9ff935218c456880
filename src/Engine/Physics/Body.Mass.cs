using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;

namespace Engine;

public sealed partial class Body
{
    private float? m_inertia;
    private Vector2? m_centre;
    private Vector2 m_centreOfShapes;
    private float m_inertiaOfShapes;

    public float Mass
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ApplyMass();
        }
    } = 1;

    /// <summary>In the body's own space. Until it is set, the middle of the colliders.</summary>
    public Vector2 CentreOfMass
    {
        get => m_centre ?? m_centreOfShapes;
        set
        {
            if (m_centre == value) return;
            m_centre = value;
            ApplyMass();
        }
    }

    /// <summary>Its resistance to turning about the centre of mass. Until it is set, what the colliders have with this mass.</summary>
    public float Inertia
    {
        get => m_inertia ?? Mass * m_inertiaOfShapes;
        set
        {
            m_inertia = value;
            ApplyMass();
        }
    }

    private Vector2 Centre => Inner.WorldCenter.ToGame();

    /// <summary>Without any collider left, it keeps what the last ones gave it.</summary>
    internal void WeighShapes()
    {
        Rouse();
        float mass = 0, inertia = 0;
        var moment = Vector2.Zero;
        foreach (var fixture in Inner.FixtureList)
        {
            var data = fixture.Shape.MassData;
            mass += data.Mass;
            moment += data.Mass * data.Centroid.ToGame();
            inertia += data.Inertia;
        }
        if (mass > 0)
        {
            m_centreOfShapes = moment / mass;
            m_inertiaOfShapes = inertia / mass - m_centreOfShapes.LengthSquared();
        }
        ApplyMass();
    }

    // Aether forgets all three with each change of kind or shape, refuses them unless the body is dynamic, and leaves the inertia
    // as it was when the mass changes.
    private void ApplyMass()
    {
        if (Inner.BodyType != BodyType.Dynamic) return;
        Inner.Mass = Mass;
        Inner.LocalCenter = CentreOfMass.ToAether();
        Inner.Inertia = Inertia + Mass * CentreOfMass.LengthSquared();        // it wants it about the origin
    }
}
