using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>One side of a duel. Its vehicle rolls in and brakes, revs before a race, and lies on its roof when the round is lost.</summary>
internal sealed class DuelVehicle : Component
{
    private const float k_turn = 24, k_way = 12, k_rollSeconds = 0.5f, k_fallSeconds = 0.55f, k_hop = 2.6f;

    /// <summary>Nobody knows yet what the other one drives.</summary>
    private static readonly Color s_shape = Color.Rgb(0x40221f);

    private float m_size, m_elapsed, m_sinceFall = -1;
    private bool m_isRival;
    private Truck? m_truck;
    private float m_height;

    /// <summary>None before the first.</summary>
    public DisplayVehicle? Vehicle { get; private set; }

    public static DuelVehicle AddTo(SceneObject stage, float x, float size, bool isRival)
    {
        var side = stage.World.Create(isRival ? "Rival" : "Player", static _ => { }, stage, Pose.At(x, 0)).Add<DuelVehicle>();
        (side.m_size, side.m_isRival) = (size, isRival);
        return side;
    }

    /// <summary>Who stands there already stays.</summary>
    public void Show(Truck truck, bool isKnown = true, bool hasMascot = true)
    {
        if (truck == m_truck && Vehicle.IsAlive() && m_sinceFall < 0) return;
        Clear();
        (m_truck, m_height) = (isKnown ? truck : null, 2 * truck.Data.SpawnHeight * m_size);
        var pose = new Pose(Vector3.Zero, Pose.Turn(0, m_isRival ? 180 - k_turn : k_turn), new Vector3(m_size));
        Vehicle = World.Create(truck.Name, owner => DisplayVehicle.AddTo(owner, truck.Data, hasMascot), Owner, pose).Require<DisplayVehicle>();
        if (!m_isRival) (Vehicle.Paint, Vehicle.IsSupercharged) = (truck.Paint, truck.IsSupercharged);
        if (!isKnown)
            foreach (var part in Vehicle.Owner.FindAllBelow<ModelView>()) part.Tint = s_shape;
        (m_elapsed, m_sinceFall) = (0, -1);
        Roll();
    }

    public void Clear()
    {
        if (Vehicle.IsAlive()) Vehicle.Owner.Destroy();
        (Vehicle, m_truck) = (null, null);
    }

    /// <summary>The engine pulls at the brakes.</summary>
    public void Rev()
    {
        Vehicle?.Rock(2.2f);
        Vehicle?.Kick(0.8f);
    }

    public void Cheer() => Vehicle?.Kick(5);

    /// <summary>It turns over, and stays there.</summary>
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
