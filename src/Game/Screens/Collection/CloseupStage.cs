using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>One or several vehicles on a stand, in their own world. The player can turn them.</summary>
public sealed class CloseupStage : Component
{
    private const float k_size = 1.2f, k_heading = 33, k_drop = 1, k_fieldOfView = 36, k_floor = 0.65f, k_own = 0.8f;

    private static readonly Vector3 s_place = new(0, 1800, 0), s_eye = new(-0.3f, 3, -12.9f), s_target = new(-0.3f, 1.83f, 0), s_feet = new(0.6f, 0, -2.6f);

    // The more vehicles there are, the closer they may come to the edges of the picture.
    private const float k_apart = 5.9f, k_wider = 0.86f, k_further = 0.44f, k_lower = 0.2f, k_closer = 0.6f;

    private readonly List<Turntable> m_stands = [];
    private Camera m_eye = null!;

    /// <summary>The first one.</summary>
    public DisplayVehicle Vehicle { get; private set; } = null!;

    /// <summary>Several vehicles stand side by side.</summary>
    /// <param name="own">How many of them, at the left, the player has already: they are smaller.</param>
    /// <param name="hasSight">Off, there is nothing but calm land behind what is said of the vehicle.</param>
    public static CloseupStage Open(World world, Truck[] trucks, int own = 0, bool hasSight = true)
    {
        var stage = world.Create("Closeup", _ => { }, localPose: Pose.At(s_place)).Add<CloseupStage>();
        stage.Owner.IsKept = true;
        int more = trucks.Length - 1;
        float further = MathF.Pow(more, k_closer);
        var view = Pose.Looking(s_eye * (1 + k_further * further), s_target - k_lower * further * Vector3.UnitY);
        stage.m_eye = world.Create("Camera", _ => { }, stage.Owner, view).Add<Camera>();
        stage.m_eye.Order = 2;
        stage.m_eye.HasSmoothEdges = true;
        stage.m_eye.KeepWidth(k_fieldOfView);
        VehicleModel.AddPart(stage.Owner, "Stand", "stand", default, 1).LocalScale = new(1 + k_wider * more, 1, 1);
        var vehicles = trucks.Select((truck, i) => stage.Present(truck, new((i - more / 2f) * k_apart, 0, 0), i < own ? k_own : 1, k_drop * (1 + 0.5f * i))).ToList();
        stage.Vehicle = vehicles[0];
        var venue = Venue.Of(trucks[0].Home);
        (hasSight ? venue : venue with { Sight = "" }).Build(stage.Owner, stage.m_eye, -k_floor);
        return stage;
    }

    /// <summary>The upper left corner of the first vehicle's mascot, in pixels of the window. It stays the same while the vehicle turns and sways.</summary>
    public Vector2 MascotCorner
    {
        get
        {
            var corner = new Vector3(-MascotToy.k_widest / 2, MascotToy.k_tallest, 0);
            var seen = m_eye.ToScreen(m_stands[0].Owner.Position + k_size * (Vector3.Transform(Vehicle.MascotAtRest, Turntable.Turned(k_heading)) + corner));
            return new(seen.X, seen.Y);
        }
    }

    /// <summary>Leaves room on the right, or on the left, for what is said of the vehicles.</summary>
    /// <param name="share">Of the distance to them. To the right if it is above 0.</param>
    public void StepAside(float share) => m_eye.Owner.LocalPosition -= share * m_eye.Owner.LocalPosition.Z * Vector3.UnitX;

    /// <summary>Puts a sign at a vehicle's feet.</summary>
    public void Label(int vehicle, Component sign)
    {
        var pin = sign.Owner.Add<Pinned>();
        (pin.Eye, pin.Place) = (m_eye, m_stands[vehicle].Owner.Position + s_feet);
    }

    public void Turn(float degrees)
    {
        foreach (var stand in m_stands) stand.Push(degrees);
    }

    public void Close() => Owner.Destroy();

    protected override void OnFrame() => m_eye.KeepWidth(k_fieldOfView);

    private DisplayVehicle Present(Truck truck, Vector3 place, float size, float drop)
    {
        var stand = World.Create("Turntable", _ => { }, Owner, Pose.At(place) with { Scale = new Vector3(size) }).Add<Turntable>();
        stand.Heading = k_heading;
        m_stands.Add(stand);
        var pose = Pose.At(0, 0) with { Scale = new Vector3(k_size) };
        var vehicle = World.Create("Vehicle", owner => DisplayVehicle.AddTo(owner, truck.Data), stand.Owner, pose).Require<DisplayVehicle>();
        vehicle.Honours = truck.Honours;
        vehicle.Owner.FindBelow<SwayingMascot>()!.Viewer = m_eye;
        vehicle.Drop(drop);
        return vehicle;
    }
}
