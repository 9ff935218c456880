/*
 * Makes a LevelSection from each SectionData: first its kind and shape, then coins, fuel and
 * props, whose heights are measured from the finished ground. ReadSections does this for a whole
 * track, its pieces before its handmade sections. LevelData calls ReadShape alone while it is
 * deserialized, to refuse endless sections before their rows are turned into coins.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Turns what designers write into sections. Each row of coins becomes single coins.</summary>
internal static class SectionReading
{
    public static List<LevelSection> ReadSections(this LevelData track, string name)
    {
        var sections = ReadPieces(track, name);
        // Handmade sections are numbered from 1 again, however many pieces come before them.
        for (int i = 0; i < track.Sections.Length; i++) sections.Add(Read(track.Sections[i], new Origin(name, i + 1)));
        return sections;
    }

    private static List<LevelSection> ReadPieces(LevelData track, string name)
    {
        // All pieces are laid out before any section is read, as cans are spread over the whole
        // row and not piece by piece. Sections of one piece share its origin.
        var laid = new List<(SectionData Section, Origin Origin)>();
        foreach (var (i, part) in track.Pieces.Index())
        {
            var origin = new Origin(name, i + 1, part.Piece?.ToString() ?? "by hand");
            laid.AddRange(part.Lay().Select(section => (section, origin)));
        }
        // Zip pairs by position, so LayOn has to return one section for each it gets, in the same
        // order, or origins would be wrong.
        return [.. Cans.LayOn(laid.Select(part => part.Section), track.Cans).Zip(laid, (section, part) => Read(section, part.Origin))];
    }

    /// <summary>Reads the kind and shape of a section, without coins and props.</summary>
    public static LevelSection ReadShape(this SectionData data)
    {
        // These have to be set first, as they decide which kinds the section belongs to.
        var section = new LevelSection(data.Type) { m_bridgeType = data.Bridge, m_loopType = data.Loop };
        // Each kind that holds the section reads its own share of the data into it.
        foreach (var kind in SectionKinds.All)
            if (kind.Holds(section)) kind.Read(data, section);
        return section;
    }

    private static LevelSection Read(SectionData data, Origin origin)
    {
        var section = data.ReadShape();
        section.m_origin = origin;
        section.m_written = data;
        // The curve comes from ReadShape, so nothing can be placed before that.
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
            // Five coins from 10 to 18 with an arch of 2 lie at 10, 12, 14, 16 and 18, raised by
            // 0, 1.5, 2, 1.5 and 0. A single coin takes the middle at full height, which also
            // avoids dividing by zero.
            float share = row.Count == 1 ? 0.5f : i / (row.Count - 1f), arch = row.Arch * 4 * share * (1 - share);
            var place = Above(ground, Exact.Lerp(row.From, row.To, share), row.Above + arch);
            yield return new LevelSection.Coin { m_position = place, m_value = row.Value, m_lockToProp = row.Prop > 0, m_propToLockTo = row.Prop };
        }
    }

    /// <summary>
    /// Without a written height, the prop gets the usual one for its type. It then never hangs, as
    /// a comparison with null is false.
    /// </summary>
    private static LevelSection.Prop Lay(PropPlace data, int number, Curve ground) =>
        new(data.Type, Above(ground, data.X, data.Above ?? LevelSection.Prop.HeightOf(data.Type)))
    {
        // Counts from 1, the number by which a row of coins names its prop.
        m_propID = number,
        m_rotation = data.Rotation, m_waitForTrigger = data.WaitForTrigger, m_triggerDistance = data.Trigger,
        m_hangs = (data.WaitForTrigger || data.Type == LevelSection.Prop.PropType.PiggyBank) && data.Above > LevelSection.Prop.HeightOf(data.Type) + 1,
        m_windForce = data.WindForce, m_windDistance = data.WindDistance,
    };

    private static Vector3 Above(Curve ground, float x, float height) => new(x, ground.At(x) + height, 0);
}
