namespace BobbleRally;

public sealed partial class LevelSection
{
    /// <summary>The number of the arrangement of parked cars.</summary>
    internal int m_configID;
    internal float m_carCrushingLength = 30;
}

public sealed partial record SectionData
{
    /// <summary>The number of the arrangement of parked cars, and its length.</summary>
    public int Cars { get; init; }
    public float CarsLength { get; set; } = 30;
}
