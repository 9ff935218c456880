using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Hard landings press a wheel through the ground or out of its spring now and then. It is put back before the player sees it.</summary>
internal static class StrayWheels
{
    private const float k_aboveSurface = 0.15f, k_liftWithoutSurface = 0.5f;
    private const float k_towardsBody = 0.6f;

    /// <param name="shell">The near one, on which the axle's right wheel hangs.</param>
    public static void PutBack(TruckController.Axle axle, Body shell)
    {
        float lowest = axle.m_broken ? -0.15f : -0.1f * MathF.Max(axle.m_wheelRadius, 0.55f);
        float highest = axle.m_broken ? 0.15f : MathF.Max(3 * axle.m_wheelRadius, 0.8f);
        foreach (var side in axle.m_sides)
        {
            if (side.m_wheelJoint == null || !side.IsGrounded) continue;
            float travel = side.m_wheelJoint.Translation;
            if (travel >= lowest && travel <= highest) continue;
            if (IsStray(side, shell, isSunk: travel < lowest)) PutBack(axle, side, shell, isSunk: travel < lowest);
            return;     // the first wheel out of place decides about the axle, even if both may stay where they are
        }
    }

    public static void PutBack(in Runner runner, Body shell)
    {
        float limit = MathF.Max(runner.Radius, 0.55f) * 0.5f, travel = runner.Joint.Translation;
        if (travel >= -limit && travel <= 2 * limit || !runner.GroundDetector.IsGrounded) return;
        var wheel = runner.Joint.Connected!;
        wheel.Place(AboveMount(runner.Joint, shell), wheel.Angle);
    }

    private static bool IsStray(TruckController.AxleWheel side, Body shell, bool isSunk)
    {
        var contact = side.m_groundDetector!.Contact;
        var direction = Vector2.Normalize(new Vector2(contact.X, contact.Y) - side.m_wheelJoint!.Connected!.Position);
        float upwards = Vector2.Dot(direction, shell.Up);
        return isSunk ? upwards > k_towardsBody : upwards < k_towardsBody;
    }

    private static void PutBack(TruckController.Axle axle, TruckController.AxleWheel side, Body shell, bool isSunk)
    {
        if (axle.m_right.m_wheelJoint is not { } mount) return;
        var target = AboveMount(mount, shell);
        var up = shell.Up;
        var physics = shell.World.Physics;
        if (physics.RayCast(shell.ToWorld(mount.Anchor) + up * 2, -up, 3, physics.Layers[SceneObject.DefaultLayer], out var ground))
        {
            // A wheel pushed out of its spring goes to the far side of the surface, unless that is underground.
            var normal = side.m_groundDetector!.GroundNormal;
            bool isOpen = isSunk || Vector2.Dot(ground.Normal, new Vector2(normal.X, normal.Y)) >= 0;
            target = ground.Point + ground.Normal * (isOpen ? k_aboveSurface : -k_aboveSurface);
        }
        Place(axle.m_right, target);
        Place(axle.m_left, target);
    }

    private static Vector2 AboveMount(WheelJoint mount, Body shell) =>
        shell.Position + shell.Right * mount.Anchor.X + shell.Up * k_liftWithoutSurface;

    private static void Place(TruckController.AxleWheel side, Vector2 place)
    {
        if (side.m_wheelJoint?.Connected is not { } wheel) return;
        wheel.Place(place, wheel.Angle);
        wheel.Stop();
    }
}
