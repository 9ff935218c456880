using System.Numerics;
using Engine;

namespace BobbleRally;

// Hard landings press a wheel through the ground or out of its spring now and then. It is put back before anybody sees it.
public sealed partial class TruckController
{
    private const float k_aboveSurface = 0.15f, k_liftWithoutSurface = 0.5f;
    private const float k_towardsBody = 0.6f;

    private void KeepWheelsInPlace(Axle axle)
    {
        float lowest = axle.m_broken ? -0.15f : -0.1f * MathF.Max(axle.m_wheelRadius, 0.55f);
        float highest = axle.m_broken ? 0.15f : MathF.Max(3 * axle.m_wheelRadius, 0.8f);
        if (TryCorrect(axle, axle.m_left, lowest, highest)) return;
        TryCorrect(axle, axle.m_right, lowest, highest);
    }

    /// <summary>True when this wheel decides about its axle, even if both may stay where they are.</summary>
    private bool TryCorrect(Axle axle, AxleWheel side, float lowest, float highest)
    {
        if (side.m_wheelJoint == null || !side.IsGrounded) return false;
        float travel = side.m_wheelJoint.Translation;
        if (travel >= lowest && travel <= highest) return false;

        var contact = side.m_groundDetector!.Contact;
        var direction = Vector2.Normalize(new Vector2(contact.X, contact.Y) - side.m_wheelJoint.Connected!.Position);
        float upwards = Vector2.Dot(direction, RigidBodyNear.Up);
        if (travel < lowest && upwards > k_towardsBody) PutAxleBack(axle, side, isSunk: true);
        else if (travel > highest && upwards < k_towardsBody) PutAxleBack(axle, side, isSunk: false);
        return true;
    }

    private void PutAxleBack(Axle axle, AxleWheel side, bool isSunk)
    {
        if (axle.m_right.m_wheelJoint is not { } mount) return;
        var (body, up) = (RigidBodyNear, RigidBodyNear.Up);
        var target = body.Position + body.Right * mount.Anchor.X + up * k_liftWithoutSurface;
        if (World.Physics.RayCast(body.ToWorld(mount.Anchor) + up * 2, -up, 3, World.Physics.Layers[SceneObject.DefaultLayer], out var ground))
        {
            // A wheel pushed out of its spring goes to the far side of the surface, unless that is underground.
            var normal = side.m_groundDetector!.GroundNormal;
            bool isOpen = isSunk || Vector2.Dot(ground.Normal, new Vector2(normal.X, normal.Y)) >= 0;
            target = ground.Point + ground.Normal * (isOpen ? k_aboveSurface : -k_aboveSurface);
        }
        PutWheel(axle.m_right, target);
        PutWheel(axle.m_left, target);
    }

    private static void PutWheel(AxleWheel side, Vector2 place)
    {
        if (side.m_wheelJoint?.Connected is not { } wheel) return;
        wheel.Place(place, wheel.Angle);
        wheel.Stop();
    }

    private void KeepInPlace(in Runner runner)
    {
        float limit = MathF.Max(runner.Radius, 0.55f) * 0.5f, travel = runner.Joint.Translation;
        if (travel >= -limit && travel <= 2 * limit || !runner.GroundDetector.IsGrounded) return;
        var (body, wheel) = (RigidBodyNear, runner.Joint.Connected!);
        wheel.Place(body.Position + body.Right * runner.Joint.Anchor.X + body.Up * k_liftWithoutSurface, wheel.Angle);
    }
}
