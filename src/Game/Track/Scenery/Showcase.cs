// A piece of forest with a pickup on its way to a bridge: everything that a race picture needs, standing still.
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Build places everything once. Ground, collider, trucks, coins and camera all take their heights
/// from s_line, so a change to that line moves them together, but the bridge stands at a fixed
/// height of 0.6.
/// </summary>
public static class Showcase
{
    private const float k_lane = 3.9f, k_wheelbase = 1.32f, k_wheelRadius = 0.62f;

    private static readonly ShowcaseLine s_line = new();
    private static readonly Color s_earth = Color.Rgb(0xbe8c64);

    public static void Build(World world)
    {
        AddCamera(world);
        world.Create("Scenery").Add<Scenery>().Lay("Forest", s_line);
        // The starts are 16 apart except between -5 and 23. That leaves a gap from 11 to 23, where
        // AddBridge puts the two bridge ends.
        foreach (float start in (float[])[-37, -21, -5, 23, 39]) AddGround(world, start);
        AddCollider(world);
        AddTruck(world, 0, -k_lane, Color.White);
        AddTruck(world, 5.2f, k_lane, Color.Rgb(0x78c4ff, 0.65f));
        AddBridge(world);
        AddCoins(world);
    }

    private static void AddCamera(World world)
    {
        var eye = new Vector3(5.6f, s_line.HeightAt(0) + 4.3f, -k_lane - 18.5f);
        var target = new Vector3(5, s_line.HeightAt(0) + 2.6f, -k_lane);
        var camera = world.Create("Camera", camera => camera.Add<Camera>());
        camera.Pose = Pose.Looking(eye, target);
    }

    private static void AddGround(World world, float start)
    {
        // Lay bends a copy, so the one tile from the resources can serve for each stretch of
        // ground.
        var tile = world.Resources.Find<Mesh>(world.Quality == 0 ? "models/ground_forest_low" : "models/ground_forest")!;
        var view = world.Create("Ground").Add<ModelView>();
        (view.Mesh, view.Look, view.CastsShadow) = (GroundBend.Lay(tile, start, s_line.HeightAt), Look.Terrain, false);
    }

    private static void AddCollider(World world)
    {
        var points = new Vector2[60];
        // One point per unit, from x = -40 to 19.
        for (int i = 0; i < points.Length; i++) points[i] = new Vector2(i - 40, s_line.HeightAt(i - 40));
        world.Create("Ground line").Add<EdgeCollider>().SetPoints(points);
    }

