using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>One side of a duel. Its vehicle rolls in and brakes, revs its engine before a race, and turns over when the round is lost.</summary>
internal sealed class DuelVehicle : Component
{
    private const float k_turn = 24, k_way = 12, k_rollSeconds = 0.5f, k_fallSeconds = 0.55f, k_hop = 2.6f;

    private static readonly Color s_shape = Color.Rgb(0x160a0c);

    /// <summary>One colour for each face that players can choose, in the same order.</summary>
    private static readonly Color[] s_paints = [Color.Rgb(0x2f86e0), Color.Rgb(0xf2a21e), Color.Rgb(0xf7c81e), Color.Rgb(0x5cb83a), Color.Rgb(0xf07fa8)];

    private float m_nose, m_length, m_rider, m_size, m_elapsed, m_sinceFall = -1;
    private bool m_isRival;
    private Truck? m_truck;
    private float m_height;

    /// <summary>Null until a vehicle has been shown.</summary>
    public DisplayVehicle? Vehicle { get; private set; }

    /// <param name="nose">Where the vehicle ends before the other one.</param>
    /// <param name="length">That in the picture, whatever the vehicle: a small one comes nearer.</param>
    /// <param name="rider">The size of the toy on the antenna.</param>
    public static DuelVehicle AddTo(SceneObject stage, float nose, float length, float rider, bool isRival)
    {
        var side = stage.World.Create(isRival ? "Rival" : "Player", static _ => { }, stage).Add<DuelVehicle>();
        side.m_nose = nose;
        side.m_length = length;
        side.m_rider = rider;
        side.m_isRival = isRival;
        return side;
    }

    /// <summary>Shows the vehicle in the player's own paint. If it is already there, nothing changes.</summary>
    public void ShowPlayer(Truck truck)
    {
        if (truck == m_truck && Vehicle.IsAlive()) return;
        Put(truck);
        m_truck = truck;
        Vehicle!.Honours = truck.Honours;
    }

    /// <summary>Shows the opponent's vehicle. The toy that the opponent has chosen as a face sits on the antenna, and the vehicle has its colour.</summary>
    public void ShowRival(Truck truck, int avatar, int prestigeLevel)
    {
        Put(truck);
        Vehicle!.Paint = s_paints[Math.Max(0, avatar) % s_paints.Length];
        var antenna = Vehicle.Owner.FindBelow<SwayingMascot>()!;
        antenna.Mascot.Destroy();
        antenna.Mascot = World.Create("Mascot", antenna.Owner);
        antenna.Mascot.LocalScale = new(m_rider);
        var toy = MascotToy.Dress(antenna.Mascot, avatar);
        toy.Look = toy.Look with { Lift = 0.4f, Glow = 0.5f };      // as bright as the same face in the list
        Vehicle.Honours = new Honours(IsSupercharged: false, truck.MetalAt(prestigeLevel));
    }

    /// <summary>Shows only a dark shape, as the opponent isn't known yet.</summary>
    public void ShowStranger(Truck truck)
    {
        Put(truck);
        foreach (var part in Vehicle!.Owner.FindAllBelow<ModelView>()) part.Tint = s_shape;
    }

    public void Clear()
    {
        if (Vehicle.IsAlive()) Vehicle.Owner.Destroy();
        Vehicle = null;
        m_truck = null;
    }

    private void Put(Truck truck)
    {
        Clear();
        Place(truck.Data);
        m_height = 2 * truck.Data.SpawnHeight * m_size;
        var pose = new Pose(Vector3.Zero, Pose.Turn(0, m_isRival ? 180 - k_turn : k_turn), new Vector3(m_size));
        Vehicle = World.Create(truck.Name, owner => DisplayVehicle.AddTo(owner, truck.Data), Owner, pose).Require<DisplayVehicle>();
        var antenna = Vehicle.Owner.FindBelow<SwayingMascot>()!;
        antenna.Floor = Owner.Position.Y;
        antenna.Mascot.LocalScale = new(m_rider);
        m_elapsed = 0;
        m_sinceFall = -1;
        Roll();
    }

    /// <summary>Makes every vehicle equally long in the picture, if it isn't too high for that, and puts its nose where it belongs.</summary>
    private void Place(VehicleData data)
    {
        const float Width = 2.6f, Highest = 6.2f;
        var (aside, ahead) = MathF.SinCos(float.DegreesToRadians(k_turn));
        float nose = data.Shell.Outline.Max(static corner => corner.X), tail = data.Shell.Outline.Min(static corner => corner.X);
        m_size = MathF.Min(m_length / ((nose - tail) * ahead + Width * aside), Highest / data.Height);
        Owner.LocalPosition = new Vector3(m_nose + (m_isRival ? m_size : -m_size) * (nose * ahead + Width / 2 * aside), 0, 0);
    }

    /// <summary>Its mascot has got off.</summary>
    public void Leave()
    {
        var antenna = Vehicle!.Owner.FindBelow<SwayingMascot>()!;
        foreach (var part in (ReadOnlySpan<SceneObject>)[antenna.Mascot, .. antenna.Poles]) part.SetActive(false);
    }

    /// <summary>Rocks the vehicle, as if the engine were pulling against the brakes.</summary>
    public void Rev()
    {
        Vehicle?.Rock(2.2f);
        Vehicle?.Kick(0.8f);
    }

    public void Cheer() => Vehicle?.Kick(5);

    /// <summary>Turns the vehicle onto its roof, where it stays.</summary>
    public void FallOver() => m_sinceFall = 0;

    protected override void OnFrame()
    {
        if (Vehicle == null) return;
        if (m_elapsed < k_rollSeconds) Roll();
        else if (m_sinceFall is >= 0 and < k_fallSeconds) Fall();
    }

    private void Roll()
    {
        m_elapsed += Time.RealDelta;
        float left = k_way * (1 - Ease.CubicOut(MathF.Min(m_elapsed / k_rollSeconds, 1)));
        Vehicle!.Owner.LocalPosition = new Vector3(m_isRival ? left : -left, 0, 0);
    }

    private void Fall()
    {
        m_sinceFall = MathF.Min(m_sinceFall + Time.RealDelta, k_fallSeconds);
        float share = m_sinceFall / k_fallSeconds;
        Vehicle!.Owner.LocalPosition = new Vector3(0, share * m_height + 4 * k_hop * share * (1 - share), 0);
        Vehicle.Owner.LocalRotation = Pose.Turn(0, m_isRival ? 180 - k_turn : k_turn, 180 * Ease.SineInOut(share));
    }
}
