using Engine;

namespace BobbleRally;

/// <summary>A purple plate on the road that sinks under a vehicle.</summary>
internal sealed class PressPad : Component
{
    public const float k_length = 4.2f;

    private const float k_pressed = -0.15f;
    private const float k_height = 0.3f, k_travel = 0.25f, k_bevel = 0.5f;
    private const float k_depth = 0.3f, k_bottom = 2;       // its body reaches below the road, so that wheels can't get under it and lift it
    private const float k_mass = 0.5f, k_riseSpeed = 2, k_push = 14;            // the spring carries the plate's weight and a little more

    public bool IsPressed => Owner.LocalPosition.Y < k_pressed;

    /// <param name="ground">The fixed body to which the plate is tied.</param>
    /// <param name="from">The x of its near end.</param>
    public static PressPad AddTo(SceneObject half, Lane lane, Body ground, float from, TrackTheme theme)
    {
        theme.AddModel(half, "pressbed", Pose.At(from + k_length / 2, 0));
        return AddPlate(half, lane, ground, from, theme);
    }

    /// <summary>Adds the plate without the bed in which it lies.</summary>
    public static PressPad AddPlate(SceneObject half, Lane lane, Body ground, float from, TrackTheme theme)
    {
        var pad = lane.AddPart(half, "Pad", Pose.At(from + k_length / 2, 0), plate => Build(plate, lane, theme)).Require<PressPad>();
        var slider = ground.Owner.Add<SliderJoint>();
        slider.Connected = pad.Owner.Require<Body>();
        slider.Angle = 90;
        slider.Limits = (-k_travel, 0);
        slider.Motor = new Motor(k_riseSpeed, k_push);
        return pad;
    }

    private static void Build(SceneObject plate, Lane lane, TrackTheme theme)
    {
        const float Half = k_length / 2, Foot = Half + k_depth * k_bevel / k_height;
        plate.Layer = CollisionLayers.Soft(lane.Side);
        plate.Add<Body>().Mass = k_mass;
        var top = plate.Add<PolygonCollider>();
        top.Friction = TrackFloor.k_friction;
        top.SetOutline(
            new(-Foot, -k_bottom), new(Foot, -k_bottom), new(Foot, -k_depth),
            new(Half - k_bevel, k_height), new(k_bevel - Half, k_height), new(-Foot, -k_depth));
        theme.AddModel(plate, "presspad");
        plate.Add<PressPad>();
    }
}
