using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>A driver on a track. He sees the ground itself, so a sagging bridge is a slope to him, and goes round loops with the gas held.</summary>
internal sealed class TrackPilot
{
    private const float k_sight = 2, k_depth = 30;

    private readonly Level m_level;
    private readonly TruckController m_truck;
    private readonly LayerMask m_ground;
    private readonly Pilot m_pilot;

    public TrackPilot(Level level, TruckController truck)
    {
        (m_level, m_truck, m_pilot) = (level, truck, new Pilot(truck, HeightAt));
        string side = truck.IsPlayer ? CollisionLayers.k_player : CollisionLayers.k_opponent;
        m_ground = level.World.Physics.Layers[SceneObject.DefaultLayer] | level.World.Physics.Layers[CollisionLayers.Only(side)];
    }

    public void Steer()
    {
        m_pilot.Steer();
        if (IsInLoop) (m_truck.RightInput, m_truck.LeftInput) = (true, false);
    }

    private bool IsInLoop => m_level.m_levelSections.Exists(section =>
        section.m_type == LevelSection.LevelSectionType.Loop && section.m_startPos.X < m_truck.PlayerPosition && section.m_endPos.X > m_truck.PlayerPosition);

    private float HeightAt(float x)
    {
        var eye = new Vector2(x, m_truck.PlayerHeight + k_sight);
        return m_level.World.Physics.RayCast(eye, -Vector2.UnitY, k_depth, m_ground, out var hit) ? hit.Point.Y : eye.Y - k_depth;
    }
}
