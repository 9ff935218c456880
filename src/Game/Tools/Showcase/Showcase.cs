// A still picture of each world, with a vehicle on its way to an obstacle. It has everything that a picture of a race needs, and serves for
// looking at it and for measuring how fast it is drawn.
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// AddTo registers the scenes, and opening one creates a Showcase that builds the picture once.
/// Ground, vehicles, camera and pickups take their heights from the same m_line, so they fit
/// together if the hills change. The parts of the exhibit bring their own places and don't follow
/// the line. The x axis runs along the track, y upwards and z across the lanes.
/// </summary>
internal sealed class Showcase
{
    private const float k_wheelbase = 1.32f, k_tile = 16;

    private readonly World m_world;
    private readonly string m_environment;
    private readonly ShowcaseData m_exhibit;
    private readonly GroundData m_ground;
    private readonly ShowcaseLine m_line;

    private Showcase(World world, string environment, EnvironmentData data)
    {
        m_world = world;
        m_environment = environment;
        m_ground = data.Ground;
        m_exhibit = data.Showcase!;
        m_line = new ShowcaseLine(m_exhibit.HasRavine);
    }

    /// <summary>Adds a scene for each world that has such a picture: "ShowcaseForest".</summary>
    public static void AddTo(World world)
    {
        // Each environment gets a scene name, but its data is looked up only when the scene opens.
        // Without showcase data the scene stays empty.
        foreach (string name in EnvironmentData.AllNames(world))
            world.Scenes.Add($"Showcase{name}", _ =>
            {
                if (EnvironmentData.Find(world, name) is { Showcase: not null } data) new Showcase(world, name, data).Build();
            });
    }

    private void Build()
    {
        AddCamera();
        m_world.Create("Scenery").Add<Scenery>().Lay(m_environment, m_line);
        AddGround();
        AddVehicle(0, -Course.k_lane, Color.White);
        AddVehicle(5.2f, Course.k_lane, GhostLook.Color);
        foreach (var part in m_exhibit.Parts) AddPart(part);
        AddPickups();
    }

    private void AddCamera()
    {
        float ground = m_line.HeightAt(0);
        // Stands 18.5 to the side of the player's lane and looks across it, so the ghost drives
        // behind the player.
        m_world.Create("Camera", camera => camera.Add<Camera>()).Pose =
            Pose.Looking(new Vector3(5.6f, ground + 4.3f, -Course.k_lane - 18.5f), new Vector3(5, ground + 2.6f, -Course.k_lane));
    }

    private void AddGround()
    {
        string model = $"models/{m_exhibit.Ground}{(m_world.Quality == 0 ? "_low" : "")}";
        var tiles = GroundMesh.FindTiles(m_world, model);
        // Lays tiles from -37 in steps of 16: -37, -21, -5, 11, 27, 43, 59.
        for (float start = -37; start < 60; start += k_tile)
        {
            // Leaves the ravine from 11 to 23 open, and the tiles go on at 23, 39 and 55. The
            // comparison is exact because all starts are small whole numbers. Both numbers must
            // match the ravine in ShowcaseLine, and the first start and tile length must still
            // lead to 11.
            if (m_line.Ravines.Count > 0 && start == 11) start = 23;
            var view = m_world.Create("Ground").Add<ModelView>();
            view.Mesh = GroundMesh.Lay(tiles, start, k_tile, m_line.HeightAt);
            view.Look = Look.Terrain with { Grain = m_ground.Grain };
            view.CastsShadow = false;
        }
        var points = new Vector2[60];
        // One point per unit, from x = -40 to 19.
        for (int i = 0; i < points.Length; i++) points[i] = new Vector2(i - 40, m_line.HeightAt(i - 40));
        m_world.Create("Ground line").Add<EdgeCollider>().SetPoints(points);
    }

    private void AddVehicle(float x, float z, Color tint)
    {
        bool isGhost = tint.A < 1;
        float rear = m_line.HeightAt(x - k_wheelbase), front = m_line.HeightAt(x + k_wheelbase);
        // The slope between the axles, which are 2.64 apart. If the front is 0.1 higher, that is
        // about 2.2 degrees. The player's truck gets 3 more, so its nose is lifted.
        float tilt = float.RadiansToDegrees(MathF.Atan2(front - rear, 2 * k_wheelbase)) + (isGhost ? 0 : 3);
        var body = m_world.Create("Vehicle");
        // The mean ground height plus the wheel radius puts the body's origin at the height of the
        // axles, which is why the wheels are added at height 0.
        body.Pose = Pose.At(new Vector3(x, (rear + front) / 2 + m_exhibit.WheelRadius, z), tilt);
        body.Add<SoftShadow>().Strength = isGhost ? 0.2f : 0.5f;
        Add(m_exhibit.Body, Pose.At(0, 0.04f), body, tint);
        // The difference of the coordinates gives each wheel another angle, about ±30 and ±121
        // degrees, so the four don't look like copies.
        foreach (float wheelX in (float[])[-k_wheelbase, k_wheelbase])
            foreach (float wheelZ in (float[])[-0.8f, 0.8f])
                Add(m_exhibit.Wheel, Pose.At(wheelX, 0, wheelZ, float.RadiansToDegrees(wheelX - wheelZ)), body, tint);
        AddMascot(body, tint, bend: isGhost ? 7 : 10);
        if (!isGhost) AddDust(body);
    }

