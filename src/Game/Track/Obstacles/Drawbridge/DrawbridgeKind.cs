using Engine;

namespace BobbleRally;

/// <summary>A deck on a hinge that opens and closes.</summary>
internal sealed class DrawbridgeKind() : SectionKind(LevelSection.LevelSectionType.Drawbridge, "drawbridge")
{
    private const float k_gap = 0.5f;

    public override bool HasPit => true;

    public override Curve LineOf(LevelSection section) => Level(DrawBridgeSection.DeckLength(section.m_drawbridgeLength) + k_gap);

    public override void Read(SectionData data, LevelSection section)
    {
        if (data.Drawbridge is not { } bridge) return;
        section.m_drawbridgeLength = bridge.Length;
        section.m_openingTime = bridge.Opening;
        section.m_openTime = bridge.Open;
        section.m_closingTime = bridge.Closing;
        section.m_closedTime = bridge.Closed;
        section.m_openAngle = bridge.Angle;
        section.m_triggerDistance = bridge.Trigger;
        section.m_breakForce = bridge.BreakForce;
        section.m_hingeFromRight = bridge.HingeFromRight;
        section.m_startOpen = bridge.StartOpen;
        section.m_waitForTrigger = bridge.WaitForTrigger;
        section.m_instantRotate = bridge.InstantRotate;
    }
}
