using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A step of the stair, with a vehicle or the cup on it.</summary>
internal sealed class StairStep : Component
{
    public enum Standing { Alone, WithMascot, AwaitingMascot, OnRoof }

    /// <summary>Each step stands behind the one before, which is larger than its share: so vehicles are large, above all those that come first.</summary>
    public const float Size = 1.25f;

    private const float k_deep = 2, k_below = 20, k_riseSeconds = 0.42f, k_dropHeight = 2.4f, k_apart = 0.06f;
    private const float k_size = 0.85f, k_nextSize = 1.6f, k_heroSize = 1.4f, k_aside = 0.3f, k_turn = 30, k_onRoofTurn = 30, k_popSeconds = 0.45f;
    /// <summary>Longer vehicles are made smaller, as they would stick in the next step. If the next one is high, it would hide the first plate.</summary>
    private const float k_longest = 3.7f, k_highest = 1.55f;
    private const float k_fidgetEvery = 3.4f, k_fidget = 2.4f;

    /// <summary>To the right and upwards. While a race comes next, the first one is free.</summary>
    private static readonly Vector2[] s_places = [new(-10.6f, 1.4f), new(-6.7f, 3.1f), new(-1.9f, 3.6f), new(3.4f, 4), new(8.9f, 4.35f), new(14.7f, 4.8f)];

    /// <summary>On it stands the vehicle of the next race.</summary>
    internal static readonly Vector3 s_hero = new(-7.5f, -1.95f, -7);

    /// <summary>For the supercharged races.</summary>
    public static readonly Color Purple = Color.Rgb(0x7c4be0);

    private static readonly Color s_dim = Color.Rgb(0x9a9cc0);

    private Vector3 m_place;
    private float m_aside, m_elapsed = -1, m_sinceFidget;
    private Truck? m_truck;
    private Standing m_standing;
    private SceneObject? m_thing;
    private float m_thingSize;

    /// <summary>Null until the vehicle has dropped, and on a step without one.</summary>
    public DisplayVehicle? Vehicle { get; private set; }

    /// <summary>The step of the race that comes next.</summary>
    public bool IsNext { get; private set; }

    public static Vector3 PlaceOf(int number) => new(s_places[number], (number - 1) * k_deep);

    /// <summary>In world space: the front below its edge. It is the final place, even before the step has risen.</summary>
    public Vector3 PlaceOfPlate => Owner.Parent!.Position + m_place + (IsNext ? new Vector3(0, -0.4f, -3.1f * k_heroSize) : new(m_aside, -0.85f, -2.45f * Size));

    public static StairStep AddTo(SceneObject stair, int number, bool isSupercharged)
    {
        var step = VehicleModel.AddPart(stair, $"Step {number + 1}", "showstep", new Vector3(0, -k_below, 0), Size).Add<StairStep>();
        Theatre.Drape(step.Owner.Require<ModelView>(), isSupercharged ? Purple : null);
        return step;
    }

    /// <summary>In world space. Null if no mascot is on this vehicle.</summary>
    public Pose? Mascot => Vehicle?.Owner.FindBelow<SwayingMascot>()?.Mascot.Pose;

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
        Owner.LocalPosition = new Vector3(0, -k_below, 0);
    }

    /// <param name="number">Its place in the stair, from left to right. None: the race comes next, and has a stand of its own before all others.</param>
    /// <param name="waits">Another race comes first, so the light isn't here yet.</param>
    public void Rise(int? number, Truck? truck, Standing standing, bool waits = false)
    {
        Clear();
        m_truck = truck;
        m_standing = standing;
        IsNext = number == null;
        m_place = number is { } n ? PlaceOf(n) : s_hero;
        m_aside = number > 0 ? k_aside : 0;
        Owner.LocalScale = new Vector3(IsNext ? k_heroSize : Size);
        var block = Owner.Require<ModelView>();
        (block.Model, block.Tint) = (IsNext ? "models/stand" : "models/showstep", waits ? s_dim : Color.White);
        m_elapsed = 1 - k_apart * (number ?? 0);       // starts to move at 1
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
        Owner.LocalPosition = m_place - new Vector3(0, k_below * way, 0);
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
        float height = truck.Data.SpawnHeight + truck.Data.Shell.Outline.Max(static corner => corner.Y);
        float size = MathF.Min(k_size, k_longest / length);
        if (IsNext) size = k_nextSize * MathF.Min(size, k_highest / height);
        var place = new Vector3(m_aside / Size, isOnRoof ? 2 * truck.Data.SpawnHeight * size : 0, -0.3f);
        var pose = new Pose(place, isOnRoof ? Pose.Turn(0, k_onRoofTurn, 180) : Pose.Turn(0, k_turn), new Vector3(size));
        bool hasMascot = m_standing is Standing.WithMascot or Standing.AwaitingMascot;
        Vehicle = World.Create(truck.Name, owner => DisplayVehicle.AddTo(owner, truck.Data, hasMascot), Owner, pose).Require<DisplayVehicle>();
        foreach (var part in Vehicle.Owner.FindAllBelow<ModelView>()) part.Tint *= Owner.Require<ModelView>().Tint;
        if (isOnRoof) Vehicle.Owner.FindBelow<SoftShadow>()!.Floor = Owner.Position.Y;
        else Vehicle.Drop(k_dropHeight);
        if (m_standing == Standing.AwaitingMascot) ShowMascot(false);
    }
}
