using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A picture of a vehicle as it is now: with its mascot, and the fittings that upgrades have brought. The pictures in the content folder show neither.
/// It has as much air on all sides, so that it can be turned about the vehicle's middle, and is taken from the side: all wheels stand on one line, as roads do.
/// </summary>
internal sealed record Snapshot(Truck Truck, Honours Honours)
{
    /// <summary>How much of the picture the vehicle is wide, and how far below its middle the wheels stand.</summary>
    public const float Share = 0.54f, Foot = 0.15f;

    private const int k_size = 1024;
    private const float k_fieldOfView = 31, k_far = 60, k_seen = 10.1f;       // metres from edge to edge of the picture

    // Each vehicle stands in a place of its own, or it would be in the others' pictures.
    private const int k_places = 8;
    private const float k_apart = 40;       // above each other, as they drive along

    private static readonly Vector3 s_place = new(0, 2600, 0), s_eye = new(3.4f, 4, -17.8f), s_target = new(0.1f, 1.3f, 0);

    public Snapshot(Truck truck) : this(truck, truck.Honours with { Growth = truck.Growth }) { }

    /// <summary>As long as this is there, the picture moves, and what is in it burns. None: it is still, and shows no jets.</summary>
    public Component? Viewer { get; init; }

    /// <summary>How fast the wheels of a moving picture turn: metres a second.</summary>
    public float Speed { get; init; }

    /// <summary>How far the vehicle stands to the right of the middle, in metres: flames need room behind it.</summary>
    public float Ahead { get; init; }

    /// <summary>Adds effects to the vehicle of a moving picture.</summary>
    public Action<DisplayVehicle, VehicleData>? Dress { get; init; }

    /// <summary>The vehicle in its own world, for a popup.</summary>
    /// <param name="width">Of the vehicle, as a share of the poster.</param>
    public Topic ToTopic(float width = 0.76f) => Truck.Topic with { Picture = Take(), Size = width / Share, Foot = Foot + 0.025f, Air = 0.17f, Aside = Ahead / k_seen };

    /// <summary>The player's vehicle, or any toy where none has been chosen.</summary>
    public static Sprite? TakeOwn(Component? viewer = null, float speed = 0, Action<DisplayVehicle, VehicleData>? dress = null) =>
        Level.PlayerTruck is { } truck ? new Snapshot(truck) { Viewer = viewer, Speed = speed, Dress = dress }.Take() : Kit.Sprite("toy-driver");

    /// <param name="middle">Of the vehicle, seen from the lower left.</param>
    public static Picture Show(Sprite? picture, Component scene, Vector2 middle, float size)
    {
        var vehicle = Interface.New<Picture>("Vehicle").In(scene).At(Corner.BottomLeft, middle.X - size / 2, middle.Y - size / 2, size, size);
        vehicle.Sprite = picture;
        vehicle.IsHitTarget = false;
        return vehicle;
    }

    /// <summary>Flames at the ends of the pipes.</summary>
    public static void Ignite(DisplayVehicle vehicle, VehicleData data, FlameData flames)
    {
        const float Length = 1.7f;
        foreach (var end in data.Art.Exhausts)
            vehicle.World.Create("Flame", flame => Flame.AddTo(flame, flames, isPainted: true), vehicle.Model.Body,
                new Pose(end, Pose.Facing(data.Art.ExhaustsBlow, Vector3.UnitY), new Vector3(Length)));
    }

    /// <summary>It flies: there is no ground on which its shadow could fall.</summary>
    public static void Lift(DisplayVehicle vehicle, VehicleData data) => vehicle.World.Post(() =>
    {
        foreach (var shadow in vehicle.Owner.FindAllBelow<SoftShadow>()) shadow.IsEnabled = false;
    });

    /// <summary>Behind the last wheel. A fast vehicle leaves it behind.</summary>
    public static void AddTrail(DisplayVehicle vehicle, VehicleData data)
    {
        var wheel = data.Axles.MinBy(static axle => axle.Mount.X)!;
        AddDust(vehicle, Pose.At(new Vector3(wheel.Mount, 0) - new Vector3(0.5f, wheel.WheelRadius - 0.8f, 0)), isCarried: false);
    }

