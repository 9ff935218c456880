using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Builds a vehicle from its data: two shells with their wheels and the antenna; what is seen of them is in VehicleTemplate.Art. It
/// belongs to the player's side until its controller is told otherwise.
/// </summary>
public sealed partial class VehicleTemplate
{
    // From the middle of the lane to a shell and its wheels. The near ones stand towards the camera.
    private const float k_halfWidth = 0.65f;
    private const float k_mascotRadius = 0.42f;
    private const float k_ropeLength = 3;

    private readonly SceneObject m_root;
    private readonly VehicleData m_data;
    private readonly TruckController m_controller;

    private VehicleTemplate(SceneObject root, VehicleData data)
    {
        m_root = root;
        m_data = data;
        m_controller = root.Add<TruckController>();
    }

    /// <summary>Makes the templates of all vehicles of the collection known: "VossikTruck" and so on.</summary>
    public static void AddTo(World world)
    {
        CollisionLayers.SetUp(world);
        VehicleEffects.AddTo(world);
        foreach (string name in VehicleData.AllNames(world)) world.Templates.Add($"{name}Truck", root => Build(root, name));
    }

    private static void Build(SceneObject root, string name)
    {
        var data = VehicleData.Find(root.World, name) ?? throw new InvalidOperationException($"There is no vehicle \"{name}\".");
        new VehicleTemplate(root, data).Build();
    }

    private void Build()
    {
        m_controller.m_nearPhysicsShell = AddShell("NearPhysicsShell", CollisionLayers.Near(CollisionLayers.k_player), -k_halfWidth);
        m_controller.m_farPhysicsShell = AddShell("FarPhysicsShell", CollisionLayers.Far(CollisionLayers.k_player), k_halfWidth);
        CoupleShells();
        AddArtShell();
        foreach (var axle in m_data.Axles) AddAxle(axle);
        m_model.AddChassis();
        m_controller.m_covered = m_model.Covered;
        m_model.SimplifyFarSide();
        foreach (var track in m_model.Tracks) track.m_wheelRigidbody = m_controller.m_axles[0].m_right.m_wheelCollider.Require<Body>();
        AddAntenna();
        AddDebris();
        Tune();
    }

    private SceneObject AddShell(string name, string layer, float depth) => m_root.World.Create(name, shell =>
    {
        shell.Layer = layer;
        var body = AddBody(shell, m_data.Shell.Mass);
        body.Damping = m_data.Shell.Damping;
        body.AngularDamping = m_data.Shell.AngularDamping;
        if (m_data.Shell is { GravityShare: not 1 } or { AwningShare: not 0 }) AddLift(shell);
        AddOutline(shell);
        if (m_data.Shell.WheelieBar is { } bar) AddWheelieBar(shell, bar);
    }, m_root, Pose.At(0, 0, depth));

    private void AddLift(SceneObject shell)
    {
        var lift = shell.Add<Lift>();
        lift.Share = 1 - m_data.Shell.GravityShare;
        lift.AwningShare = m_data.Shell.AwningShare;
        lift.Vehicle = m_controller;
    }

    private void AddOutline(SceneObject part)
    {
        var outline = part.Add<PolygonCollider>();
        outline.SetOutline(m_data.Shell.Outline);
        outline.Friction = m_data.Shell.Friction;
    }

    private static void AddWheelieBar(SceneObject shell, Vector2[] outline) => shell.World.Create("WheelieBar", bar =>
    {
        bar.Layer = shell.Layer;
        bar.Tag = Tags.k_wheelieBar;
        var wheels = bar.Add<PolygonCollider>();
        wheels.SetOutline(outline);
        wheels.Friction = 0;
    }, shell);

    // Free of each other, the two would drift apart. Like this they share x and rotation, and their heights may differ.
    private void CoupleShells()
    {
        var slider = m_controller.m_nearPhysicsShell!.Add<SliderJoint>();
        slider.Connected = m_controller.m_farPhysicsShell!.Require<Body>();
        slider.Angle = 90;
        slider.Limits = (-m_data.Shell.Lean, m_data.Shell.Lean);
        slider.Motor = new Motor(0, m_data.Shell.LeanFriction);
    }

    private void AddAxle(AxleData data)
    {
        string name = m_controller.m_axles.Count == 0 ? "Front" : "Rear";
        var axle = new TruckController.Axle();
        m_controller.m_axles.Add(axle);
        AddWheel(axle.m_right, $"{name}WheelRight", m_controller.m_nearPhysicsShell!, data);
        AddWheel(axle.m_left, $"{name}WheelLeft", m_controller.m_farPhysicsShell!, data);
        AddVisibleAxle(axle, data);
    }

