using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// All vehicles of the game on shelves. Small worlds share one, so that none is half empty. The cabinet stands high above the track, and has its own camera and light.
/// </summary>
public sealed class Cabinet : Component
{
    public const float ShelfHeight = 5.95f;

    private const float k_pitch = 5.7f, k_size = 1.12f, k_further = 1.27f, k_larger = 1.1f, k_turn = 28, k_inside = 2.4f, k_boxed = 0.9f;

    private const int k_shared = 3;         // vehicles of several worlds on one shelf, at most

    // So far back, no clouds throw shadows on it.
    private static readonly Vector3 s_place = new(0, 1500, 200);

    private static readonly Color s_shape = new(0.05f, 0.07f, 0.16f), s_calm = Color.Rgb(0x9c94a0);

    // So low that shadows end on the wall behind each toy, and none falls on the shelf below.
    private static readonly Air s_room = new()
    {
        ToSun = new(-0.25f, 0.24f, -0.9f), Sun = Color.Rgb(0xffe8c0), SunPower = 1.05f, Sky = Color.Rgb(0xf0dcea), SkyPower = 1.3f,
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
        light.Air = s_room;
        light.Shadows = new ShadowArea { Size = 15, Distance = 50, Texels = 2048 };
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
        float fromMiddle = m_rows[shelf].IndexOf(truck) - (m_rows[shelf].Count - 1) / 2f, pitch = m_rows[shelf].Count > k_shared ? k_pitch : k_pitch * k_further;
        return Owner.Position + new Vector3(fromMiddle * pitch, -shelf * ShelfHeight, -2.7f);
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
        var shelf = m_shelves[ShelfOf(truck)];
        float size = m_rows[ShelfOf(truck)].Count > k_shared ? k_size : k_size * k_larger;
        var pose = new Pose(PlaceOf(truck) - shelf.Position + new Vector3(0, 0, k_inside), Pose.Turn(0, k_turn), new Vector3(size));
        var vehicle = World.Create(truck.Name, owner => DisplayVehicle.AddTo(owner, truck.Data, isDriven), shelf, pose).Require<DisplayVehicle>();
        vehicle.Honours = truck.Honours;
        // The wall has the colour of the shelf's first world; behind the others it takes on theirs.
        if (World.Quality > 0 && Game.SetLibrary.GetSetForTruck(truck) is { } set && !set.Trucks.Contains(m_rows[ShelfOf(truck)][0]))
            PrizeStage.AddGlow(shelf, pose.Position with { Y = 2.6f, Z = 3 }, 11).Color = set.Data.Colour with { A = 0.75f };
        m_vehicles.Add(vehicle);
        if (isKnown && !truck.IsUnlocked)
        {
            vehicle.Owner.LocalScale = new Vector3(k_boxed);
            VehicleModel.AddPart(shelf, "Carton", "carton", pose.Position, 1).Require<ModelView>().CastsShadow = false;
        }
        foreach (var part in vehicle.Owner.FindAllBelow<ModelView>())
        {
            part.KeepsDetail = false;
            if (!isKnown) part.Tint = s_shape;
        }
    }

    /// <summary>Makes all vehicles hop, one shelf after the other.</summary>
    public void Greet() => m_vehicles.ForEach(vehicle => vehicle.Drop(0.15f + 0.12f * m_shelves.IndexOf(vehicle.Owner.Parent!)));

    /// <summary>Makes this vehicle hop.</summary>
    public void Greet(Truck truck) => m_vehicles.Find(vehicle => vehicle.Owner.Name == truck.Name)?.Kick(2.6f);

    private void Furnish()
    {
        foreach (var set in Game.SetLibrary.Sets)
        {
            if (m_rows.Count > 0 && m_rows[^1].Count + set.Trucks.Count <= k_shared)
            {
                m_rows[^1].AddRange(set.Trucks);
                continue;
            }
            m_rows.Add([.. set.Trucks]);
            var shelf = VehicleModel.AddPart(Owner, "Shelf", "shelf", new Vector3(0, -m_shelves.Count * ShelfHeight, 0), 1);
            var view = shelf.Require<ModelView>();
            view.NameColor("Wall", "house3");
            view.SetColor("Wall", Color.Blend(Color.Blend(set.Data.Colour, set.Data.HighlightColour, 0.5f), s_calm, 0.3f));
            view.CastsShadow = false;       // its lamps hang below the board above
            m_shelves.Add(shelf);
            if (World.Quality > 0)
                foreach (float x in (ReadOnlySpan<float>)[-8.55f, -2.85f, 2.85f, 8.55f]) PrizeStage.AddGlow(shelf, new(x, 3.4f, 3), 5.5f).IsAdded = true;
        }
        VehicleModel.AddPart(Owner, "Top", "shelftop", new Vector3(0, ShelfHeight - 0.7f, 0), 1).Require<ModelView>().CastsShadow = false;
        // The cabinet has the same wood below the last shelf as above the first.
        VehicleModel.AddPart(Owner, "Foot", "shelftop", new Vector3(0, -(m_shelves.Count - 1) * ShelfHeight - 9.7f, 0), 1);
    }
}
