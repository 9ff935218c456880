using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// All vehicles of the game on shelves. Small worlds share one, so that none is half empty. The cabinet stands high above the track, and has its own camera and light.
/// </summary>
public sealed class Cabinet : Component
{
    public const float ShelfHeight = 5.6f, Board = 1.02f;

    private const float k_width = 22.8f, k_niche = 5.7f, k_size = 1.14f, k_turn = 28, k_inside = 2.4f, k_arch = 4.2f, k_package = 0.82f, k_plinth = 0.2f;

    // How high a vehicle is at most, and how much of its niche's width it takes: air remains around it.
    private const float k_belowArch = 2.82f, k_belowBoard = 4.25f, k_wide = 0.84f;

    /// <summary>So many vehicles of several worlds stand on one shelf, at most.</summary>
    public const int Shared = 3;

    // So far back, no clouds throw shadows on it.
    private static readonly Vector3 s_place = new(0, 1500, 200);

    private static readonly Color s_shape = new(0.2f, 0.26f, 0.54f, 0.99f), s_wood = Color.Rgb(0x643217);

    private static readonly Air s_light = new()
    {
        ToSun = new(-0.25f, 0.24f, -0.9f), Sun = Color.Rgb(0xffe8c0), SunPower = 1.05f, Sky = Color.Rgb(0xf4e2da), SkyPower = 1.3f,
        Horizon = Color.Rgb(0xfff2dc), Ground = Color.Rgb(0xd8a888), GroundPower = 1.3f, FogStart = 400, Lamps = 1,
    };

    private readonly List<SceneObject> m_shelves = [];
    private readonly List<List<Truck>> m_rows = [];     // on each shelf
    private readonly List<DisplayVehicle> m_vehicles = [];

    internal CabinetCamera Camera { get; private set; } = null!;

    /// <summary>A new cabinet is built each time. Among several skies, the newest one is used.</summary>
    public static Cabinet Open(World world) => world.Create("Cabinet", owner =>
    {
        var cabinet = owner.Add<Cabinet>();
        owner.LocalPosition = s_place;
        owner.IsKept = true;
        var light = owner.Add<Atmosphere>();
        light.Air = s_light;
        // So low that shadows end on the wall behind each toy, and none falls on the shelf below.
        light.Shadows = new ShadowArea { Size = 15, Distance = 54, Texels = 2048, ToSun = new(-0.06f, 0.18f, -0.9f) };
        light.CornerFade = new(1, 2);
        cabinet.Furnish();
        cabinet.Camera = CabinetCamera.AddTo(owner, cabinet.m_shelves.Count);
    }).Require<Cabinet>();

    public void Close() => Owner.Destroy();

    public int ShelfOf(Truck truck) => m_rows.FindIndex(row => row.Contains(truck));

    /// <summary>In world space: the front of the shelf below a vehicle. The vehicles of a shelf are arranged around its middle.</summary>
    public Vector3 PlaceOf(Truck truck)
    {
        int shelf = ShelfOf(truck);
        float fromMiddle = m_rows[shelf].IndexOf(truck) - (m_rows[shelf].Count - 1) / 2f;
        return Owner.Position + new Vector3(fromMiddle * PitchOf(shelf) / (1 + k_arch / CabinetCamera.Distance), -shelf * ShelfHeight, -2.7f);
    }

    /// <summary>The next one on the same shelf, or the nearest on the one above or below.</summary>
    public Truck? Beside(Truck truck, int right, int down)
    {
        if (m_rows.ElementAtOrDefault(ShelfOf(truck) + down) is not { } row) return null;
        if (down == 0) return row.ElementAtOrDefault(row.IndexOf(truck) + right);
        return row.MinBy(other => MathF.Abs(PlaceOf(other).X - PlaceOf(truck).X));
    }

