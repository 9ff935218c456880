using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// All vehicles of the game on shelves, with one shelf for each world. The cabinet stands high above the track, and has its own camera and light.
/// </summary>
public sealed class Cabinet : Component
{
    public const float ShelfHeight = 5.95f;

    private const float k_pitch = 5.7f, k_size = 1.12f, k_turn = 28, k_seen = 13, k_inside = 2.4f, k_toy = 0.9f, k_boxed = 0.9f;

    // So far back, no clouds throw shadows on it.
    private static readonly Vector3 s_place = new(0, 1500, 200);

    private static readonly Color s_shape = new(0.05f, 0.07f, 0.16f), s_shade = Color.Rgb(0xa89c98), s_calm = Color.Rgb(0x9c94a0);

    // So low that shadows end on the wall behind each toy, and none falls on the shelf below.
    private static readonly Air s_room = new()
    {
        ToSun = new(-0.25f, 0.24f, -0.9f), Sun = Color.Rgb(0xffe8c0), SunPower = 1.75f, Sky = Color.Rgb(0xc9d0ff), SkyPower = 0.95f,
        Horizon = Color.Rgb(0xfff2dc), Ground = Color.Rgb(0xb08a68), GroundPower = 0.6f, FogStart = 400, Lamps = 1,
    };

    private readonly List<SceneObject> m_shelves = [], m_toys = [];
    private readonly List<DisplayVehicle> m_vehicles = [];

    internal CabinetCamera Camera { get; private set; } = null!;

    /// <summary>A new cabinet is built each time. Among several skies, the newest one is used.</summary>
    public static Cabinet Open(World world) => world.Create("Cabinet", owner =>
    {
        var cabinet = owner.Add<Cabinet>();
        owner.LocalPosition = s_place;
        owner.IsKept = true;
        var light = owner.Add<Atmosphere>();
        light.Air = s_room;
        light.Shadows = new ShadowArea { Size = 15, Distance = 50, Texels = 2048 };
        light.CornerFade = new(1, 2);
        cabinet.Furnish();
        cabinet.Camera = CabinetCamera.AddTo(owner, Game.SetLibrary.Sets.Count);
    }).Require<Cabinet>();

    public void Close() => Owner.Destroy();

    /// <summary>In world space: the front of the shelf below a vehicle. The vehicles of a shelf are arranged around its middle.</summary>
    public Vector3 PlaceOf(int shelf, float place)
    {
        float fromMiddle = place - (Game.SetLibrary.Sets[shelf].Trucks.Count - 1) / 2f;
        return Owner.Position + new Vector3(fromMiddle * k_pitch, -shelf * ShelfHeight, -2.7f);
    }

    /// <summary>Only the vehicle that the player has selected carries the mascot. Vehicles that the player hasn't seen yet are dark shapes.</summary>
    public void Place(int shelf, int place, Truck truck, bool isKnown, bool isDriven)
    {
        var pose = new Pose(PlaceOf(shelf, place) - m_shelves[shelf].Position + new Vector3(0, 0, k_inside), Pose.Turn(0, k_turn), new Vector3(k_size));
        var vehicle = World.Create(truck.Name, owner => DisplayVehicle.AddTo(owner, truck.Data, isDriven), m_shelves[shelf], pose).Require<DisplayVehicle>();
        vehicle.Honours = truck.Honours;
        m_vehicles.Add(vehicle);
        if (isKnown && !truck.IsUnlocked)
        {
            vehicle.Owner.LocalScale = new Vector3(k_boxed);
            VehicleModel.AddPart(m_shelves[shelf], "Carton", "carton", pose.Position, 1).Require<ModelView>().CastsShadow = false;
        }
        foreach (var part in vehicle.Owner.FindAllBelow<ModelView>())
        {
            part.KeepsDetail = false;
            if (!isKnown) part.Tint = s_shape;
        }
    }

    /// <summary>Makes all vehicles hop, one shelf after the other.</summary>
    public void Greet()
    {
        foreach (var vehicle in m_vehicles) vehicle.Drop(0.15f + 0.12f * m_shelves.IndexOf(vehicle.Owner.Parent!));
    }

    /// <summary>Makes this vehicle hop.</summary>
    public void Greet(Truck truck) => m_vehicles.Find(vehicle => vehicle.Owner.Name == truck.Name)?.Kick(2.6f);

    protected override void OnFrame()
    {
        // Only a wide window has room for those beside many vehicles: none is cut off at its edge.
        foreach (var toy in m_toys) toy.SetActive(MathF.Abs(toy.LocalPosition.X) < Camera.HalfWidth - k_toy);
        for (int i = 0; i < m_shelves.Count; i++)
        {
            bool isSeen = MathF.Abs(Camera.Depth + 1.75f - i * ShelfHeight + ShelfHeight / 2) < k_seen / Math.Min(1, World.Screen.Aspect / 1.78f);
            if (m_shelves[i].IsSwitchedOn != isSeen) m_shelves[i].SetActive(isSeen);
        }
    }

    private void Furnish()
    {
        var sets = Game.SetLibrary.Sets;
        for (int i = 0; i < sets.Count; i++)
        {
            var shelf = VehicleModel.AddPart(Owner, "Shelf", "shelf", new Vector3(0, -i * ShelfHeight, 0), 1);
            var view = shelf.Require<ModelView>();
            view.NameColor("Wall", "house3");
            view.SetColor("Wall", Color.Blend(Color.Blend(sets[i].Data.Colour, sets[i].Data.HighlightColour, 0.5f), s_calm, 0.3f));
            view.CastsShadow = false;       // its lamps hang below the board above
            m_shelves.Add(shelf);
            if (World.Quality > 0)
                foreach (float x in (ReadOnlySpan<float>)[-8.55f, -2.85f, 2.85f, 8.55f]) PrizeStage.AddGlow(shelf, new(x, 3.4f, 3), 5.5f).IsAdded = true;
            AddToys(shelf, sets[i]);
        }
        VehicleModel.AddPart(Owner, "Top", "shelftop", new Vector3(0, ShelfHeight - 0.7f, 0), 1).Require<ModelView>().CastsShadow = false;
        // The cabinet has the same wood below the last shelf as above the first.
        VehicleModel.AddPart(Owner, "Foot", "shelftop", new Vector3(0, -(sets.Count - 1) * ShelfHeight - 9.7f, 0), 1);
    }

    // If a world has few vehicles, toys fill the rest of its shelf. They stand behind the vehicles, smaller and in the shade.
    private void AddToys(SceneObject shelf, SetLibrary.Set set)
    {
        const float First = 1.9f, Apart = 3.8f, Behind = 1.3f, Size = 0.7f;
        var toys = MapLandData.Of(World, set.Data).Toys;
        for (int i = 0; i < toys.Length; i++)
        {
            float place = set.Trucks.Count * k_pitch / 2 + First + i / 2 * Apart;
            var toy = VehicleModel.AddPart(shelf, "Toy", toys[i].Model, new Vector3(i % 2 == 0 ? place : -place, 0, Behind), Size * toys[i].Scale, isInside: true);
            toy.LocalRotation = Pose.Turn(0, toys[i].Turn);
            toy.Require<ModelView>().Tint = s_shade;
            m_toys.Add(toy);
        }
    }
}
