using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What is seen of a wheel. One whose spokes would flicker is built of a tyre and a hub that melts when it turns fast.</summary>
internal static class WheelModel
{
    private const float k_neverHidden = 2;
    private static readonly Color s_haze = Color.Rgb(0xd4dae4, alpha: 0.55f);

    public static SceneObject AddTo(SceneObject bar, WheelPivot.Side side, AxleData axle, VehicleArt art)
    {
        float outwards = side == WheelPivot.Side.Right ? -1 : 1;
        string model = art.Hub == null ? axle.Wheel ?? art.Wheel : $"tyre_{art.Hub.Name}";
        var wheel = VehicleModel.AddPart(bar, $"Wheel{side}", model, new Vector3(0, 0, outwards * art.HalfWidth), art.Scale);
        wheel.Add<WheelPivot>().m_side = side;
        VehicleTrim.AddTo(wheel, art.Rims);
        wheel.Add<TyreWidth>();
        if (art.Hub != null) AddHub(wheel, outwards, art.Hub, art.Rims);
        return wheel;
    }

    // Its right direction is the one in which it looks, away from the vehicle. The models look towards the camera.
    private static void AddHub(SceneObject wheel, float outwards, HubData data, string[] rims) => wheel.World.Create("Hub", hub =>
    {
        AddLook(hub, "Sharp", $"hub_{data.Name}", WheelHubBlurMesh.BlurType.Standard, rims);
        var blurred = AddLook(hub, "Blurred", $"hub_{data.Name}_blur", WheelHubBlurMesh.BlurType.Blurred, rims);
        var controller = hub.Add<WheelHubController>();
        controller.m_blurSpeed = data.BlurSpeed;
        if (!data.IsOpen) return;
        controller.m_viewDirectionDisableThreshold = k_neverHidden;
        blurred.Tint = s_haze;
    }, wheel, Pose.At(Vector3.Zero) with { Rotation = Pose.Turn(0, -90 * outwards) });

    private static ModelView AddLook(SceneObject hub, string name, string model, WheelHubBlurMesh.BlurType type, string[] rims)
    {
        var look = VehicleModel.AddPart(hub, name, model, Vector3.Zero, 1);
        look.LocalRotation = Pose.Turn(0, -90);
        look.Add<WheelHubBlurMesh>().m_type = type;
        VehicleTrim.AddTo(look, rims);
        return look.Require<ModelView>();
    }
}
