/*
 * Builds one world of the map in AddTo, as children of the land. Build adds the meshes of land,
 * river and road, the gate, the sights, the plants, the lamps and the skyline. MapGround tells
 * where the ground, road and rivers lie, and a random source with fixed seeds puts plants and
 * skyline in the same places each time. Sights and lawns are given in the world's own measure, so
 * MapRoad.WorldWidth times the world's number is added or taken away to compare them with the
 * whole map.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>One world on the map: its land with everything on it, the river behind it, and its part of the road.</summary>
internal sealed class MapWorld : Component
{
    private const float k_beforeRoad = 6, k_fromRiver = 6.5f, k_woodsPerUnit = 0.07f, k_root = 0.12f, k_gateRoom = 6, k_gateSize = 1.35f, k_beside = 2.6f;

    private static readonly Look s_growth = Look.Terrain with { Grain = 0.5f };

    private readonly SeededRandom m_random = new();
    private MapGround m_ground = null!;
    private MapLandData m_data = null!;
    private int m_number;

    public MapDashes Dashes { get; private set; } = null!;

    public static MapWorld AddTo(SceneObject land, MapGround ground, MapLandData data, int number, int worlds) =>
        land.World.Create($"World {number + 1}", owner =>
    {
        var world = owner.Add<MapWorld>();
        world.m_ground = ground;
        world.m_data = data;
        world.m_number = number;
        world.Build(worlds);
    }, land).Require<MapWorld>();

    private void Build(int worlds)
    {
        var palette = Palette.Of(World);
        var meshes = new MapMeshes(m_ground, palette, worlds);
        AddMesh("Land", meshes.MakeLand(m_number, m_data), Look.Terrain);
        // River and gate lie between this world and the next, so the last world has neither.
        if (m_number < worlds - 1)
        {
            AddMesh("River", meshes.MakeRiver(m_number), Look.Water);
            AddGate();
        }
        AddMesh("Edge", meshes.MakeRoad(m_number, m_data.Edge), Look.Toy);      // the edges shine at night
        AddMesh("Road", meshes.MakeRoad(m_number, edge: null), Look.Terrain);
        if (m_data.Lawns.Length > 0) AddMesh("Lawns", meshes.MakeLawns(m_data.Lawns, m_number), Look.Terrain);
        Dashes = World.Create("Dashes", Owner).Add<MapDashes>();
        int first = m_number * MapRoad.MarksPerWorld;
        // In the first world the dashes begin at -3, as the road comes in from the left. With
        // three worlds, the spans are -3 to 17, 17 to 34 and 34 to 46.
        Dashes.Lay(meshes, palette, m_number == 0 ? -3 : first, first + (m_number == worlds - 1 ? 12 : MapRoad.MarksPerWorld), worlds);
        foreach (var sight in m_data.Sights) AddSight(sight);
        for (int i = 0; i < m_data.Growing.Length; i++) Grow(m_data.Growing[i], i);
        if (m_data.Lamps is { } lamps) LineRoad(lamps, worlds);
        if (m_data.Horizon is { } skyline) RaiseSkyline(skyline);
    }

    private void AddGate()
    {
        int first = m_number * MapRoad.MarksPerWorld;
        // A count of m_number + 2 makes MapRoad treat this world as one before the last; otherwise
        // the marks from the gate on could lead over the ridge. In world 0, the gate is at (4.9,
        // 38.5).
        var gate = MapRoad.At(first + MapRoad.Gate, m_number + 2);
        var bridge = MapRoad.At(first + MapRoad.Bridge, m_number + 2);
        var part = Add("worldgate", m_ground.At(gate), k_gateSize, turn: 24);
        Add("worldbridge", m_ground.At(bridge) with { Y = MapGround.PlainAt(bridge.Y) }, 1, turn: -8);
        VehicleModel.AddPart(part, UIMapSetUnlockItem.Barrier, "worldbarrier", new(-2.2f, 1.4f, -0.2f), 1);
        part.Add<Animator>().Controller = UIMapSetUnlockItem.Motion;
        part.Add<UIMapSetUnlockItem>().Index = m_number + 1;
    }

    private SceneObject Add(string model, Vector3 place, float scale, float turn)
    {
        var part = VehicleModel.AddPart(Owner, model, model, place, scale);
        part.LocalRotation = Pose.Turn(0, turn);
        part.Require<ModelView>().KeepsDetail = false;
        return part;
    }

    private void AddMesh(string name, Mesh mesh, Look look)
    {
        var view = World.Create(name, Owner).Add<ModelView>();
        view.Mesh = mesh;
        view.Look = look;
        view.CastsShadow = false;
    }

    private void AddSight(MapLandData.Sight sight)
    {
        var place = m_ground.At(sight.Place + new Vector2(m_number * MapRoad.WorldWidth, 0)) + new Vector3(0, sight.Height, 0);
        var part = Add(sight.Model, place, sight.Scale, sight.Turn);
        if (sight.Sails != null) VehicleModel.AddPart(part, "Sails", sight.Sails, sight.Hub, 1).Add<Turning>();
        if (sight.Height > 0) part.Add<Floating>();
        if (sight.Shine is { } shine) MapGlow.AddTo(part, shine, Pose.Identity);
    }

    private void Grow(MapLandData.Growth growth, int kind)
    {
        // Each kind has its own seed, such as 203 for kind 3 in world 2, so changing one kind
        // leaves the others where they are. Seeds stay distinct up to 100 kinds in a world.
        m_random.Begin((ulong)(m_number * 100 + kind));
        var poses = new List<Pose>();
        float middle = m_number * MapRoad.WorldWidth;
        for (int i = 0; i < growth.Count; i++)
        {
            var place = new Vector2(middle + m_random.Between(-96f, 66f), m_random.Between(growth.Front, MapGround.Ridge + 4));
            // Size and turn are drawn even if the place is then refused, so that later places
            // don't depend on HasRoom. Count is thus the number of tries, not of plants.
            float size = m_random.Between(growth.Smallest, growth.Largest), turn = m_random.Between(-growth.Turn, growth.Turn);
            if (HasRoom(place, growth)) poses.Add(new Pose(m_ground.At(place) - new Vector3(0, k_root * size, 0), Pose.Turn(0, turn), new Vector3(size)));
        }
        // The glows take poses relative to this world, so this comes before Place, which rewrites
        // the same list in world space.
        AddShine(growth.Shine, poses);
        Place(growth.Model, poses, s_growth, shade: growth.IsHigh ? 1.3f : 0);
    }

    private bool HasRoom(Vector2 place, MapLandData.Growth growth)
    {
        // The first world may have plants up to 60 left of the line that RiverAt gives for index
        // -1. The others keep 6.5 away from the river on their left.
        if (place.X < MapGround.RiverAt(m_number - 1, place.Y) + (m_number == 0 ? -60 : k_fromRiver) || place.X > MapGround.RiverAt(m_number, place.Y) + 60)
            return false;
        if (m_ground.DistanceToRiver(place) < k_fromRiver || m_ground.WorldAt(place) != m_number) return false;
        // The noise changes slowly over the land, so plants stand in groups. A higher Clumping
        // refuses more places, and 0 skips the test.
        if (growth.Clumping > 0 && Noise.Layered(place.X * k_woodsPerUnit, place.Y * k_woodsPerUnit + 40, 2) < growth.Clumping) return false;
        if (m_ground.DistanceToRoad(place) < growth.Room || growth.IsHigh && HidesRoad(place, growth.Room)) return false;
        if (growth.IsOnLawn && !Array.Exists(m_data.Lawns, lawn => lawn.Contains(place - new Vector2(m_number * MapRoad.WorldWidth, 0)))) return false;
        // Only a sight on the ground keeps its room free; plants may stand below one with a
        // Height.
        return !Array.Exists(m_data.Sights, sight =>
            sight.Height == 0 && Vector2.Distance(place, sight.Place + new Vector2(m_number * MapRoad.WorldWidth, 0)) < sight.Room);
    }

    private bool HidesRoad(Vector2 place, float room)
    {
        // The way from the plant to the gate. Tall plants are refused from 12 in front of it to 2
        // behind: in world 0, a plant at (2, 30) gives (2.9, 8.5) and is refused.
        var gate = MapRoad.At(m_number * MapRoad.MarksPerWorld + MapRoad.Gate, m_number + 2) - place;
        return m_ground.DistanceToRoad(place + new Vector2(0, k_beforeRoad / 2)) < room
            || MathF.Abs(gate.X) < k_gateRoom && gate.Y is > -2 and < 2 * k_gateRoom;
    }

    private void LineRoad(MapLandData.Roadside lamps, int worlds)
    {
        var poses = new List<Pose>();
        for (int i = 0; i < MapRoad.MarksPerWorld; i++)
        {
            float mark = m_number * MapRoad.MarksPerWorld + i + 0.5f;
            // The gate and the bridge stay free, which leaves 15 lamps in a world. The last world
            // has only the 10 before the gate.
            if (i is MapRoad.Gate or MapRoad.Bridge || m_ground.IsLast(m_number) && i > MapRoad.Gate) continue;
            var place = MapRoad.Behind(mark, k_beside, worlds);
            poses.Add(new Pose(m_ground.At(place), Pose.Turn(0, lamps.Turn), new Vector3(lamps.Scale)));
        }
        AddShine(lamps.Shine, poses);
        Place(lamps.Model, poses, Look.Toy, shade: 0);
    }

    private void AddShine(MapLandData.Shine? shine, List<Pose> poses)
    {
        if (shine == null) return;
        foreach (var pose in poses) MapGlow.AddTo(Owner, shine, pose);
    }

    private void RaiseSkyline(MapLandData.Skyline skyline)
    {
        m_random.Begin((ulong)m_number + 7000);
        float left = m_number == 0 ? -150 : MapGround.RiverAt(m_number - 1, MapGround.Ridge);
        float right = MapGround.RiverAt(m_number, MapGround.Ridge) + (m_ground.IsLast(m_number) ? 80 : 0);
        foreach (string model in skyline.Models)
        {
            var poses = new List<Pose>();
            // Spacing must be above zero, or x never gets to the right end. With a Spacing of 10,
            // the steps are 7 to 13.
            for (float x = left + m_random.Share() * skyline.Spacing; x < right; x += skyline.Spacing * m_random.Between(0.7f, 1.3f))
            {
                float size = m_random.Between(skyline.Lowest, skyline.Highest);
                var foot = new Vector3(x, MapGround.PlainAt(MapGround.Ridge) - skyline.Sunk, m_random.Between(MapGround.Ridge + 22, MapGround.Ridge + 60));
                poses.Add(new Pose(foot, Pose.Turn(0, m_random.Between(-skyline.Turn, skyline.Turn)), new Vector3(size)));
            }
            Place(model, poses, Look.Toy, shade: 0);
        }
    }

    // Fields of copies need their poses in world space.
    private void Place(string model, List<Pose> poses, Look look, float shade)
    {
        var land = Owner.Pose;
        for (int i = 0; i < poses.Count; i++) poses[i] = poses[i].From(land);
        var field = World.Create(model, Owner).Add<PropField>();
        field.Model = $"models/{model}";
        field.Look = look;
        field.Shade = shade * land.Scale.X;
        field.Place(poses);
    }

    private sealed class Turning : Component
    {
        private const float k_speed = 24;       // degrees per second

        /// <summary>
        /// The remainder is taken before the cast to float, so that a long running time doesn't
        /// make the angle coarse. One turn takes 15 seconds.
        /// </summary>
        protected override void OnFrame() => Owner.LocalRotation = Pose.Turn((float)(Time.RealNow * k_speed % 360));
    }

    private sealed class Floating : Component
    {
        private const float k_height = 0.7f, k_pace = 0.6f;

        private Vector3 m_place;

        protected override void OnStarted() => m_place = Owner.LocalPosition;

        /// <summary>
        /// The height is set from the starting place, not from the last frame, so the part doesn't
        /// drift. It goes 0.7 up and down, once in about 10.5 seconds.
        /// </summary>
        protected override void OnFrame() =>
            Owner.LocalPosition = m_place + new Vector3(0, k_height * MathF.Sin((float)(Time.RealNow * k_pace % MathF.Tau)), 0);
    }
}
