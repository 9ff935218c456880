using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A wide view over a world as in its races: the player's vehicle comes along the road, and turns to the viewer as it stops.</summary>
internal sealed class WorldVista : Component
{
    private const float k_fieldOfView = 40, k_size = 1.4f, k_heading = 28, k_way = 26, k_seconds = 1.7f, k_fans = 1.25f;

    private static readonly Vector3 s_place = new(0, 2400, 0), s_eye = new(3.6f, 3.4f, -17), s_target = new(3.6f, 4.6f, 0), s_vehicle = new(-2.3f, 0, -0.4f);

    // What each world is known for stands beside the vehicle, and by day the sun is low.
    private static readonly Venue[] s_views =
    [
        new("SET_FOREST", "Forest", "ForestLongShadows", "castle", 8),
        new("SET_CANYON", "Canyon", "CanyonGoldDust", "great arch", 6),
        new("SET_CITY", "City", "CityDaybreak", "clocktower", 6),
        Venue.Of("SET_MINES") with { Aside = 5 },
    ];

    private CheeringToys m_fans = null!;
    private DisplayVehicle m_vehicle = null!;
    private ParticleSystem m_dust = null!;
    private float m_elapsed;

    public Camera Eye { get; private set; } = null!;

    /// <param name="name">That of its set.</param>
    public static WorldVista Open(World world, string name, Truck truck)
    {
        var vista = world.Create("Vista", _ => { }, localPose: Pose.At(s_place)).Add<WorldVista>();
        vista.Owner.IsKept = true;
        vista.m_fans = CheeringToys.AddTo(vista.Owner, k_fans, (1, new(3.1f, 0, 2.7f)), (3, new(4.7f, 0, 3.3f)), (4, new(6.3f, 0, 2.7f)));
        vista.m_vehicle = world.Create("Vehicle", owner => DisplayVehicle.AddTo(owner, truck.Data), vista.Owner, Pose.At(s_vehicle)).Require<DisplayVehicle>();
        vista.m_vehicle.Honours = truck.Honours;
        vista.m_dust = Snapshot.AddDust(vista.m_vehicle, Pose.At(-2, 0), isCarried: false);
        vista.Eye = (Array.Find(s_views, view => view.Name == name) ?? Venue.Of(name)).Show(vista.Owner, Pose.Looking(s_eye, s_target), default);
        vista.Eye.Order = 3;
        vista.OnFrame();
        return vista;
    }

    protected override void OnFrame()
    {
        Eye.KeepWidth(k_fieldOfView);
        if (m_elapsed >= k_seconds) return;
        m_elapsed = MathF.Min(m_elapsed + Time.RealDelta, k_seconds);
        float left = 1 - m_elapsed / k_seconds;
        m_vehicle.Owner.LocalPose = new Pose(
            s_vehicle - k_way * left * left * Vector3.UnitX, Pose.Turn(0, k_heading * Ease.SineInOut(1 - left)), new Vector3(k_size));
        m_fans.Cheer(1);
        if (left == 0) m_dust.Stop();
    }
}