    private void AddMascot(SceneObject body, Color tint, float bend)
    {
        var top = body;
        var foot = Pose.At(m_exhibit.Antenna.X, m_exhibit.Antenna.Y, -0.45f);
        // Each pole is a child of the one before, so the bends add up: 4, 9 and 14 degrees lean
        // the tip by 27 when bend is 10. The first foot stands on the body, the later ones 0.42 up
        // the previous pole. After the loop, foot is the tip of the last pole, where the mascot
        // goes.
        for (int i = 0; i < 3; i++, foot = Pose.At(0, 0.42f))
            top = Add("pole", foot with { Rotation = Pose.Turn(bend * (0.4f + i * 0.5f)) }, top, tint);
        // Tilts back by one bend, so the mascot leans less than the pole under it, and then turns
        // about the upright axis.
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.72f) * Pose.Turn(-bend);
        Add("mascot", new Pose(foot.Position, turn, new Vector3(1.05f)), top, tint);
    }

    private void AddDust(SceneObject body)
    {
        var wheel = m_world.Create("Dust", body);
        // Behind the rear axle, with the z axis turned backwards and about 11 degrees up.
        wheel.LocalPose = new Pose(new Vector3(-k_wheelbase - 0.5f, -0.4f, 0), Quaternion.CreateFromYawPitchRoll(-MathF.PI / 2, -0.2f, 0), Vector3.One);
        var dust = wheel.Add<ParticleSystem>();
        dust.StartSpeed = 4.5f;
        dust.StartSize = 1;
        dust.Rate = 22;
        dust.Lifetime = 0.85f;
        dust.Spread = 12;
        dust.Width = 0.5f;
        dust.Drag = 0.6f;
        dust.Growth = Curve.Straight((0, 0.8f), (1, 2.4f));
        dust.StartColor = m_ground.Dust with { A = 0.85f };
        dust.EndColor = m_ground.Dust with { A = 0 };
        // Ground without clods raises only dust. The clods are a child of the dust and share its
        // place and direction.
        if (m_ground.Clod == null) return;
        var clods = m_world.Create("Clods", wheel).Add<ParticleSystem>();
        clods.Model = $"models/{m_ground.Clod}";
        clods.StartSpeed = 5;
        clods.StartSize = 0.13f;
        clods.Rate = 12;
        clods.Lifetime = 0.75f;
        clods.Spread = 25;
        clods.Width = 0.5f;
        clods.Weight = 0.9f;
        clods.Spin = 400;
        clods.StartColor = clods.EndColor = m_ground.ClodColour;
    }

    private void AddPart(PartData part) =>
        Add(part.Model, Pose.At(part.Place, part.Turn) with { Scale = new Vector3(part.IsMirrored ? -1 : 1, 1, 1) });

    private void AddPickups()
    {
        for (int i = 0; i < 5; i++)
        {
            // An arc of five coins: 1.1, 2.3, 2.8, 2.3 and 1.1 above the ground, from x = 4.2 to
            // 9.
            float x = 4.2f + i * 1.2f, height = m_line.HeightAt(x) + 1.1f + 1.7f * MathF.Sin(i / 4f * MathF.PI);
            AddPickup("coin", new Vector3(x, height, -Course.k_lane), 0.75f - i * 0.22f, 1.25f);
        }
        AddPickup("fuel", new Vector3(10.2f, m_line.HeightAt(10.2f) + 1.15f, -Course.k_lane), 0.35f, 1.35f);
    }

    private void AddPickup(string model, Vector3 place, float turn, float size) =>
        Add(model, new Pose(place, Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn), new Vector3(size))).Require<ModelView>().Look = Look.Bright;

    private SceneObject Add(string model, Pose pose, SceneObject? parent = null, Color? tint = null) => m_world.Create(model, part =>
    {
        var view = part.Add<ModelView>();
        view.Model = $"models/{model}";
        view.Tint = tint ?? Color.White;
        // Only parts with a solid tint, those of the player's truck, keep their detail. Parts and
        // pickups pass no tint and the ghost's is see-through.
        view.KeepsDetail = tint is { A: 1 };
    }, parent, pose);
}
