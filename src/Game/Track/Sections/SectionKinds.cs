namespace BobbleRally;

/// <summary>All kinds of sections, in the order in which a track is built.</summary>
internal static class SectionKinds
{
    public static SectionKind[] All { get; } =
    [
        new HillKind(), new CheckpointKind(), new CarCrushingKind(),
        new RavineKind(), new RopeBridgeKind(), new CrumbleBridgeKind(), new PlatformBridgeKind(),
        new DrawbridgeKind(),
        new LoopKind("Loop", LevelSection.LoopType.Standard, 20), new SplitLoopKind(), new LoopKind("LoopDouble", LevelSection.LoopType.Double, 12, 28),
        new BoosterKind(), new FlipFlapsKind(), new SwitchbackKind(), new SeeSawKind(), new PowerPulleyKind(), new BoulderBashKind(),
        new SeeSawSmashKind(), new WreckingBallKind(), new DoorDropKind(), new CatapultKind(),
    ];

    /// <summary>The kind that shapes the section's ground. The bridges of a ravine come after it in the list.</summary>
    public static SectionKind Of(LevelSection section)
    {
        foreach (var kind in All)
            if (kind.Holds(section)) return kind;
        throw new ArgumentException($"No kind of section is a {section.m_type}.", nameof(section));
    }

    /// <summary>All obstacles in a section that sets can exclude.</summary>
    public static IEnumerable<Obstacle> ObstaclesIn(LevelSection section) =>
        All.Where(kind => kind.Holds(section)).Select(kind => kind.AsObstacle).Concat(section.m_props.Select(prop => prop.AsObstacle)).OfType<Obstacle>();
}
