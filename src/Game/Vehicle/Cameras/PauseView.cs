/*
 * Moves the camera from its race place towards the vehicle while the top popup shows the world,
 * and back once it doesn't. Each frame adds an eased share of one step to the position TouchLook
 * has just set, so this must run after it. The last step is kept for the way back.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>While a race is paused, vehicle and mascot stand large beside the menu.</summary>
[Order(TouchLook.k_order + 3)]
public sealed class PauseView : Component
{
    private const float k_way = 0.22f;              // seconds
    private const float k_height = 0.66f, k_width = 0.8f, k_bumpers = 1.1f;         // shares of the free part, and how far they reach beyond the wheels

    private Vector3 m_step;
    private float m_nearness;

    /// <summary>What happens when the camera is back in its place.</summary>
    internal Action? m_then;

    protected override void OnAfterFrame()
    {
        var menu = World.Find<ScreenManager>()?.TopPopup is { ShowsWorld: true } popup ? popup.Frame : null;
        if (menu != null) (m_step, m_then) = (StepTowards(Owner.Require<TouchLook>().m_truckControllerPlayer, menu), null);
        m_nearness = Math.Clamp(m_nearness + (menu != null ? Time.RealDelta : -Time.RealDelta) / k_way, 0, 1);
        if (m_nearness > 0) Owner.Position += CurveUtils.Smoothstep(m_nearness) * m_step;
        else if (m_then is { } then)
        {
            // Cleared before the call, so that it runs once and may set a successor.
            m_then = null;
            then();
        }
    }

    private Vector3 StepTowards(TruckController? truck, Frame menu)
    {
        // Without a living vehicle the camera stays put, but the time still runs and m_then still
        // waits for it.
        if (!truck.IsAlive() || truck.IsDead) return Vector3.Zero;
        float foot = WholeVehicle.FindFoot(truck), height = WholeVehicle.HeadOf(truck) - foot;
        var wheels = truck.m_axles.SelectMany(static axle => axle.m_sides).Select(static side => side.m_wheelCollider.Position.X);
        float left = MathF.Min(wheels.Min(), truck.PlaceOfMascot?.X ?? truck.PlayerPosition) - k_bumpers, right = wheels.Max() + k_bumpers;
        float free = 1 - menu.Window.Box.Size.X / menu.Owner.Require<Box>().Size.X;
        float across = Owner.Require<Camera>().HalfWidth, up = across / World.Screen.Aspect;
        // The larger distance wins, so that both height and width fit.
        float depth = MathF.Max(height / (2 * up * k_height), (right - left) / (2 * across * free * k_width));
        var middle = new Vector3((left + right) / 2, foot + height / 2, truck.SeenBody.Position.Z);
        // With 0.6 of the width free, the free part spans -1 to 0.2 half widths, so the vehicle's
        // middle belongs at -0.4.
        return Vector3.Transform(Owner.Pose.ToLocal(middle) - new Vector3((free - 1) * across, 0, 1) * depth, Owner.Pose.Rotation);
    }
}
