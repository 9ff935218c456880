using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A single vehicle on a stand, in front of rays in its world's colour. The player can turn it.</summary>
public sealed class CloseupStage : Component
{
    private const float k_size = 1.2f, k_stand = 1, k_heading = 33, k_drop = 1, k_fieldOfView = 36;

    private static readonly Vector3 s_place = new(0, 1800, 0), s_eye = new(-0.3f, 3, -12.9f), s_target = new(-0.3f, 1.83f, 0);

    private static readonly Air s_light = new()
    {
        ToSun = new(-0.5f, 1, -0.7f), Sun = Color.Rgb(0xfff0d4), SunPower = 2.1f, Sky = Color.Rgb(0xc9d6ff), SkyPower = 0.75f,
        Horizon = Color.Rgb(0xfff2dc), Ground = Color.Rgb(0x9f8a72), GroundPower = 0.62f, FogStart = 400,
    };

    private Turntable m_stand = null!;

    public DisplayVehicle Vehicle { get; private set; } = null!;

    public static CloseupStage Open(World world, Truck truck, Color colour) => world.Create("Closeup", owner =>
    {
        var stage = owner.Add<CloseupStage>();
        owner.LocalPosition = s_place;
        owner.IsKept = true;
        var light = owner.Add<Atmosphere>();
        light.Air = s_light;
        light.Shadows = new ShadowArea { Distance = 13 };
        stage.Furnish(colour);
        var pose = Pose.At(0, 0) with { Scale = new Vector3(k_size) };
        stage.Vehicle = world.Create("Vehicle", vehicle => DisplayVehicle.AddTo(vehicle, truck.Data), stage.m_stand.Owner, pose).Require<DisplayVehicle>();
        stage.Vehicle.Honours = truck.Honours;
        stage.Vehicle.Drop(k_drop);
        world.Create("Camera", camera =>
        {
            camera.LocalPose = Pose.Looking(s_eye, s_target);
            var lens = camera.Add<Camera>();
            lens.Order = 2;
            lens.KeepWidth(k_fieldOfView);
        }, owner);
    }).Require<CloseupStage>();

    public void Turn(float degrees) => m_stand.Push(degrees);

    public void Close() => Owner.Destroy();

    private void Furnish(Color colour)
    {
        m_stand = VehicleModel.AddPart(Owner, "Stand", "stand", Vector3.Zero, k_stand).Add<Turntable>();
        m_stand.Heading = k_heading;
        World.Create("Burst", burst => burst.Add<Burst>(), Owner, Pose.At(new Vector3(0.6f, 3.4f, 9))).Require<Burst>().Paint(colour);
        // A table of the same wood as the cabinet.
        VehicleModel.AddPart(Owner, "Table", "shelftop", new Vector3(0, -9.7f, 3.2f), 1).LocalScale = new Vector3(3, 1, 2);
    }
}
