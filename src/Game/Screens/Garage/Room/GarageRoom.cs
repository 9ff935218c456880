// The room behind the garage's screen, with one vehicle on its turntable. It has a camera of its own, and lives on while the game
// stands still.
//   GarageRoom.Moments   what happens to the vehicle there
//   GarageCamera         where the player looks from
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class GarageRoom : Component
{
    private const float k_restHeading = 33, k_top = 0.02f, k_floor = -0.35f, k_higher = 1.4f;

    // Far above every track.
    private static readonly Vector3 s_place = new(0, 500, 0);

    // Between the vehicle and the player.
    private static readonly Vector3 s_shine = new(0, 1.6f, -1.9f);

    private static readonly Air s_day = new()
    {
        ToSun = new(-0.45f, 1, -0.62f), Sun = Color.Rgb(0xfff0d4), SunPower = 2.05f, Sky = Color.Rgb(0xb9ccff), SkyPower = 0.58f,
        Horizon = Color.Rgb(0xfff2dc), Ground = Color.Rgb(0x8f7a72), GroundPower = 0.62f,
        Fog = Color.Rgb(0x9ad8ff), FogStart = 28, FogReach = 9,         // only outside: the sky behind the door
    };

    // The room alone, so they are finer than on a track. From near, they would still have teeth: then only the turntable has any.
    private static readonly ShadowArea s_shadows = new() { Size = 11, Distance = 11.5f }, s_fineShadows = s_shadows with { Size = 5.5f, Texels = 2048 };

    private static readonly Look s_walls = new() { Grain = 0.35f };

    private Turntable m_turntable = null!;
    private Atmosphere m_light = null!;
    private GarageCamera m_camera = null!;
    private ParticleSystem m_glints = null!;

    /// <summary>None before the first vehicle has come.</summary>
    public DisplayVehicle? Vehicle { get; private set; }

    /// <summary>A new one each time: of several skies, the newest counts.</summary>
    /// <param name="hasColumn">The vehicle is larger, between a panel on the right and a narrow column on the left.</param>
    public static GarageRoom Open(World world, bool hasColumn = false) =>
        world.Create("GarageRoom", owner => Build(owner, hasColumn)).Require<GarageRoom>();

    public void Close() => Owner.Destroy();

    /// <summary>The player turns the table by hand.</summary>
    public void Turn(float degrees) => m_turntable.Push(degrees);

    private static void Build(SceneObject owner, bool hasColumn)
    {
        var room = owner.Add<GarageRoom>();
        owner.LocalPosition = s_place;
        owner.IsKept = true;
        room.m_light = owner.Add<Atmosphere>();
        room.m_light.Air = s_day;
        room.m_light.Shadows = s_shadows;
        room.Furnish(hasColumn);
        room.m_turntable = VehicleModel.AddPart(owner, "Turntable", "turntable", Vector3.Zero, 1).Add<Turntable>();
        room.m_turntable.Heading = k_restHeading;
        room.m_turntable.Owner.LocalRotation = Turntable.Turned(k_restHeading);       // in the first picture too
        room.m_camera = GarageCamera.AddTo(owner, hasColumn);
        room.m_glints = PrizeStage.AddGlints(owner, s_shine);
    }

    private void Furnish(bool hasColumn)
    {
        var walls = Add("garage", Vector3.Zero);
        walls.Look = s_walls;
        walls.CastsShadow = false;
        Add("tyres", new(-4.4f, k_floor, 4.2f), 1.25f);
        if (hasColumn)
        {
            walls.Owner.LocalPose = Pose.At(0, k_floor - k_floor * k_higher) with { Scale = new(1, k_higher, 1) };     // no beam is behind the top bar
            walls.Repaint("cream", Color.Rgb(0xd8b07c));
            return;         // all else would be half hidden
        }
        Add("toolchest", new(-6.1f, k_floor, 3.3f), 1.15f, -17);
        Add("tyres", new(4.6f, k_floor, 3.8f), 1.25f);
        Add("cone", new(-5.2f, k_floor, -1.6f), 1.2f);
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
