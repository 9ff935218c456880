using System.Numerics;
using Engine;
using static BobbleRally.DrawBridgeSection;

namespace BobbleRally;

/// <summary>A deck on a hinge that opens and closes.</summary>
internal sealed class DrawbridgeKind() : SectionKind(LevelSection.LevelSectionType.Drawbridge, "drawbridge")
{
    private const float k_thickness = 0.4f, k_mass = 10;
    private const float k_gentle = 20;      // degrees
    private const float k_earliest = -60, k_latest = 0;

    public override bool HasPit => true;

    public override bool IsOpen => true;

    public override Curve LineOf(LevelSection section) => Level(DeckLength(section.m_drawbridgeLength) + k_gap);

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
        section.m_isHalf = bridge.IsHalf;
    }

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        if (section.m_openAngle is < 0 or > k_highest) yield return $"a drawbridge opens by 0 to {k_highest} degrees.";
        if (!section.m_waitForTrigger && section.m_openAngle > k_gentle)
            yield return $"without \"waitForTrigger\" it opens by {k_gentle} degrees at most, or it throws whoever is on it out of the picture.";
        if (MathF.Min(MathF.Min(section.m_openingTime, section.m_closingTime), MathF.Min(section.m_openTime, section.m_closedTime)) < 0)
            yield return "the times of a drawbridge can't be negative.";
        if (section.m_waitForTrigger && section.m_triggerDistance is < k_earliest or > k_latest)
            yield return $"a drawbridge's \"trigger\" is {k_earliest} to {k_latest} from its start.";
        if (section.m_breakForce <= 0) yield return "its \"breakForce\" must be above 0, or the deck falls at once.";
        if (section.m_isHalf && OtherHalf(section, track) is not { m_isHalf: true }) yield return "the other half of the bridge is missing.";
        foreach (string mistake in Pit.MistakesBeside(section, track)) yield return mistake;
    }

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, bridge =>
    {
        Pit.AddTo(bridge, theme, DeckLength(Length.Medium) + k_gap);
        WarningSign.AddTo(bridge, theme, "signwaits").AddStop(theme);
        foreach (var lane in Lane.Both) lane.AddTo(bridge, half => Build(half, lane, theme));
    });

    public override void Tune(Track track, Truck player, Truck? ghost)
    {
        foreach (var bridge in track.FindAssets<DrawBridgeSection>())
            if (Lane.TruckOn(bridge.Owner, player, ghost) is { } truck) bridge.UpdateTruckType(truck.Name);
    }

    protected override void SetUp(SceneObject instance, LevelSection section)
    {
        var pit = instance.Require<Pit>();
        pit.Length = Track.GetSectionLength(section);
        pit.ShowBanks(near: !section.m_isHalf || !section.m_hingeFromRight, far: !section.m_isHalf || section.m_hingeFromRight);
        foreach (var bridge in instance.FindAllBelow<DrawBridgeSection>(withInactive: true)) bridge.m_section = section;
        instance.FindAllBelow<WarningSign>(withInactive: true)[0].ShowStop(section.IsGate);
    }

    private static LevelSection? OtherHalf(LevelSection section, Track track)
    {
        int other = track.m_levelSections.IndexOf(section) + (section.m_hingeFromRight ? -1 : 1);
        return track.m_levelSections.ElementAtOrDefault(other) is { } half && half.m_hingeFromRight != section.m_hingeFromRight ? half : null;
    }

    private static void Build(SceneObject half, Lane lane, TrackTheme theme)
    {
        var ground = half.Add<Body>();
        ground.Motion = BodyMotion.Static;
        var section = half.Add<DrawBridgeSection>();
        section.m_decks = Array.ConvertAll(
            Enum.GetValues<Length>(), length => lane.AddPart(half, length.ToString(), Pose.Identity, deck => BuildDeck(deck, length, ground, theme)));
        section.m_keeper = BridgeKeeper.AddTo(half, theme);
        section.m_chain = half.AddNearSound("drawbridge");
        section.m_boom = half.AddNearSound("drawbridge-boom");
        section.m_chain.Loops = true;
    }

    private static void BuildDeck(SceneObject deck, Length length, Body ground, TrackTheme theme)
    {
        float size = DeckLength(length);
        deck.Add<Body>().Mass = k_mass;
        var floor = deck.Add<BoxCollider>();
        floor.Size = new Vector2(size, k_thickness);
        floor.Offset = new Vector2(size, -k_thickness) / 2;
        floor.Friction = TrackFloor.k_friction;
        deck.Add<HingeJoint>().Connected = ground;
        var spring = deck.Add<SpringJoint>();
        spring.Connected = ground;
        spring.Distance = 0;
        spring.Frequency = 3;
        spring.DampingRatio = 1;
        theme.AddModel(deck, $"drawbridge{length}".ToLowerInvariant());
    }
}
