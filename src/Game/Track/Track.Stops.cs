namespace BobbleRally;

// Powder and bridges that are up: all that players have to brake for. A red sign stands before each.
public sealed partial class Track
{
    /// <summary>From so far away, the picture shows what players have to brake for.</summary>
    internal const float k_stopSight = 85;

    private DrawBridgeSection[] m_bridges = [];

    /// <summary>As in <see cref="Course.StopAfter"/>.</summary>
    internal Course.Stop? StopAfter(float x)
    {
        Course.Stop? next = null;
        foreach (var bridge in m_bridges)
            if (bridge.IsInTheWay) TakeNearer(ref next, new(bridge.Owner.Position.X - x, bridge.SecondsToClose, bridge.IsTriggered));
        foreach (var prop in m_props)
            if (prop is { PlayerType: Truck.PlayerType.Player, IsPowder: true, HasBurst: false })
                TakeNearer(ref next, new(prop.PositionX - x, prop.FuseLeft ?? prop.m_fuseTimer, prop.IsLit));
        return next;
    }

    private static void TakeNearer(ref Course.Stop? next, Course.Stop stop)
    {
        if (stop.Way > 0 && stop.Way < (next?.Way ?? k_stopSight)) next = stop;
    }

    private void LoadStops() => m_bridges = [.. FindAssets<DrawBridgeSection>().Where(bridge => bridge.IsPlayers)];
}
