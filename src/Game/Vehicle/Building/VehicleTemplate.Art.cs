using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class VehicleTemplate
{
    private VehicleModel m_model = null!;

    private void AddArtShell() => m_controller.m_artShell = m_root.World.Create("ArtShell", shell =>
    {
        // Coins feel it, as they feel the antenna, but the vehicle's own wheels don't.
        (shell.Layer, shell.Tag) = (CollisionLayers.Antenna(CollisionLayers.k_player), Tags.k_truckShell);
        var reach = shell.Add<CircleCollider>();
        (reach.IsTrigger, reach.IsRoaming) = (true, true);
        VehicleModel.AddShadow(shell, m_data);
        SpeedStreaks.AddTo(shell, m_data.Shell.Outline);
        m_model = new VehicleModel(shell, m_data);
        foreach (var place in m_data.Art.Exhausts) ExhaustTemplates.AddExhaust(m_model.Body, place);
        TruckAudioTemplate.AddTo(shell, m_data.EngineSound);
    }, m_root);

    private void AddVisibleAxle(TruckController.Axle axle, AxleData data)
    {
        var seen = m_model.AddAxle(data);
        (axle.m_axleTransform, axle.m_right.m_wheel, axle.m_left.m_wheel) = (seen.Bar, seen.Right, seen.Left);
        foreach (var side in axle.m_sides) side.m_hub = side.m_wheel!.FindBelow<WheelHubController>(withInactive: true);
    }
}