    private static void AddTruck(World world, float x, float z, Color tint)
    {
        // The tint's alpha tells the two trucks apart: only the opaque one gets dust, 3 degrees of
        // extra tilt, a stronger shadow and a pole that bends more. If the front ground is 0.2
        // higher than the rear, the slope is 4.3 degrees, and the opaque truck tilts by 7.3.
        float rear = s_line.HeightAt(x - k_wheelbase), front = s_line.HeightAt(x + k_wheelbase), bend = tint.A < 1 ? 0.25f : 0.34f;
        float tilt = float.RadiansToDegrees(MathF.Atan2(front - rear, 2 * k_wheelbase)) + (tint.A < 1 ? 0 : 3);
        var truck = world.Create("Truck");
        truck.Pose = Pose.At(new Vector3(x, (rear + front) / 2 + k_wheelRadius, z), tilt);
        Add(truck, "truck", Pose.At(0, 0.04f), tint);
        if (tint.A == 1) AddDust(truck);
        truck.Add<SoftShadow>().Strength = tint.A == 1 ? 0.5f : 0.2f;
        // The wheels' centres are at the truck's origin height, which is one wheel radius above
        // the mean ground. The difference wheelX - wheelZ gives each wheel another angle, such as
        // -30 and -121 degrees at the rear, so their treads don't match.
        foreach (float wheelX in (float[])[-k_wheelbase, k_wheelbase])
            foreach (float wheelZ in (float[])[-0.8f, 0.8f])
                Add(truck, "wheel_offroad", Pose.At(wheelX, 0, wheelZ, float.RadiansToDegrees(wheelX - wheelZ)), tint);
        var top = truck;
        var place = Pose.At(-1.95f, 0.95f, -0.45f);
        // Each pole is a child of the one before, so the turns add up to a curve. A bend of 0.34
        // gives about 3.9, 8.8 and 13.6 degrees, 26 in all. After the first, each sits 0.42 up its
        // parent, and the last place is left over for the mascot.
        for (int i = 0; i < 3; i++)
        {
            top = Add(top, "pole", place with { Rotation = Pose.Turn(float.RadiansToDegrees(bend * (0.4f + i * 0.5f) * 0.5f)) }, tint);
            place = Pose.At(0, 0.42f);
        }
        // The right-hand turn applies first: it takes back part of the pole's lean, about 10
        // degrees for a bend of 0.34, and then the mascot is turned about its upright axis.
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.72f) * Pose.Turn(float.RadiansToDegrees(-bend * 0.5f));
        Add(top, "mascot", new Pose(place.Position, turn, new Vector3(1.05f)), tint);
    }

    private static void AddDust(SceneObject truck)
    {
        var wheel = truck.World.Create("Dust", truck);
        // A yaw of -90 degrees turns +Z to -X, towards the truck's rear, and the pitch raises it
        // by about 11 degrees.
        wheel.LocalPose = new Pose(new Vector3(-k_wheelbase - 0.5f, -0.4f, 0), Quaternion.CreateFromYawPitchRoll(-MathF.PI / 2, -0.2f, 0), Vector3.One);
        var dust = wheel.Add<ParticleSystem>();
        (dust.StartSpeed, dust.StartSize, dust.Rate, dust.Lifetime) = (4.5f, 1, 22, 0.85f);
        (dust.Spread, dust.Width, dust.Drag, dust.Growth) = (12, 0.5f, 0.6f, Curve.Straight((0, 0.8f), (1, 2.4f)));
        (dust.StartColor, dust.EndColor) = (Color.Rgb(0xfaecd4, 0.85f), Color.Rgb(0xfaecd4, 0));
        // As a child of the dust, the clods share its place and direction.
        var clods = truck.World.Create("Clods", wheel).Add<ParticleSystem>();
        (clods.Model, clods.StartSpeed, clods.StartSize, clods.Rate, clods.Lifetime) = ("models/stone", 5, 0.13f, 12, 0.75f);
        (clods.Spread, clods.Width, clods.Weight, clods.Spin, clods.StartColor, clods.EndColor) = (25, 0.5f, 0.9f, 400, s_earth, s_earth);
    }

    private static void AddBridge(World world)
    {
        var end = Pose.At(11, 0.6f);
        Add(world, "end_forest", end);
        Add(world, "end_forest", Pose.At(23, 0.6f) with { Scale = new Vector3(-1, 1, 1) });
        Add(world, "bridge", end);
        // Twice k_lane is the distance between the lanes, so this is the same bridge for the other
        // lane.
        Add(world, "bridge", Pose.At(11, 0.6f, 2 * k_lane));
    }

    private static void AddCoins(World world)
    {
        for (int i = 0; i < 5; i++)
        {
            // An arc over the ground: the five coins hang 1.1, 2.3, 2.8, 2.3 and 1.1 above the
            // line. The divisor must stay a float, or integer division would flatten the arc.
            float x = 4.2f + i * 1.2f, height = s_line.HeightAt(x) + 1.1f + 1.7f * MathF.Sin(i / 4f * MathF.PI);
            var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.75f - i * 0.22f);
            Add(world, "coin", new Pose(new Vector3(x, height, -k_lane), turn, new Vector3(1.25f)), Look.Bright);
        }
        var fuel = new Pose(new Vector3(10.2f, s_line.HeightAt(10.2f) + 1.15f, -k_lane), Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.35f), new Vector3(1.35f));
        Add(world, "fuel", fuel, Look.Bright);
    }

    private static void Add(World world, string model, Pose pose, Look? look = null)
    {
        var view = world.Create(model).Add<ModelView>();
        (view.Model, view.Look, view.Owner.Pose) = ($"models/{model}", look ?? Look.Toy, pose);
    }

    /// <summary>
    /// Unlike the overload above, this takes a pose relative to the parent and returns the part, so
    /// that others can be attached to it.
    /// </summary>
    private static SceneObject Add(SceneObject parent, string model, Pose pose, Color tint)
    {
        var part = parent.World.Create(model, parent);
        var view = part.Add<ModelView>();
        (view.Model, view.Tint, part.LocalPose) = ($"models/{model}", tint, pose);
        return part;
    }
}
