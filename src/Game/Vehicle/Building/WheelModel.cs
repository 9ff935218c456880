using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// What is seen of a wheel. One with spokes is built of a tyre and a hub that melts when it turns fast: "rig" stands for the models "tyre_rig",
/// "hub_rig" and "hub_rig_blur", and for "wheel_rig", which is whole.
/// </summary>
internal static class WheelModel
{
    public static string WholeOf(string kind) => $"wheel_{kind}";

    public static SceneObject AddTo(SceneObject bar, WheelPivot.Side side, AxleData axle, VehicleArt art)
    {
        float outwards = side == WheelPivot.Side.Right ? -1 : 1;
        string kind = axle.Wheel ?? art.Wheel, model = art.BlurSpeed > 0 ? $"tyre_{kind}" : WholeOf(kind);
        var wheel = VehicleModel.AddPart(bar, $"Wheel{side}", model, new Vector3(0, 0, outwards * art.HalfWidth), art.Scale);
        wheel.Add<WheelPivot>().m_side = side;
        VehicleTrim.AddTo(wheel, art.Rims);
        wheel.Add<TyreWidth>();
        if (art.BlurSpeed > 0) AddHub(wheel, outwards, kind, art);
        return wheel;
    }

    // Its right direction is the one in which it looks, away from the vehicle. The models look towards the camera.
    private static void AddHub(SceneObject wheel, float outwards, string kind, VehicleArt art) => wheel.World.Create("Hub", hub =>
    {
        AddLook(hub, "Sharp", $"hub_{kind}", WheelHubBlurMesh.BlurType.Standard, art.Rims);
        AddLook(hub, "Blurred", $"hub_{kind}_blur", WheelHubBlurMesh.BlurType.Blurred, art.Rims);
        hub.Add<WheelHubController>().m_blurSpeed = art.BlurSpeed;
    }, wheel, Pose.At(Vector3.Zero) with { Rotation = Pose.Turn(0, -90 * outwards) });

    private static void AddLook(SceneObject hub, string name, string model, WheelHubBlurMesh.BlurType type, string[] rims)
    {
        var look = VehicleModel.AddPart(hub, name, model, Vector3.Zero, 1);
        look.LocalRotation = Pose.Turn(0, -90);
        look.Add<WheelHubBlurMesh>().m_type = type;
        VehicleTrim.AddTo(look, rims);
    }
}