    private void AddWheel(TruckController.AxleWheel side, string name, SceneObject shell, AxleData data)
    {
        side.m_wheelCollider = m_root.World.Create(name, wheel =>
        {
            wheel.Layer = shell.Layer;
            AddBody(wheel, m_data.Handling.WheelMass).AngularDamping = data.Drag;
            wheel.Add<CircleCollider>().Radius = data.WheelRadius;
        }, m_root, Pose.At(new Vector3(data.Mount, shell.LocalPosition.Z)));
        side.m_wheelParticleQuality = Math.Max(1, m_root.World.Quality);
        var joint = shell.Add<WheelJoint>();
        joint.Connected = side.m_wheelCollider.Require<Body>();
        joint.Anchor = data.Mount;
        side.m_stop = AddStop(shell, joint);
    }

    // A rope from far below: it is taut when the wheel has come up so far, and holds what no spring would.
    private RopeJoint AddStop(SceneObject shell, WheelJoint wheel)
    {
        var stop = shell.Add<RopeJoint>();
        stop.Connected = wheel.Connected;
        stop.Anchor = wheel.Anchor + new Vector2(0, m_data.SuspensionStop - k_ropeLength);
        stop.ConnectedAnchor = Vector2.Zero;
        stop.Length = k_ropeLength;
        return stop;
    }

    // One stiff rod on a spring: a chain of light sections under a heavy mascot folds at every bump. What is seen of it bends.
    private void AddAntenna()
    {
        var foot = Pose.At(new Vector3(m_data.Antenna.Foot, 0));
        var antenna = m_root.World.Create("Antenna", m_root);
        antenna.LocalPosition = new Vector3(0, 0, m_data.Art.AntennaDepth);
        var poles = m_model.AddPoles(antenna, foot);
        m_root.World.Create("Section", section =>
        {
            section.Layer = CollisionLayers.Antenna(CollisionLayers.k_player);
            HoldUpright(section);
            var part = section.Add<AntennaSection>();
            part.m_rootTransform = m_controller.m_nearPhysicsShell;
            part.m_breakForce = m_data.Antenna.BreakForce;
            MascotToy.AddTo(section, new Vector3(0, m_data.Antenna.Height, 0));
            section.Add<AntennaBend>().Poles = poles;
            section.Add<Clown>();
        }, antenna, foot);
    }

    private void HoldUpright(SceneObject section)
    {
        var data = m_data.Antenna;
        var shell = m_controller.m_nearPhysicsShell!.Require<Body>();
        var middleOfMascot = new Vector2(0, data.Height + k_mascotRadius);
        AddBody(section, data.Mass).CentreOfMass = middleOfMascot;
        var mascot = section.Add<CircleCollider>();
        mascot.Radius = k_mascotRadius;
        mascot.Offset = middleOfMascot;
        var hinge = section.Add<HingeJoint>();
        hinge.Connected = shell;
        hinge.Limits = (-data.MostLean, data.MostLeanAhead ?? data.MostLean);
        var spring = section.Add<SpringJoint>();
        spring.Connected = shell;
        spring.Anchor = middleOfMascot;
        spring.ConnectedAnchor = data.Foot + middleOfMascot;
        spring.Distance = 0;
        spring.Frequency = data.Frequency;
        spring.DampingRatio = data.Damping;
    }

    private static Body AddBody(SceneObject part, float mass)
    {
        var body = part.Add<Body>();
        body.Mass = mass;
        body.CanSleep = false;
        return body;
    }

    private void Tune()
    {
        m_controller.m_torqueCurve = m_data.TorqueCurve ?? m_controller.m_torqueCurve;
        m_controller.m_suspensionTravel = m_data.SuspensionTravel;
        m_controller.m_calm = m_data.Calm;
        m_controller.m_settling = m_data.Settling;
        m_controller.m_reverseSpeedScalar = m_data.ReverseSpeedScalar;
        m_controller.m_spawnHeight = m_data.SpawnHeight;
        m_controller.m_maxFuel = m_data.MaxFuel;
        m_controller.m_coinColliderRadius = m_data.CoinColliderRadius;
        m_controller.m_cityFrictionScale = m_data.CityFrictionScale;
        m_controller.m_canyonFrictionScale = m_data.CanyonFrictionScale;
        m_controller.m_forestFrictionScale = m_data.ForestFrictionScale;
    }
}
