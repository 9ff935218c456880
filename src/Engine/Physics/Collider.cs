using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Common.Decomposition;
using nkast.Aether.Physics2D.Dynamics;
using Vector2 = System.Numerics.Vector2;

namespace Engine;

/// <summary>
/// A shape of the nearest body here or above. Without any, the object becomes ground, which goes only where the game places it.
/// </summary>
[Order(Body.k_order + 1)]
public abstract class Collider : Component
{
    private const float k_far = 100, k_samePlace = 0.002f;

    private (Vector2 Origin, Vector2 Right, Vector2 Up) m_place;

    public Body Body { get; private set; } = null!;

    public float Friction
    {
        get;
        set
        {
            field = value;
            RefreshSurface();
        }
    } = 0.4f;

    /// <summary>1 gives back all the speed of an impact.</summary>
    public float Bounciness
    {
        get;
        set
        {
            field = value;
            RefreshSurface();
        }
    }

    /// <summary>Stops nothing and reports all that overlaps it.</summary>
    public bool IsTrigger
    {
        get;
        set => Reshape(ref field, value);
    }

    /// <summary>For what lies on the ground for good: its components don't hear in every step that it touches something static.</summary>
    public bool IgnoresGround { get; set; }

    /// <summary>For a trigger that is placed in each frame: it searches in every step, so other colliders needn't find it.</summary>
    public bool IsRoaming { get; set; }

    /// <summary>A trigger that found nothing it could meet, and nothing has changed there since.</summary>
    internal bool IsAlone { get; set; }

    /// <summary>A collider that is switched off keeps them, and needs no new ones if it is switched on in its old place on the body.</summary>
    internal List<Fixture> Fixtures { get; } = [];
    internal LayerMask Layer { get; private set; }
    internal LayerMask Meets { get; private set; }

    protected override void OnCreated() => Body = Owner.FindAbove<Body>() ?? AddGround();

    protected override void OnEnabled() => Build();

    protected override void OnDisabled() => Clear();

    /// <summary>Calls Add for each part of the shape.</summary>
    private protected abstract void AddShapes();

    private protected void Add(Shape shape)
    {
        var fixture = new Fixture(shape) { Tag = this, IsSensor = IsTrigger, Friction = Friction, Restitution = Bounciness };
        Body.Inner.Add(fixture);
        Fixtures.Add(fixture);
    }

    /// <summary>Aether makes a hull of an outline with hollows, so it gets convex pieces.</summary>
    private protected void AddOutline(ReadOnlySpan<Vector2> outline)
    {
        var corners = new Vertices(outline.Length);
        foreach (var corner in outline) corners.Add(ToBody(corner).ToAether());
        foreach (var piece in Triangulate.ConvexPartition(corners, TriangulationAlgorithm.Bayazit)) Add(new PolygonShape(piece, Density));
    }

    /// <summary>A point of this object, turned, moved and scaled into the body's space.</summary>
    private protected Vector2 ToBody(Vector2 point) => Body.ToLocal(Owner, point);

    // Triggers weigh nothing.
    private protected float Density => IsTrigger ? 0 : 1;

    private protected void Reshape<T>(ref T now, T wanted) where T : IEquatable<T>
    {
        if (now.Equals(wanted)) return;
        now = wanted;
        Rebuild();
    }

    private protected void Rebuild()
    {
        if (IsRunning) Clear();
        Fixtures.Clear();
        if (IsRunning) Build();
    }

    private Body AddGround()
    {
        var ground = Owner.Add<Body>();
        ground.Motion = BodyMotion.Static;
        return ground;
    }

    private void Build()
    {
        if (Fixtures.Count > 0 && IsInOldPlace())
            foreach (var fixture in Fixtures) Body.Inner.Add(fixture);
        else
        {
            Fixtures.Clear();
            m_place = FindPlace();
            AddShapes();
        }
        Body.WeighShapes();
        LayerChanged();
        if (IsTrigger) World.Physics.Triggers.Add(this);
        World.Physics.HasNewPairs = true;
    }

    private void Clear()
    {
        World.Physics.Triggers.Remove(this);
        if (Body.IsAlive())
        {
            for (int i = Fixtures.Count - 1; i >= 0; i--) Body.Inner.Remove(Fixtures[i]);
            Body.WeighShapes();
        }
    }

    private (Vector2, Vector2, Vector2) FindPlace() => (ToBody(Vector2.Zero), ToBody(new(k_far, 0)), ToBody(new(0, k_far)));

    private bool IsInOldPlace()
    {
        var (origin, right, up) = FindPlace();
        return IsNear(origin, m_place.Origin) && IsNear(right, m_place.Right) && IsNear(up, m_place.Up);
    }

    private static bool IsNear(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < k_samePlace * k_samePlace;

    // Triggers have a test of their own, because Aether shows them neither kinematic bodies nor each other.
    internal override void LayerChanged()
    {
        var layers = World.Physics.Layers;
        Layer = layers[Owner.Layer];
        Meets = layers.AllThatMeet(Owner.Layer);
        IsAlone = false;
        if (!IsRunning) return;     // its shapes belong to no body until it is switched on, and are told then
        foreach (var fixture in Fixtures)
        {
            fixture.CollisionCategories = (Category)Layer.Bits;
            fixture.CollidesWith = IsTrigger ? Category.None : (Category)Meets.Bits;
        }
    }

    // Aether mixes both when two things begin to touch, so those that touch already must mix again.
    private void RefreshSurface()
    {
        foreach (var fixture in Fixtures)
        {
            fixture.Friction = Friction;
            fixture.Restitution = Bounciness;
        }
        for (var edge = Body?.Inner.ContactList; edge != null; edge = edge.Next)
        {
            edge.Contact.ResetFriction();
            edge.Contact.ResetRestitution();
            Body!.Inner.Awake = true;
        }
    }
}