    /// <summary>Only the vehicle that the player has selected carries the mascot. Vehicles that the player hasn't seen yet are dark shapes.</summary>
    public void Place(Truck truck, bool isKnown, bool isDriven)
    {
        int row = ShelfOf(truck);
        var shelf = m_shelves[row];
        var foot = Behind(PlaceOf(truck) - shelf.Position, k_inside);
        bool isOwned = truck.IsUnlocked, isPacked = isKnown && !isOwned;
        var colour = Game.SetLibrary.GetSetForTruck(truck)!.Data.Colour;
        var niche = AddWood(shelf, "niche", Behind(PlaceOf(truck) - shelf.Position, k_arch) with { Z = 0 });
        niche.LocalScale = new Vector3(PitchOf(row) / k_niche, 1, 1);
        niche.Require<ModelView>().Repaint("house3", Color.Blend(colour, Color.Black, 0.25f));
        if (isOwned) VehicleModel.AddPart(shelf, "Plinth", "stand", foot + k_plinth * Vector3.UnitY, 1).LocalScale = new Vector3(0.78f, 0.5f, 0.78f);
        if (isPacked)
        {
            VehicleModel.AddPart(shelf, "Package", "package", foot, k_package).Require<ModelView>().CastsShadow = false;
            VehicleModel.AddPart(shelf, "Blister", "blister", foot, k_package).Require<ModelView>().Tint = new Color(1.6f, 1.6f, 1.6f, 0.05f);
            VehicleModel.AddPart(shelf, "Shine", "shine", foot, k_package).Require<ModelView>().Tint = new Color(1.7f, 1.7f, 1.7f, 0.4f);
        }
        var pose = Pose.At(foot + new Vector3(0, isPacked ? 0.28f : isOwned ? k_plinth : 0, 0));
        var vehicle = World.Create(truck.Name, owner => DisplayVehicle.AddTo(owner, truck.Data, isDriven), shelf, pose).Require<DisplayVehicle>();
        var room = isPacked ? new Vector2(4, 2.4f) : new(k_wide * PitchOf(row), isDriven ? k_belowBoard : k_belowArch);
        vehicle.Owner.LocalPose = pose with { Rotation = Pose.Turn(0, k_turn), Scale = new Vector3(SizeIn(room, vehicle.Owner)) };
        vehicle.Honours = truck.Honours;
        m_vehicles.Add(vehicle);
        if (World.Quality > 0 && !isPacked)
        {
            var beam = World.Create("Beam", _ => { }, shelf, Pose.At(foot + new Vector3(0, 5, 0.8f))).Add<LightBeam>();
            (beam.Goal, beam.Width, beam.Color) = (shelf.Position + foot + new Vector3(0, -0.5f, 0.8f), new(0.7f, 6), Color.Rgb(0xfff0c8, 0.25f));
            var glow = PrizeStage.AddGlow(shelf, foot + new Vector3(0, 2.2f, 2.4f), isKnown ? 5 : 7);
            glow.IsAdded = true;
            glow.Color = Color.Blend(colour, Color.White, isKnown ? 0 : 0.3f) with { A = 0.45f };
        }
        foreach (var part in vehicle.Owner.FindAllBelow<ModelView>())
        {
            part.KeepsDetail = false;
            if (!isKnown) (part.Tint, part.Look) = (s_shape, Look.Toy);
        }
    }

    /// <summary>Makes all vehicles hop, one shelf after the other.</summary>
    public void Greet() => m_vehicles.ForEach(vehicle => vehicle.Drop(0.15f + 0.12f * m_shelves.IndexOf(vehicle.Owner.Parent!)));

    /// <summary>Makes this vehicle hop.</summary>
    public void Greet(Truck truck) => m_vehicles.Find(vehicle => vehicle.Owner.Name == truck.Name)?.Kick(2.6f);

    private float PitchOf(int shelf) => k_width / Math.Max(m_rows[shelf].Count, Shared);

    /// <summary>What the viewer sees right behind a place at the front of a shelf.</summary>
    private static Vector3 Behind(Vector3 front, float depth) => new(front.X * (1 + depth / CabinetCamera.Distance), front.Y, front.Z + depth);

    /// <summary>The size in which a vehicle fits, with all that it carries.</summary>
    private static float SizeIn(Vector2 room, SceneObject vehicle)
    {
        var (across, along) = MathF.SinCos(float.DegreesToRadians(k_turn));
        var box = Bounds.Of([.. vehicle.FindAllBelow<ModelView>().Where(static part => part.FindMesh() != null)
            .SelectMany(part => new[] { part.FindMesh()!.Bounds.Min, part.FindMesh()!.Bounds.Max }.Select(part.Owner.Pose.SeenFrom(vehicle.Pose).ToWorld))]);
        return MathF.Min(k_size, MathF.Min(room.X / (along * box.Size.X + across * box.Size.Z), room.Y / box.Max.Y));
    }

    private void Furnish()
    {
        foreach (var set in Game.SetLibrary.Sets)
        {
            if (m_rows.Count > 0 && m_rows[^1].Count + set.Trucks.Count <= Shared)
            {
                m_rows[^1].AddRange(set.Trucks);
                continue;
            }
            m_rows.Add([.. set.Trucks]);
            m_shelves.Add(AddWood(Owner, "shelf", new Vector3(0, -m_shelves.Count * ShelfHeight, 0)));
        }
        AddWood(Owner, "shelftop", new Vector3(0, ShelfHeight - Board, 0));
        // The cabinet has the same wood below the last shelf as above the first.
        AddWood(Owner, "shelftop", new Vector3(0, -(m_shelves.Count - 1) * ShelfHeight - 10.02f, 0));
    }

    /// <summary>The lamps are inside, so the cabinet throws no shadows.</summary>
    private static SceneObject AddWood(SceneObject parent, string model, Vector3 place)
    {
        var part = VehicleModel.AddPart(parent, model, model, place, 1);
        var view = part.Require<ModelView>();
        view.Look = Look.Toy with { HasOwnLamps = true };
        view.Repaint("bark", s_wood);
        view.CastsShadow = false;
        return part;
    }
}
