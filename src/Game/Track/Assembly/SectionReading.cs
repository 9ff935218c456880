using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Makes sections of what designers write, with a place for every coin of a row.</summary>
internal static class SectionReading
{
    public static List<LevelSection> ReadSections(this LevelData track, string name)
    {
        var sections = ReadPieces(track, name);
        for (int i = 0; i < track.Sections.Length; i++) sections.Add(Read(track.Sections[i], new Origin(name, i + 1)));
        return sections;
    }

    private static List<LevelSection> ReadPieces(LevelData track, string name)
    {
        var laid = track.Pieces.SelectMany(
            (part, i) => part.Lay().Select(section => (Section: section, Origin: new Origin(name, i + 1, part.Piece?.ToString() ?? "by hand")))).ToList();
        return [.. Cans.LayOn(laid.Select(part => part.Section), track.Cans).Zip(laid, (section, part) => Read(section, part.Origin))];
    }

    /// <summary>Its kind and values, with nothing on it yet.</summary>
    public static LevelSection ReadShape(this SectionData data)
    {
        // With these, it is settled of which kinds it is.
        var section = new LevelSection(data.Type) { m_bridgeType = data.Bridge, m_loopType = data.Loop };
        foreach (var kind in SectionKinds.All)
            if (kind.Holds(section)) kind.Read(data, section);
        return section;
    }

    private static LevelSection Read(SectionData data, Origin origin)
    {
        var section = data.ReadShape();
        section.m_origin = origin;
        section.m_written = data;
        var ground = section.HillCurve;
        section.m_coins = [.. data.Coins.SelectMany(row => Lay(row, ground))];
        section.m_fuel = [.. data.Fuel.Select(fuel => new LevelSection.Fuel(Above(ground, fuel.X, fuel.Above)))];
        section.m_props = [.. data.Props.Select((prop, i) => Lay(prop, i + 1, ground))];
        return section;
    }

    private static IEnumerable<LevelSection.Coin> Lay(CoinRow row, Curve ground)
    {
        for (int i = 0; i < row.Count; i++)
        {
            float share = row.Count == 1 ? 0.5f : i / (row.Count - 1f), arch = row.Arch * 4 * share * (1 - share);
            var place = Above(ground, Exact.Lerp(row.From, row.To, share), row.Above + arch);
            yield return new LevelSection.Coin { m_position = place, m_value = row.Value, m_lockToProp = row.Prop > 0, m_propToLockTo = row.Prop };
        }
    }

    private static LevelSection.Prop Lay(PropPlace data, int number, Curve ground) =>
        new(data.Type, Above(ground, data.X, data.Above ?? LevelSection.Prop.HeightOf(data.Type)))
    {
        m_propID = number,
        m_rotation = data.Rotation, m_waitForTrigger = data.WaitForTrigger, m_triggerDistance = data.Trigger,
        m_hangs = (data.WaitForTrigger || data.Type == LevelSection.Prop.PropType.PiggyBank) && data.Above > LevelSection.Prop.HeightOf(data.Type) + 1,
        m_windForce = data.WindForce, m_windDistance = data.WindDistance,
    };

    private static Vector3 Above(Curve ground, float x, float height) => new(x, ground.At(x) + height, 0);
}
