using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A wide view over a world: the player's vehicle comes to where the road ends above a river. Turned away, it would seem to lift its nose.</summary>
internal sealed class WorldVista : Component
{
    private const float k_fieldOfView = 42, k_size = 1.9f, k_way = 26, k_seconds = 1.7f, k_brink = 7.8f;

    private static readonly Vector3 s_place = new(0, 2400, 0), s_eye = new(4.2f, 6.8f, -18), s_target = new(4.2f, 5.7f, 10), s_vehicle = new(-1.6f, 0, 1.8f);

    // The sun stands before the viewer, beside the name of the world. Its light comes from that side, or all would show its dark one.
    private static readonly Vector3 s_sun = new(0.46f, 0.14f, 0.9f), s_toSun = new(0.8f, 0.5f, -0.8f);

    // What each world is known for stands between the vehicle and the sun, and by day the sun is low.
    private static readonly Venue[] s_views =
    [
        new("SET_CANYON", "Canyon", "CanyonGoldDust", "sun arch", 17),
        new("SET_CITY", "City", "CityDaybreak", "clocktower", 3),
        Venue.Of("SET_NIGHT") with { Sight = "fair afar", Aside = 52 },
        Venue.Of("SET_MINES") with { Sight = "pithead afar", Aside = 36 },
        Venue.Of("SET_LIGHTS") with { Aside = 3 },
    ];

    private DisplayVehicle m_vehicle = null!;
    private ParticleSystem m_dust = null!;
    private Camera m_eye = null!;
    private float m_elapsed;

    /// <param name="name">That of its set.</param>
    public static WorldVista Open(World world, string name, Truck truck)
    {
        var vista = world.Create("Vista", _ => { }, localPose: Pose.At(s_place)).Add<WorldVista>();
        vista.Owner.IsKept = true;
        vista.m_vehicle = world.Create("Vehicle", owner => DisplayVehicle.AddTo(owner, truck.Data), vista.Owner, Pose.At(s_vehicle)).Require<DisplayVehicle>();
        vista.m_vehicle.Honours = truck.Honours;
        vista.m_dust = Snapshot.AddDust(vista.m_vehicle, Pose.At(-2, 0), isCarried: false);
        var view = Array.Find(s_views, view => view.Name == name) ?? Venue.Of(name);
        vista.m_eye = (view with { Brink = k_brink }).Show(vista.Owner, Pose.Looking(s_eye, s_target), default);
        vista.m_eye.Order = 3;
        vista.Light();
        vista.OnFrame();
        return vista;
    }

    protected override void OnFrame()
    {
        m_eye.KeepWidth(k_fieldOfView);
        if (m_elapsed >= k_seconds) return;
        m_elapsed = MathF.Min(m_elapsed + Time.RealDelta, k_seconds);
        float left = 1 - m_elapsed / k_seconds;
        m_vehicle.Owner.LocalPose = new Pose(s_vehicle - k_way * left * left * Vector3.UnitX, Quaternion.Identity, new Vector3(k_size));
        if (left == 0) m_dust.Stop();
    }

    /// <summary>Shadows are soft, and haze parts the layers of the land.</summary>
    private void Light()
    {
        var sky = Owner.FindBelow<Atmosphere>()!;
        var air = sky.Air with { SunDisc = s_sun, ToSun = s_toSun, SkyPower = 1, FogStart = 25, FogReach = 520 };
        sky.Owner.Require<SceneLighting>().Show(air, sky.Colours);
    }
}
