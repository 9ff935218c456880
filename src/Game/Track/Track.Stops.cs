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
            if (bridge.IsInTheWay) TakeNearer(ref next, bridge.Owner.Position.X - x, bridge.SecondsToClose);
        foreach (var prop in m_props)
            if (prop is { PlayerType: Truck.PlayerType.Player, IsPowder: true, HasBurst: false })
                TakeNearer(ref next, prop.PositionX - x, prop.FuseLeft ?? prop.m_fuseTimer);
        return next;
    }

    private static void TakeNearer(ref Course.Stop? next, float way, float seconds)
    {
        if (way > 0 && way < (next?.Way ?? k_stopSight)) next = new(way, seconds);
    }

    private void LoadStops() => m_bridges = [.. FindAssets<DrawBridgeSection>().Where(bridge => bridge.IsPlayers)];
}
