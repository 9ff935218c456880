using System.Numerics;
using Engine;

namespace BobbleRally;

// A fan blows towards its own left. It pushes props and vehicles, and the vehicle's antenna more gently.
public sealed partial class PropObject
{
    private const float k_antennaWindForceScale = 0.25f;
    private const float k_streakSpeed = 5;                                      // for each unit of wind
    private const float k_bladeSpeed = 500, k_bladeShare = 0.5f;                // degrees a second in a wind of 1, and how much more wind adds

    internal bool m_isFan;
    internal float m_windForce = 0.5f, m_windDistance = 20;

    /// <summary>The area of the wind. Its box collider is as long as the wind reaches.</summary>
    internal DirectionalForce? m_areaEffectorDefault;
    internal ParticleSystem? m_streakParticles;
    internal SceneObject? m_fanBlades;

    /// <summary>One stands and blows to a side; the other is shown in its place where the fan blows upwards.</summary>
    internal FanMachine m_standing, m_lying;

    /// <summary>The model of the fan. It stays upright even if the fan blows to the right, and both lanes share one.</summary>
    internal SceneObject? m_fanLook;

    private DirectionalForce? m_areaEffectorTruck, m_areaEffectorAntenna;

    private void SetUpWind()
    {
        if (m_areaEffectorDefault is { } wind)
        {
            if (wind.Owner.Get<BoxCollider>() is { } area)
            {
                area.Size = area.Size with { X = m_windDistance };
                area.Offset = area.Offset with { X = -m_windDistance / 2 };
            }
            m_areaEffectorTruck = Copy(wind);
            m_areaEffectorAntenna = Copy(wind);
        }
        foreach (var flying in m_streakParticles?.Owner.FindAllBelow<ParticleSystem>() ?? [])
        {
            flying.Data.Speed = m_windForce * k_streakSpeed;
            flying.Data.Lifetime = m_windDistance / flying.Data.Speed;
        }
        m_streakParticles?.Play();
        if (m_fanLook is not { } look) return;
        var right = Vector3.Transform(Vector3.UnitX, Owner.Pose.Rotation);
        bool blowsUp = right.Y < -0.7f;
        m_standing.Whole.SetActive(!blowsUp);
        m_lying.Whole.SetActive(blowsUp);
        m_fanBlades = (blowsUp ? m_lying : m_standing).Blades;
        if (right.X < 0 && !blowsUp) look.LocalScale = new Vector3(1, -1, 1);
        look.SetActive(PlayerType == Truck.PlayerType.Player);
    }

    private DirectionalForce Copy(DirectionalForce wind) => World.Create(wind.Owner.Name, copy =>
    {
        copy.Layer = wind.Owner.Layer;
        if (wind.Owner.Get<BoxCollider>() is { } box)
        {
            var area = copy.Add<BoxCollider>();
            area.Size = box.Size;
            area.Offset = box.Offset;
            area.IsTrigger = true;
        }
        var force = copy.Add<DirectionalForce>();
        force.Angle = wind.Angle;
        force.IsByMass = wind.IsByMass;
    }, wind.Owner.Parent, wind.Owner.LocalPose).Require<DirectionalForce>();

    private void TurnBlades(SceneObject blades, float seconds)
    {
        float turn = ((m_windForce - 1) * k_bladeShare + 1) * k_bladeSpeed * seconds;
        blades.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(turn));
    }

    internal readonly record struct FanMachine(SceneObject Whole, SceneObject Blades);
}
