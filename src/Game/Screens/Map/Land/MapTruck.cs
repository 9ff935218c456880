/*
 * Moves the player's vehicle along the map's road from one mark to another. DriveTo notes both
 * marks and the time for the way, OnFrame lets that time run, and Stand works out the mark reached
 * and places and turns the vehicle there. Until the first DriveTo nothing places the vehicle, as a
 * drive of zero seconds counts as finished.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The player's vehicle on the map. It waits at the selected stage, and drives there along the road.</summary>
internal sealed class MapTruck : Component
{
    private const float k_size = 2, k_most = 0.7f, k_least = 0.25f, k_secondsPerMark = 0.2f, k_furthest = 12, k_lean = 0.5f;

    private MapGround m_ground = null!;
    private int m_worlds;
    private SoftShadow? m_shadow;
    private float m_from, m_to, m_elapsed, m_seconds, m_side = 1;

    public static MapTruck AddTo(SceneObject land, MapGround ground, int worlds, Truck truck) => land.World.Create("Vehicle", owner =>
    {
        owner.LocalScale = new Vector3(k_size);
        var vehicle = DisplayVehicle.AddTo(owner, truck.Data);
        vehicle.Honours = truck.Honours;
        var driver = owner.Add<MapTruck>();
        driver.m_ground = ground;
        driver.m_worlds = worlds;
    }, land).Require<MapTruck>();

    /// <summary>Moves the vehicle to the stage at this mark.</summary>
    public void DriveTo(float mark, bool atOnce)
    {
        // Mark is read before the fields below change, so a new drive starts where the last one
        // has got to. From farther than 12 marks away, it starts 12 marks off: from 0 to 30, at
        // 18.
        m_from = atOnce ? mark : Math.Clamp(Mark, mark - k_furthest, mark + k_furthest);
        m_to = mark;
        m_elapsed = 0;
        // 1 mark takes 0.25 seconds rather than 0.2, 3 marks take 0.6, and 4 or more take 0.7.
        m_seconds = atOnce ? 0 : Math.Clamp(MathF.Abs(m_to - m_from) * k_secondsPerMark, k_least, k_most);
        if (m_to != m_from) m_side = MathF.Sign(m_to - m_from);
        if (atOnce) m_side = 1;
        Stand();
        if (atOnce) Owner.Jump();
    }

    protected override void OnFrame()
    {
        if (m_elapsed >= m_seconds) return;
        m_elapsed += Time.RealDelta;
        if (m_elapsed >= m_seconds) m_side = 1;
        Stand();
    }

    /// <summary>
    /// With no time for the way, the goal counts as reached, which also avoids a division by zero.
    /// </summary>
    private float Mark => m_seconds <= 0 ? m_to : float.Lerp(m_from, m_to, Ease.SineInOut(MathF.Min(m_elapsed / m_seconds, 1)));

    private void Stand()
    {
        const float Ahead = 0.05f;
        float mark = Mark;
        Vector3 place = m_ground.At(MapRoad.At(mark, m_worlds)), next = m_ground.At(MapRoad.At(mark + Ahead, m_worlds));
        var up = Vector3.Normalize(Vector3.Lerp(Vector3.UnitY, MapGround.Upwards, k_lean));
        var along = Vector3.Normalize((next - place) * new Vector3(1.7f, 1, 1));     // a little across the road, or the viewer would only see its back
        Owner.LocalPosition = place + new Vector3(0, 0.25f, 0);
        Owner.LocalRotation = Pose.Facing(Vector3.Cross(along, up), up);
        if ((m_shadow ??= Owner.FindBelow<SoftShadow>()) is { } shadow) shadow.Floor = Owner.Position.Y;
    }
}
