/*
 * Builds a stage far above the origin for a truck whose race of the day has ended, and keeps the
 * toy on it moving. Open creates the component, adds the vehicle and the toy below its object, and
 * takes the camera from the venue that matches the current course. From then on OnFrame fits the
 * camera's width and moves the toy, by its height after a win and by its rotation otherwise.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The picture beside the results when a race of the day has ended before its finish, the same wherever that was: noon in the world of the race, the
/// vehicle without a wheel or without fuel, and the player's toy in despair, or with the cup.
/// </summary>
internal sealed class Breakdown : Component
{
    private const float k_fieldOfView = 31.5f, k_heading = 30, k_length = 6.6f, k_sunk = 0.62f;     // the last in shares of a wheel's radius
    private const float k_hop = 0.12f, k_shake = 14, k_pace = 4;

    private static readonly Vector3 s_place = new(0, 3000, 0), s_eye = new(1.95f, 2.9f, -15), s_target = new(1.95f, 1.8f, 0);
    private static readonly Vector3 s_vehicle = new(0.05f, 0.1f, 0), s_toy = new(-2.62f, -0.02f, -2.4f), s_cup = new(-1.05f, 0, -2.6f), s_lost = new(2.5f, 0.1f, -3);
    private static readonly Color s_cloth = Color.Rgb(0xdde3f2);        // white would burn out at noon

    private Camera m_eye = null!;
    private SceneObject m_toy = null!;
    private bool m_hasWon;

    public static Breakdown Open(World world, Truck truck, bool hasFuel, bool hasWon)
    {
        var stage = world.Create("Breakdown").Add<Breakdown>();
        stage.Owner.LocalPosition = s_place;
        // Must be set before AddVehicle and AddToy, as both read it to choose their props.
        stage.m_hasWon = hasWon;
        stage.AddVehicle(truck.Data, hasFuel);
        stage.AddToy(Game.Avatar);
        var venue = Array.Find(Venue.All, static venue => venue.Environment == Game.Course!.Environment.Name)!;
        stage.m_eye = venue.Show(stage.Owner, Pose.Looking(s_eye, s_target), new(Start: 17.5f, End: 36, Size: 3));
        return stage;
    }

    protected override void OnFrame()
    {
        m_eye.KeepWidth(k_fieldOfView);
        // The sine repeats every 2π / 4, about 1.57 of RealNow. Abs makes two hops of it, from 0
        // up to 0.12, so the winner's toy never sinks below its place.
        float swing = (float)Math.Sin(Time.RealNow * k_pace);
        if (m_hasWon) m_toy.LocalPosition = s_toy + new Vector3(0, k_hop * MathF.Abs(swing), 0);
        else m_toy.LocalRotation = Pose.Turn(0, k_shake * swing);
    }

    private void AddVehicle(VehicleData data, bool hasFuel)
    {
        // Brings vehicles to the same length: an outline from -2 to 1.3 is 3.3 long, so size is
        // 6.6 / 3.3 = 2.
        float size = k_length / (data.Shell.Outline.Max(static corner => corner.X) - data.Shell.Outline.Min(static corner => corner.X));
        // Heading and scale sit on this parent, so LoseWheel can replace the vehicle's own pose
        // without losing them.
        var place = World.Create("Place", _ => { }, Owner, new Pose(s_vehicle, Pose.Turn(0, k_heading), new Vector3(size)));
        var vehicle = World.Create("Vehicle", owner => DisplayVehicle.AddTo(owner, data, hasMascot: false), place).Require<DisplayVehicle>();
        if (!m_hasWon) VehicleModel.AddPart(vehicle.Owner, "Flag", "whiteflag", vehicle.AntennaFoot, 1).Require<ModelView>().Tint = s_cloth;
        if (hasFuel) LoseWheel(vehicle, data, size);
        else VehicleModel.AddPart(Owner, "Can", "fuel", s_lost + new Vector3(0, 0.42f, 0), 1.5f).LocalRotation = Pose.Turn(0, 20, 90);
    }

    /// <summary>The vehicle sinks onto that hub, over the wheels beside it.</summary>
    private void LoseWheel(DisplayVehicle vehicle, VehicleData data, float size)
    {
        AxleData front = data.Axles[0], rear = data.Axles[^1];
        Vector3 far = new(front.Mount.X, 0, data.Art.HalfWidth), near = new(rear.Mount.X, 0, -data.Art.HalfWidth), hub = far with { Z = near.Z };
        // The vehicle tilts about the line between two wheels at opposite corners, which therefore
        // stay in place. As edge has length 1, the cross product's length is the hub's distance
        // from that line, and arc divided by distance is the angle in radians.
        var edge = Vector3.Normalize(far - near);
        var turn = Quaternion.CreateFromAxisAngle(edge, k_sunk * front.WheelRadius / Vector3.Cross(hub - near, edge).Length());
        // The rotation is about the vehicle's origin and would carry the near wheel away, so the
        // offset brings it back to where it was.
        vehicle.Owner.LocalPose = new Pose(near - Vector3.Transform(near, turn), turn, Vector3.One);
        var axle = vehicle.Model.Axles[0];
        axle.Right.SetActive(false);
        VehicleModel.AddPart(axle.Bar, "Spring", "spring", hub with { X = 0 }, 0.85f).LocalRotation = Pose.Turn(-62, 0, -14);
        ExplosionTemplates.AddWreckSmoke(axle.Bar);
        // This wheel is a child of the stage and not of the scaled parent, so size has to be
        // multiplied in here and in its scale.
        var lying = s_lost + new Vector3(0, 0.72f * front.WheelRadius * size, 0);
        VehicleModel.AddPart(Owner, "Wheel", WheelModel.WholeOf(front.Wheel ?? data.Art.Wheel), lying, data.Art.Scale * size).LocalRotation = Pose.Turn(52, 20);
    }

    private void AddToy(int face)
    {
        m_toy = MascotToy.BuildStanding(Owner, face, s_toy, 1.95f, isSad: !m_hasWon);
        if (m_hasWon) VehicleModel.AddPart(Owner, "Cup", "trophy", s_cup, 0.45f);
        else m_toy.Require<ToyArms>().Reach(ToyArms.OnCheeks, ToyArms.OnCheeks);
    }
}
