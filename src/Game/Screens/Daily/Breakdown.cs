using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The picture beside the results when a race of the day has ended before its finish, the same wherever that was: noon in the world of the race, the
/// vehicle without a wheel or without fuel, and the player's toy with a white flag, or with the cup.
/// </summary>
internal sealed class Breakdown : Component
{
    private const float k_fieldOfView = 31.5f, k_heading = 30, k_length = 5.7f, k_sunk = 0.62f;     // the last in shares of a wheel's radius
    private const float k_wave = 9, k_hop = 0.12f, k_pace = 4;

    private static readonly Vector3 s_place = new(0, 3000, 0), s_eye = new(1.95f, 2.9f, -15), s_target = new(1.95f, 1.8f, 0);
    private static readonly Vector3 s_vehicle = new(0.2f, 0.1f, 0), s_toy = new(-3.25f, 0.1f, -1.5f), s_lost = new(3, 0.1f, -2.5f);

    private Camera m_eye = null!;
    private SceneObject m_toy = null!, m_held = null!;

    public static Breakdown Open(World world, Truck truck, bool hasFuel, bool hasWon)
    {
        var stage = world.Create("Breakdown").Add<Breakdown>();
        stage.Owner.LocalPosition = s_place;
        stage.AddVehicle(truck.Data, hasFuel);
        stage.AddToy(Game.Avatar, hasWon);
        var venue = Array.Find(Venue.All, static venue => venue.Environment == Game.Course!.Environment.Name)!;
        stage.m_eye = venue.Show(stage.Owner, Pose.Looking(s_eye, s_target), new(Start: 17.5f, End: 36, Size: 3));
        return stage;
    }

    protected override void OnFrame()
    {
        m_eye.KeepWidth(k_fieldOfView);
        float swing = (float)Math.Sin(Time.RealNow * k_pace);
        m_toy.LocalPosition = s_toy + new Vector3(0, k_hop * MathF.Abs(swing), 0);
        m_held.LocalRotation = Pose.Turn(k_wave * swing);
    }

    private void AddVehicle(VehicleData data, bool hasFuel)
    {
        float size = k_length / (data.Shell.Outline.Max(static corner => corner.X) - data.Shell.Outline.Min(static corner => corner.X));
        var place = World.Create("Place", _ => { }, Owner, new Pose(s_vehicle, Pose.Turn(0, k_heading), new Vector3(size)));
        var vehicle = World.Create("Vehicle", owner => DisplayVehicle.AddTo(owner, data, hasMascot: false), place).Require<DisplayVehicle>();
        if (hasFuel) LoseWheel(vehicle, data, size);
        else VehicleModel.AddPart(Owner, "Can", "fuel", s_lost + new Vector3(0, 0.42f, 0), 1.5f).LocalRotation = Pose.Turn(0, 20, 90);
    }

    /// <summary>The vehicle sinks onto that hub, over the wheels beside it.</summary>
    private void LoseWheel(DisplayVehicle vehicle, VehicleData data, float size)
    {
        AxleData front = data.Axles[0], rear = data.Axles[^1];
        Vector3 far = new(front.Mount.X, 0, data.Art.HalfWidth), near = new(rear.Mount.X, 0, -data.Art.HalfWidth), hub = far with { Z = near.Z };
        var edge = Vector3.Normalize(far - near);
        var turn = Quaternion.CreateFromAxisAngle(edge, k_sunk * front.WheelRadius / Vector3.Cross(hub - near, edge).Length());
        vehicle.Owner.LocalPose = new Pose(near - Vector3.Transform(near, turn), turn, Vector3.One);
        var axle = vehicle.Model.Axles[0];
        axle.Right.SetActive(false);
        VehicleModel.AddPart(axle.Bar, "Spring", "spring", hub with { X = 0 }, 0.85f).LocalRotation = Pose.Turn(-62, 0, -14);
        ExplosionTemplates.AddWreckSmoke(axle.Bar);
        var lying = s_lost + new Vector3(0, 0.72f * front.WheelRadius * size, 0);
        VehicleModel.AddPart(Owner, "Wheel", WheelModel.WholeOf(front.Wheel ?? data.Art.Wheel), lying, data.Art.Scale * size).LocalRotation = Pose.Turn(52, 20);
    }

    /// <summary>The flag is in the hand that the toy raises on the side of the vehicle, or else stands on the ground before the other one.</summary>
    private void AddToy(int face, bool hasWon)
    {
        const float Size = 1.65f;
        m_toy = MascotToy.BuildStanding(Owner, face, s_toy, Size);
        m_held = hasWon ? VehicleModel.AddPart(m_toy, "Cup", "trophy", new Vector3(1.05f, 0, -0.5f), 0.25f)
            : face is 2 or 3 ? VehicleModel.AddPart(m_toy, "Flag", "whiteflag", new Vector3(0.52f, 0, -0.16f), 1.25f)
            : VehicleModel.AddPart(m_toy, "Flag", "whiteflag", new Vector3(0.68f, 0.74f, -0.22f), 0.95f);
        m_held.Require<ModelView>().NameColor("Patch", "red");
        m_held.Require<ModelView>().SetColor("Patch", Color.White);
    }
}