    public static ParticleSystem AddDust(DisplayVehicle vehicle, Pose pose, bool isCarried = true) =>
        Add(vehicle, EffectData.Of(vehicle.World).GroundTrail, Color.Rgb(0xf0dcba) with { A = 0.8f }, 0.75f, pose, isCarried);

    /// <param name="size">As a multiple of the usual one.</param>
    public static ParticleSystem Add(DisplayVehicle vehicle, ParticleData[] effect, Color colour, float size, Pose pose, bool isCarried = true) =>
        vehicle.World.Create("Effect", owner =>
        {
            var particles = owner.AddEffect(effect);
            particles.Data.Size *= size;
            particles.Data.IsCarried = isCarried;
            particles.StartColor = colour;
            particles.EndColor = colour with { A = 0.3f };
        }, vehicle.Model.Body, pose).Require<ParticleSystem>();

    public Sprite Take() => Take($"Snapshot of {Truck.Name}", AddVehicle, Viewer, Speed);

    /// <summary>Of anything that stands at height 0, as large as a vehicle beside it, and in the same light.</summary>
    public static Sprite Take(string name, Action<SceneObject, Camera> build, Component? viewer = null, float speed = 0)
    {
        int size = World.Current.Quality == 0 ? k_size / 2 : k_size;
        var target = new PictureTarget(size, size) { IsStill = viewer == null };
        float above = World.Current.Own<Places>().Taken++ % k_places * k_apart;
        World.Current.Create(name, studio =>
        {
            var camera = studio.World.Create("Camera", studio).Add<Camera>();
            camera.Owner.LocalPose = Pose.Looking(s_eye, s_target);
            camera.Target = target;
            camera.Backdrop = default(Color);
            camera.FieldOfView = k_fieldOfView;
            camera.Far = k_far;
            build(studio, camera);
            var ride = studio.Add<Ride>();
            (ride.Viewer, ride.Speed, ride.Target) = (viewer, speed, target);
        }, localPose: Pose.At(s_place + above * Vector3.UnitY));
        return new Sprite(target.Texture);
    }

    /// <summary>A piece of the forest's track with grass around its ends, below whatever stands there.</summary>
    public static void AddGround(SceneObject studio, float length, float middle = 0)
    {
        const float Tile = 16, Lane = 3.7f;
        Add("ground", middle - length / 2, length / Tile);
        Add("brink", middle + length / 2, 1);
        Add("brink", middle - length / 2, -1);

        void Add(string part, float x, float scale) =>
            VehicleModel.AddPart(studio, "Ground", $"{part}_forest", new(x, -0.1f, Lane), 1).LocalScale = new(scale, 1, 1);
    }

    private void AddVehicle(SceneObject studio, Camera camera)
    {
        camera.Owner.LocalPosition -= Ahead * Vector3.UnitX;
        var vehicle = DisplayVehicle.AddTo(studio, Truck.Data);
        vehicle.Honours = Honours;
        studio.FindBelow<SwayingMascot>()!.Viewer = camera;
        foreach (var part in studio.FindAllBelow<ModelView>()) part.Look = part.Look with { HasOwnLamps = true, Lift = 0.35f };      // or one of them may stand below a cloud
        if (Viewer == null) foreach (var jets in studio.FindAllBelow<Jets>()) jets.IsMounted = false;       // a still flame is none
        Dress?.Invoke(vehicle, Truck.Data);
        foreach (var particles in studio.FindAllBelow<ParticleSystem>()) particles.Data.PlaysInPause = true;
    }

    /// <summary>The camera goes with the vehicle, until nobody needs its picture any more.</summary>
    private sealed class Ride : Component
    {
        public Component? Viewer { get; set; }
        public float Speed { get; set; }
        public PictureTarget Target { get; set; } = null!;

        // While the player works in another window, the only picture may take seconds to come. Without a window, none comes.
        private bool IsOver => Viewer == null ? !Target.IsWanted || !World.Screen.HasWindow : !Viewer.IsAlive();

        protected override void OnFrame()
        {
            Owner.Position += Speed * Time.RealDelta * Vector3.UnitX;
            if (IsOver) Owner.Destroy();
        }

        protected override void OnDestroyed() => Target.Finish();
    }

    private sealed class Places
    {
        public int Taken { get; set; }
    }
}
