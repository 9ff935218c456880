using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A step of the stair, with a vehicle or the cup on it.</summary>
internal sealed class StairStep : Component
{
    public enum Standing { Alone, WithMascot, AwaitingMascot, OnRoof }

    /// <summary>Each step stands behind the one before, which is larger than its share: so vehicles are large, above all those that come first.</summary>
    public const float Size = 1.25f;

    private const float k_deep = 2, k_below = 20, k_riseSeconds = 0.42f, k_dropHeight = 2.4f;
    private const float k_size = 0.92f, k_nextSize = 1.16f, k_turn = 26, k_onRoofTurn = 30, k_popSeconds = 0.45f;
    /// <summary>From bumper to bumper. Longer vehicles are made smaller, as they would stick in the next step.</summary>
    private const float k_longest = 4.4f;
    private const float k_fidgetEvery = 3.4f, k_fidget = 2.4f;

    /// <summary>To the right and upwards. The first steps are high and close together, so that the others have room for long vehicles.</summary>
    private static readonly Vector2[] s_places = [new(-10.3f, 0), new(-6.3f, 2.2f), new(-1.8f, 3.3f), new(3.2f, 4), new(9.4f, 4.35f), new(14.7f, 4.8f)];

    /// <summary>For the supercharged races.</summary>
    public static readonly Color Purple = Color.Rgb(0x7c4be0);

    private int m_number;
    private float m_elapsed = -1, m_sinceFidget;
    private Truck? m_truck;
    private Standing m_standing;
    private SceneObject? m_thing;
    private float m_thingSize;

    /// <summary>Null until the vehicle has dropped, and on a step without one.</summary>
    public DisplayVehicle? Vehicle { get; private set; }

    /// <summary>The step of the race that comes next.</summary>
    public bool IsNext { get; private set; }

    public static Vector3 PlaceOf(int number) => new(s_places[number], (number - 1) * k_deep);

    /// <summary>The middle of what the step before leaves visible, from its own middle.</summary>
    public static float AsideOf(int number) => number == 0 ? 0 : 0.5f;

    public static StairStep AddTo(SceneObject stair, int number, bool isSupercharged)
    {
        var step = VehicleModel.AddPart(stair, $"Step {number + 1}", "showstep", PlaceOf(number) - new Vector3(0, k_below, 0), Size).Add<StairStep>();
        step.m_number = number;
        Theatre.Drape(step.Owner.Require<ModelView>(), isSupercharged ? Purple : null);
        return step;
    }

    /// <summary>In world space. Null if no mascot is on this vehicle.</summary>
    public Vector3? PlaceOfMascot => Vehicle?.Owner.FindBelow<SwayingMascot>()?.Mascot.Position;

    /// <summary>Places something on the step. It rises together with the step, and then grows to its size.</summary>
    public void Hold(SceneObject thing)
    {
        m_thing = thing;
        m_thingSize = thing.LocalScale.X;
        thing.LocalScale = Vector3.Zero;
    }

    /// <summary>Removes the vehicle, and lowers the step out of sight.</summary>
    public void Clear()
    {
        if (Vehicle.IsAlive()) Vehicle.Owner.Destroy();
        Vehicle = null;
        IsNext = false;
        m_elapsed = -1;
        Owner.LocalPosition = PlaceOf(m_number) - new Vector3(0, k_below, 0);
    }

    public void Rise(float wait, Truck? truck, Standing standing, bool isNext)
    {
        Clear();
        m_truck = truck;
        m_standing = standing;
        IsNext = isNext;
        m_elapsed = 1 - wait;       // starts to move at 1
    }

    public void ShowMascot(bool isThere)
    {
        if (Vehicle?.Owner.FindBelow<SwayingMascot>() is not { } own) return;
        own.Mascot.SetActive(isThere);
        foreach (var pole in own.Poles) pole.SetActive(isThere);
    }

    protected override void OnFrame()
    {
        if (m_elapsed < 0) return;
        m_elapsed += Time.RealDelta;
        float way = 1 - Ease.BackOut(Math.Clamp((m_elapsed - 1) / k_riseSeconds, 0, 1));
        Owner.LocalPosition = PlaceOf(m_number) - new Vector3(0, k_below * way, 0);
        if (m_elapsed >= 1 + k_riseSeconds && m_truck != null && Vehicle == null) Put(m_truck);
        if (IsNext && Vehicle != null) Fidget();
        if (m_thing != null) m_thing.LocalScale = new Vector3(m_thingSize * Ease.BackOut(Math.Clamp((m_elapsed - 1 - k_riseSeconds) / k_popSeconds, 0, 1)));
    }

    /// <summary>Makes the vehicle hop now and then, as if it were impatient.</summary>
    private void Fidget()
    {
        m_sinceFidget += Time.RealDelta;
        if (m_sinceFidget < k_fidgetEvery || m_standing == Standing.OnRoof) return;
        m_sinceFidget = 0;
        Vehicle!.Kick(k_fidget);
        Vehicle.Rock(1.4f);
    }

    private void Put(Truck truck)
    {
        bool isOnRoof = m_standing == Standing.OnRoof;
        float length = truck.Data.Shell.Outline.Max(static corner => corner.X) - truck.Data.Shell.Outline.Min(static corner => corner.X);
        float size = MathF.Min(IsNext ? k_nextSize : k_size, k_longest / length);
        var place = new Vector3(AsideOf(m_number) / Size, isOnRoof ? 2 * truck.Data.SpawnHeight * size : 0, -0.3f);
        var pose = new Pose(place, isOnRoof ? Pose.Turn(0, k_onRoofTurn, 180) : Pose.Turn(0, k_turn), new Vector3(size));
        bool hasMascot = m_standing is Standing.WithMascot or Standing.AwaitingMascot;
        Vehicle = World.Create(truck.Name, owner => DisplayVehicle.AddTo(owner, truck.Data, hasMascot), Owner, pose).Require<DisplayVehicle>();
        if (isOnRoof) Vehicle.Owner.FindBelow<SoftShadow>()!.Floor = Owner.Position.Y;
        else Vehicle.Drop(k_dropHeight);
        if (m_standing == Standing.AwaitingMascot) ShowMascot(false);
    }
}
