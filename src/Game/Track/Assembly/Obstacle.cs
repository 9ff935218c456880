namespace BobbleRally;

/// <summary>What a set's random tracks can do without.</summary>
public enum Obstacle
{
    Ravine, RopeBridge, CrumbleBridge, PlatformBridge, LoopStandard, LoopDouble, LoopSplit, Drawbridge, CarCrushing, FlipFlaps,
    Switchback, Booster, SeeSaw, PowerPulley, BoulderBash, SeeSawSmash, WreckingBall, DoorDrop, Catapult,
    Trailer, TrailerB, Ball, ExplosiveIncendiary, ExplosiveShockwave, Log, LogB, Fan, Tyre, Kicker, Boulder,
}

internal static class Obstacles
{
    /// <summary>All that stands in a section. Hills, checkpoints and plain platforms are no obstacles.</summary>
    public static IEnumerable<Obstacle> In(LevelSection section)
    {
        if (Named(section.m_type) is { } obstacle) yield return obstacle;
        if (section.m_type == LevelSection.LevelSectionType.Loop) yield return Obstacle.LoopStandard + (int)section.m_loopType;
        if (section.HasRopeBridge) yield return Obstacle.RopeBridge;
        else if (section.m_type == LevelSection.LevelSectionType.Ravine && section.m_bridgeType == LevelSection.BridgeType.Crumble) yield return Obstacle.CrumbleBridge;
        else if (section.m_type == LevelSection.LevelSectionType.Ravine && section.m_bridgeType == LevelSection.BridgeType.Platform) yield return Obstacle.PlatformBridge;
        foreach (var prop in section.m_props)
            if (Named(prop.m_type) is { } loose) yield return loose;
    }

    private static Obstacle? Named<T>(T kind) where T : struct, Enum => Enum.TryParse<Obstacle>(kind.ToString(), out var obstacle) ? obstacle : null;
}
