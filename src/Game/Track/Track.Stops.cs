namespace BobbleRally;

// Powder and bridges that are up: all that players have to brake for. A red sign stands before each.
public sealed partial class Track
{
    private const float k_stopSight = 85;

    private DrawBridgeSection[] m_bridges = [];

    /// <summary>How far it is from x to the next thing for which the player has to brake. Null while there is none in sight.</summary>
    internal float? WayToStop(float x)
    {
        float way = k_stopSight;
        foreach (var bridge in m_bridges)
            if (bridge.IsInTheWay) way = Nearer(way, bridge.Owner.Position.X - x);
        foreach (var prop in m_props)
            if (prop is { PlayerType: Truck.PlayerType.Player, IsPowder: true, HasBurst: false }) way = Nearer(way, prop.PositionX - x);
        return way < k_stopSight ? way : null;
    }

    private static float Nearer(float way, float other) => other > 0 && other < way ? other : way;

    private void LoadStops() => m_bridges = [.. FindAssets<DrawBridgeSection>().Where(bridge => bridge.IsPlayers)];
}
