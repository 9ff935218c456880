namespace BobbleRally;

// In a loop, vehicles are moved sideways so that their way up and their way down don't cross.
public sealed partial class Track
{
    private readonly List<LoopSection> m_allLoopSections = [];

    /// <summary>To be called in each physics step.</summary>
    internal void Guide(TruckController vehicle, bool isPlayer)
    {
        float x = vehicle.PlayerPosition, offset = 0;
        foreach (var loop in m_allLoopSections)
        {
            if (x < loop.StartPos.X) loop.SetState(isPlayer, loop.m_startState);
            else if (x > loop.EndPos.X) loop.SetState(isPlayer, loop.m_endState);
            else offset = loop.OffsetAt(x, vehicle.PlayerHeight, isPlayer);
        }
        float depth = isPlayer ? offset - Course.k_lane : Course.k_lane - offset;
        var place = vehicle.Owner.Position;
        if (place.Z != depth) vehicle.Owner.Position = place with { Z = depth };
    }
}
