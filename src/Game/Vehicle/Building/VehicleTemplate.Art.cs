using Engine;

namespace BobbleRally;

public sealed partial class VehicleTemplate
{
    private VehicleModel m_model = null!;

    private void AddArtShell() => m_controller.m_artShell = m_root.World.Create("ArtShell", shell =>
    {
        // Coins feel it, as they feel the antenna, but the vehicle's own wheels don't.
        shell.Layer = CollisionLayers.Antenna(CollisionLayers.k_player);
        shell.Tag = Tags.k_truckShell;
        var reach = shell.Add<CircleCollider>();
        reach.IsTrigger = true;
        reach.IsRoaming = true;
        VehicleModel.AddShadow(shell, m_data);
        m_model = new VehicleModel(shell, m_data);
        foreach (var place in m_data.Art.Exhausts) ExhaustTemplates.AddExhaust(m_model.Body, place, m_data.Art);
        TruckAudioTemplate.AddTo(shell, m_data.EngineSound);
    }, m_root);

    private void AddVisibleAxle(TruckController.Axle axle, AxleData data)
    {
        var seen = m_model.AddAxle(data);
        if (m_data.Art.Track == null) VehicleModel.AddFootprint(seen.Bar, data.WheelRadius, m_data.Art.HalfWidth);
        axle.m_axleTransform = seen.Bar;
        axle.m_right.m_wheel = seen.Right;
        axle.m_left.m_wheel = seen.Left;
        foreach (var side in axle.m_sides) side.m_hub = side.m_wheel!.FindBelow<WheelHubController>(withInactive: true);
    }
}
