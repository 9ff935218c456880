using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// High steps on both sides of the cup. All vehicles that the player has won drop onto them, in the order in which they were won: two on a step, and the
/// last ones at the top.
/// </summary>
internal sealed class VehicleParade
{
    private const float k_drop = 5, k_kick = 4;
    private const float k_width = 3, k_deeper = 1.9f, k_beside = 2.7f, k_lowest = 0.15f, k_highest = 3.1f, k_depth = 3.6f, k_few = 1.2f;       // of a step; of the whole stairs
    private const float k_block = 4.98f;            // the width of the model of a step, which is high enough for all

    private readonly SceneObject m_stage;
    private readonly Truck[] m_trucks = [.. Game.Fleet.Trucks.Where(static truck => truck.IsUnlocked)];
    private readonly List<DisplayVehicle> m_parked = [];

    public VehicleParade(SceneObject stage)
    {
        m_stage = stage;
        for (int number = 0; number < m_trucks.Length; number++) VehicleModel.AddPart(stage, "Step", "showstep", PlaceOf(number), k_width / k_block);
    }

    public int Length => m_trucks.Length;

    /// <summary>False when all have come.</summary>
    public bool Next()
    {
        if (m_parked.Count == m_trucks.Length) return false;
        var truck = m_trucks[m_parked.Count];
        var place = PlaceOf(m_parked.Count);
        var pose = new Pose(place, Pose.Turn(0, place.X < 0 ? 38 : 142), new Vector3(Steps > 2 ? 0.85f : 1.1f));
        var vehicle = m_stage.World.Create("Vehicle", owner => DisplayVehicle.AddTo(owner, truck.Data, hasMascot: false), m_stage, pose)
            .Require<DisplayVehicle>();
        vehicle.Honours = truck.Honours;
        vehicle.Drop(k_drop);
        m_parked.Add(vehicle);
        return true;
    }

    /// <summary>All hop on their springs.</summary>
    public void Salute()
    {
        foreach (var vehicle in m_parked) vehicle.Kick(k_kick);
    }

    private int Steps => (m_trucks.Length + 3) / 4;

    // Behind the heads of those who cheer, and as high as the curtain lets them.
    private Vector3 PlaceOf(int number)
    {
        int side = number % 2 == 0 ? -1 : 1, column = number / 2 % 2, step = number / 4;
        return new Vector3(side * (k_beside + (column + 0.5f) * k_width), k_lowest + step * (k_highest - k_lowest) / (Steps > 2 ? 2 : k_few), k_depth + step * k_deeper);
    }
}
