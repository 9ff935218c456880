using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Makes sections of what designers write, with a place for every coin of a row.</summary>
internal static class SectionReading
{
    public static List<LevelSection> ReadSections(this LevelData track, string name)
    {
        var sections = track.Sections.Select(Read).ToList();
        for (int i = 0; i < sections.Count; i++) sections[i].m_origin = (name, i + 1);
        return sections;
    }

    private static LevelSection Read(SectionData data)
    {
        var section = new LevelSection(data.Type)
        {
            m_noiseOverride = data.Noise != null, m_noiseAmplitude = data.Noise ?? 1,
            m_ravineOffset = data.Offset, m_bridgeType = data.Bridge, m_crumbleDelay = data.CrumbleDelay, m_platformOffset = data.PlatformOffset,
            m_loopType = data.Loop, m_boostForce = data.Force, m_configID = data.Cars, m_carCrushingLength = data.CarsLength,
            m_wreckingBallTriggerDistance = data.Trigger,
        };
        if (data.Curve.Length > 0) section.m_hillCurve = new Curve(data.Curve);
        if (data.Width is { } width) section.m_ravineWidth = section.m_boulderBashRavineWidth = width;
        if (data.Drawbridge is { } drawbridge) Read(drawbridge, section);
        var ground = section.HillCurve;
        section.m_coins = [.. data.Coins.SelectMany(row => Lay(row, ground))];
        section.m_fuel = [.. data.Fuel.Select(fuel => new LevelSection.Fuel(Above(ground, fuel.X, fuel.Above)))];
        section.m_props = [.. data.Props.Select((prop, i) => Lay(prop, i + 1, ground))];
        return section;
    }

    private static void Read(DrawbridgeData data, LevelSection section)
    {
        section.m_drawbridgeLength = data.Length;
        (section.m_openingTime, section.m_openTime) = (data.Opening, data.Open);
        (section.m_closingTime, section.m_closedTime) = (data.Closing, data.Closed);
        (section.m_openAngle, section.m_triggerDistance, section.m_breakForce) = (data.Angle, data.Trigger, data.BreakForce);
        (section.m_hingeFromRight, section.m_startOpen) = (data.HingeFromRight, data.StartOpen);
        (section.m_waitForTrigger, section.m_instantRotate) = (data.WaitForTrigger, data.InstantRotate);
    }

    private static IEnumerable<LevelSection.Coin> Lay(CoinRow row, Curve ground)
    {
        for (int i = 0; i < row.Count; i++)
        {
            float share = row.Count == 1 ? 0.5f : i / (row.Count - 1f), arch = row.Arch * 4 * share * (1 - share);
            var place = Above(ground, float.Lerp(row.From, row.To, share), row.Above + arch);
            yield return new LevelSection.Coin { m_position = place, m_value = row.Value, m_lockToProp = row.Prop > 0, m_propToLockTo = row.Prop };
        }
    }

    private static LevelSection.Prop Lay(PropPlace data, int number, Curve ground) => new(data.Type, Above(ground, data.X, data.Above))
    {
        m_propID = number,
        m_rotation = data.Rotation, m_waitForTrigger = data.WaitForTrigger, m_triggerDistance = data.Trigger,
        m_windForce = data.WindForce, m_windDistance = data.WindDistance,
    };

    private static Vector3 Above(Curve ground, float x, float height) => new(x, ground.At(x) + height, 0);
}
