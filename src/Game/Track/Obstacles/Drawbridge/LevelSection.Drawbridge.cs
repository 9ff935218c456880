namespace BobbleRally;

public sealed partial class LevelSection
{
    internal DrawBridgeSection.Length m_drawbridgeLength = DrawBridgeSection.Length.Medium;
    internal float m_openingTime = 3, m_openTime = 3, m_closingTime = 3, m_closedTime = 3;
    internal float m_openAngle = 90, m_triggerDistance = -10, m_breakForce = 1000;
    internal bool m_hingeFromRight, m_startOpen, m_waitForTrigger = true, m_instantRotate, m_isHalf;

    /// <summary>The bridge comes down towards the vehicle, which has to wait for it.</summary>
    internal bool IsGate => m_startOpen && m_hingeFromRight;
}

public sealed partial record SectionData
{
    public DrawbridgeData? Drawbridge { get; init; }
}

public sealed record DrawbridgeData
{
    public DrawBridgeSection.Length Length { get; set; } = DrawBridgeSection.Length.Medium;

    /// <summary>Seconds for each of the four parts of its cycle.</summary>
    public float Opening { get; set; } = 3;
    public float Open { get; set; } = 3;
    public float Closing { get; set; } = 3;
    public float Closed { get; set; } = 3;

    public float Angle { get; set; } = 90;
    public float BreakForce { get; set; } = 1000;
    public bool HingeFromRight { get; init; }

    /// <summary>Its free end has no bank under it, but meets that of the other half.</summary>
    public bool IsHalf { get; init; }

    public bool StartOpen { get; init; }
    public bool InstantRotate { get; init; }
    public bool WaitForTrigger { get; set; } = true;
    public float Trigger { get; set; } = -10;
}
