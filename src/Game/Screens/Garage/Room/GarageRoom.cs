// The room behind the garage's screen, with one vehicle on its turntable. It has a camera of its own, and lives on while the game
// stands still.
//   GarageRoom.Moments   what happens to the vehicle there
//   GarageLight          daylight, or a lamp on the vehicle alone
//   GarageCamera         where the player looks from
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class GarageRoom : Component
{
    private const float k_restHeading = 33, k_top = 0.02f;

    // Far above every track.
    private static readonly Vector3 s_place = new(0, 500, 0);

    private static readonly Look s_walls = new() { Grain = 0.35f };

    private Turntable m_turntable = null!;
    private GarageLight m_light = null!;
    private GarageCamera m_camera = null!;

    /// <summary>None before the first vehicle has come.</summary>
    public DisplayVehicle? Vehicle { get; private set; }

    /// <summary>A new one each time: of several skies, the newest counts.</summary>
    public static GarageRoom Open(World world) => world.Create("GarageRoom", Build).Require<GarageRoom>();

    public void Close() => Owner.Destroy();

    /// <summary>The player turns the table by hand.</summary>
    public void Turn(float degrees) => m_turntable.Push(degrees);

    private static void Build(SceneObject owner)
    {
        var room = owner.Add<GarageRoom>();
        owner.LocalPosition = s_place;
        owner.IsKept = true;
        room.m_light = owner.Add<GarageLight>();
        room.Furnish();
        room.m_turntable = VehicleModel.AddPart(owner, "Turntable", "turntable", Vector3.Zero, 1).Add<Turntable>();
        room.m_turntable.Heading = k_restHeading;
        room.m_camera = GarageCamera.AddTo(owner);
    }

    private void Furnish()
    {
        var walls = Add("garage", Vector3.Zero);
        walls.Look = s_walls;
        walls.CastsShadow = false;
        Add("toolchest", new(-6.1f, -0.35f, 3.3f), 1.15f, -17);
        Add("tyres", new(-4.4f, -0.35f, 4.2f), 1.25f);
        Add("tyres", new(4.6f, -0.35f, 3.8f), 1.25f);
        Add("cone", new(-5.2f, -0.35f, -1.6f), 1.2f);
        Add("fuel", new(3.7f, 0.2f, 3), 1.2f, -29);
    }

    private ModelView Add(string model, Vector3 place, float scale = 1, float turn = 0)
    {
        var part = VehicleModel.AddPart(Owner, model, model, place, scale);
        part.LocalRotation = Pose.Turn(0, turn);
        var view = part.Require<ModelView>();
        view.KeepsDetail = false;
        return view;
    }
}
