using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>One or several vehicles on stands, in their own world. The player can turn them.</summary>
public sealed class CloseupStage : Component
{
    private const float k_size = 1.2f, k_stand = 1, k_heading = 33, k_drop = 1, k_fieldOfView = 36, k_floor = 0.65f;

    private static readonly Vector3 s_place = new(0, 1800, 0), s_eye = new(-0.3f, 3, -12.9f), s_target = new(-0.3f, 1.83f, 0);

    // The more vehicles there are, the closer they may come to the edges of the picture.
    private const float k_apart = 6.6f, k_further = 0.48f, k_lower = 0.2f, k_closer = 0.6f;

    private const float k_back = 1.1f, k_chest = 1.15f, k_far = 1.3f, k_up = 0.7f;

    // From the middle of a stand to that of the card below it, on the canvas.
    private const float k_card = 91;

    private static readonly Vector3 s_aside = new(0.35f, -0.45f, 0), s_left = new(-0.5f, 0, 0), s_chest = new(2.9f, -k_floor, 3.4f);

    private readonly List<Turntable> m_stands = [];
    private Camera m_eye = null!;

    /// <summary>The first one.</summary>
    public DisplayVehicle Vehicle { get; private set; } = null!;

    /// <summary>Several vehicles stand side by side, each on a stand of its own.</summary>
    /// <param name="hasSight">Off, there is nothing but calm land behind what is said of the vehicle.</param>
    public static CloseupStage Open(World world, Truck[] trucks, bool hasSight = true)
    {
        var stage = world.Create("Closeup", owner =>
        {
            var stage = owner.Add<CloseupStage>();
            owner.LocalPosition = s_place;
            owner.IsKept = true;
            int more = trucks.Length - 1;
            var vehicles = trucks.Select((truck, i) => stage.Present(truck, (i - more / 2f) * k_apart, k_drop * (1 + 0.5f * i))).ToList();
            stage.Vehicle = vehicles[0];
            world.Create("Camera", camera =>
            {
                float further = MathF.Pow(more, k_closer);
                camera.LocalPose = Pose.Looking(s_eye * (1 + k_further * further), s_target - k_lower * further * Vector3.UnitY);
                stage.m_eye = camera.Add<Camera>();
                stage.m_eye.Order = 2;
                stage.m_eye.HasSmoothEdges = true;
                stage.m_eye.KeepWidth(k_fieldOfView);
            }, owner);
        }).Require<CloseupStage>();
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

    /// <summary>Keeps a card below a vehicle's stand, whatever the window's shape.</summary>
    public void PutBelow(Component card, int number)
    {
        var pin = card.Owner.Add<Pinned>();
        (pin.Eye, pin.Place, pin.Shift) = (m_eye, m_stands[number].Owner.Position, new(0, -k_card));
        pin.Follow();
    }

    /// <summary>Leaves room below the vehicle and on its right, for what is said of it and for buttons.</summary>
    public void StepBack() => m_eye.Owner.LocalPose = Pose.Looking(s_eye * k_back + s_aside, s_target + s_aside);

    /// <summary>Leaves room above a single vehicle, for a headline with what it means.</summary>
    public void StepDown() => m_eye.Owner.LocalPose = Pose.Looking(s_eye * k_far + k_up * Vector3.UnitY, s_target + k_up * Vector3.UnitY);

    /// <summary>Leaves room on the left of the vehicle, for all that is said of it.</summary>
    public void StepLeft() => m_eye.Owner.LocalPose = Pose.Looking(s_eye + s_left, s_target + s_left);

    /// <summary>Puts a chest behind the vehicle, full of its own coins.</summary>
    public void AddChest(CoinColours colours)
    {
        var place = World.Create("Chest place", _ => { }, Owner, new Pose(s_chest, Quaternion.Identity, new Vector3(k_chest)));
        var chest = World.Create("Chest", owner => ChestBox.AddTo(owner, colours), place).Require<ChestBox>();
        chest.Drop();
        chest.Open();
        PrizeStage.AddGlints(place, new Vector3(0, 2.3f, -1.3f)).Play();
    }

    public void Turn(float degrees)
    {
        foreach (var stand in m_stands) stand.Push(degrees);
    }

    public void Close() => Owner.Destroy();

    protected override void OnFrame() => m_eye.KeepWidth(k_fieldOfView);

    private DisplayVehicle Present(Truck truck, float x, float drop)
    {
        var stand = VehicleModel.AddPart(Owner, "Stand", "stand", new Vector3(x, 0, 0), k_stand).Add<Turntable>();
        stand.Heading = k_heading;
        m_stands.Add(stand);
        var pose = Pose.At(0, 0) with { Scale = new Vector3(k_size) };
        var vehicle = World.Create("Vehicle", owner => DisplayVehicle.AddTo(owner, truck.Data), stand.Owner, pose).Require<DisplayVehicle>();
        vehicle.Honours = truck.Honours;
        vehicle.Drop(drop);
        return vehicle;
    }
}
