// Where the object is: in physics steps exactly at the body, in frames between the last two steps. A frame holds one step or two,
// and without that a steady car would move twice as far in some frames as in others.
using System.Numerics;

namespace Engine;

public sealed partial class Body
{
    // What a place loses on its way through the parents' spaces, 2,000 units from the start.
    private const float k_rounding = 0.0005f;

    // Up to here, a wheel of radius 0.46, the smallest, can't pass through an edge within one step.
    private const float k_safeSpeed = 23;

    // Of the way in a step: joints and contacts may still hasten a body.
    private const float k_foresight = 1.5f;

    private Vector2 m_positionBefore, m_shownPosition;
    private float m_angleBefore, m_shownAngle;
    private int m_shownMoves;

    /// <summary>Of the centre of mass, before the last step: contacts haven't changed it yet.</summary>
    internal Vector2 VelocityBefore { get; private set; }

    /// <summary>In radians a second.</summary>
    internal float SpinBefore { get; private set; }

    /// <summary>Its way in the last step.</summary>
    internal Vector2 LastMove => Position - m_positionBefore;

    private bool HasJustMoved => LastMove != Vector2.Zero || m_angleBefore != Inner.Rotation;

    /// <summary>A point of an object that belongs to this body, turned, moved and scaled into the body's space.</summary>
    internal Vector2 ToLocal(SceneObject part, Vector2 point)
    {
        var place = Pose.At(Owner.Position, Owner.Pose.Angle);
        return place.ToLocal(part.Pose.ToWorld(new Vector3(point, 0))).Flat();
    }

    internal void PrepareStep()
    {
        if (m_hadTarget && !m_hasTarget) Stop();
        m_hadTarget = m_hasTarget;
        m_hasTarget = false;
        m_positionBefore = Position;
        m_angleBefore = Inner.Rotation;
        VelocityBefore = Velocity;
        SpinBefore = Inner.AngularVelocity;
        LookAhead(!IsRubble && VelocityBefore.LengthSquared() > k_safeSpeed * k_safeSpeed && WouldCross());
    }

    /// <summary>How the point moved before the last step, given where it is after it.</summary>
    internal Vector2 VelocityBeforeAt(Vector2 point) => VelocityBefore + AetherSpace.Turning(SpinBefore, point - Centre);

    /// <summary>The game may have placed the object, or one above it.</summary>
    internal void NoticePlacement()
    {
        if (Owner.Moves == m_shownMoves) return;
        var pose = Owner.Pose;
        float turned = MathF.IEEERemainder(pose.Angle.ToRadians() - m_shownAngle, MathF.Tau);
        bool hasMoved = Vector2.Distance(pose.Position.Flat(), m_shownPosition) > k_rounding || MathF.Abs(turned) > k_rounding;
        if (hasMoved)
        {
            PlaceInner(pose.Position.Flat(), m_shownAngle + turned);
            RememberShown(Position, Inner.Rotation);
        }
        else m_shownMoves = Owner.Moves;
    }

    internal void ShowAfterStep() => Show(Position, Inner.Rotation);

    // Between two equal places rounding would make it tremble.
    internal void ShowInFrame(float shareOfStep)
    {
        if (!HasJustMoved) ShowAfterStep();
        else Show(Exact.Lerp(m_positionBefore, Position, shareOfStep), Exact.Lerp(m_angleBefore, Inner.Rotation, shareOfStep));
    }

    // A contact pushes a shape out to the side where its middle is. So what rolls or flies along the ground, however fast, stays above it.
    private bool WouldCross()
    {
        foreach (var part in Inner.FixtureList)
        {
            if (part.IsSensor) continue;
            var middle = Inner.GetWorldPoint(part.Shape.MassData.Centroid).ToGame();
            if (Physics.Passes(middle, VelocityAt(middle), World.StepSeconds * k_foresight, ((Collider)part.Tag).Meets)) return true;
        }
        return false;
    }

    // Continuous collision makes all the garbage of a step (3 KB) and a third of its cost, so only bodies that need it pay for it.
    private void LookAhead(bool isOn)
    {
        Inner.IsBullet = isOn;
        Inner.IgnoreCCD = !isOn;
    }

    private void PlaceInner(Vector2 position, float radians)
    {
        var place = position.ToAether();
        Rouse();
        Inner.SetTransformIgnoreContacts(ref place, radians);
        m_positionBefore = position;
        m_angleBefore = radians;
        Physics.Placed.Add(Inner);
        Physics.HasNewPairs = true;
    }

    private void Show(Vector2 position, float angle)
    {
        if (IsShownAt(position, angle)) return;
        var pose = Owner.Pose;
        Owner.Pose = pose with
        {
            Position = new Vector3(position.X, position.Y, pose.Position.Z),
            Rotation = Pose.Turn(angle.ToDegrees()),
        };
        RememberShown(position, angle);
    }

    private bool IsShownAt(Vector2 position, float angle) => position == m_shownPosition && angle == m_shownAngle && Owner.Moves == m_shownMoves;

    private void RememberShown(Vector2 position, float angle)
    {
        _ = Owner.Pose;     // only an object whose pose is known counts its next move
        m_shownPosition = position;
        m_shownAngle = angle;
        m_shownMoves = Owner.Moves;
    }
}
