/*
 * Checks one section that has already been read, for LevelCheck, which puts the section's name
 * before each message. Run first finds the kinds that the section belongs to, and reports those
 * and the props for which the environment has no template. Then each kind looks for its own
 * mistakes, and MistakesOn checks what lies on the ground, whatever the kind. Texts about props
 * are only the end of a sentence, which MistakesOn begins with the prop's number and type.
 */
using System.Numerics;

namespace BobbleRally;

/// <summary>Finds mistakes within one section of a track.</summary>
internal static class SectionCheck
{
    /// <summary>
    /// Both ends are allowed. They limit coins, fuel and props alike.
    /// </summary>
    private const float k_deepest = -5, k_highest = 30;         // the height above the road within which vehicles can reach a coin
    /// <summary>
    /// The range for the distance at which a vehicle sets off a waiting prop.
    /// </summary>
    private const float k_earliest = -60, k_latest = 10;

    public static IEnumerable<string> Run(LevelSection section, Track track)
    {
        // A section can belong to several kinds at once. The list is kept because it is gone
        // through twice.
        var kinds = SectionKinds.All.Where(kind => kind.Holds(section)).ToList();
        foreach (string missing in MissingIn(section, kinds, track))
            yield return $"a {missing} can't be built in the {track.m_environmentType} yet. Take something else.";
        foreach (string mistake in kinds.SelectMany(kind => kind.MistakesIn(section, track)).Concat(MistakesOn(section))) yield return mistake;
    }

    private static IEnumerable<string> MissingIn(LevelSection section, List<SectionKind> kinds, Track track)
    {
        // A kind that is no obstacle is named by the section's type instead. Props of one type are
        // named once, so three missing logs give one message.
        var templates = track.World.Templates;
        return kinds.Where(kind => templates.Find(kind.TemplateOf(track)) == null).Select(kind => kind.AsObstacle?.ToString() ?? section.m_type.ToString())
            .Concat(section.m_props.Where(prop => templates.Find($"Prop{prop.m_type}") == null).Select(prop => prop.m_type.ToString()).Distinct());
    }

    /// <summary>Checks what lies on the section, such as coins and props.</summary>
    private static IEnumerable<string> MistakesOn(LevelSection section)
    {
        // Places outside the section are reported first, and heights are compared only if there
        // are none, as the curve describes the ground just between the section's ends. Coins and
        // fuel share one message, however many are wrong.
        float length = Track.GetSectionLength(section);
        if (section.m_coins.Concat<LevelSection.Pickup>(section.m_fuel).Any(pickup => pickup.m_position.X < 0 || pickup.m_position.X > length))
            yield return $"coins and fuel lie between 0 and {length:F0}, the end of the section.";
        else if (section.m_coins.Concat<LevelSection.Pickup>(section.m_fuel).Any(pickup => !IsInReach(section, pickup.m_position)))
            yield return $"coins and fuel hang {k_deepest} to {k_highest} above the road. Nobody reaches the others.";
        foreach (var (i, prop) in section.m_props.Index())
            foreach (string mistake in MistakesIn(prop, section, length)) yield return $"its prop {i + 1}, a {prop.m_type}, {mistake}";
        if (LevelCheck.IsTooRough(section.m_noiseAmplitude)) yield return $"its noise is {section.m_noiseAmplitude:0.##}, which nobody can drive on.";
        // Stops at the first coin with a wrong value, so a long row gives one message.
        if (section.m_coins.Exists(coin => coin.m_value is < 1 or > LevelSection.Coin.k_largest))
            yield return $"the value of a coin is 1 to {LevelSection.Coin.k_largest}.";
        // Props are numbered from 1, and 0 stands for none. With two props, a coin locked to prop
        // 2 passes, and one locked to prop 3 is reported.
        if (section.m_coins.Find(coin => coin.m_propToLockTo > section.m_props.Count) is { } hanging)
            yield return $"coins hang by prop {hanging.m_propToLockTo}, but there are {section.m_props.Count}.";
    }

    /// <summary>
    /// Positions hold the ground's height, which SectionReading added, so it is taken off again.
    /// Where the ground is at 12, a coin at 9 is 3 below the road and in reach, but one at 6 is
    /// not.
    /// </summary>
    private static bool IsInReach(LevelSection section, Vector3 place) => place.Y - section.HillCurve.At(place.X) is >= k_deepest and <= k_highest;

    private static IEnumerable<string> MistakesIn(LevelSection.Prop prop, LevelSection section, float length)
    {
        const float WidestWind = 60, StrongestWind = 20;
        if (prop.m_position.X < 0 || prop.m_position.X > length)
            yield return $"lies at {prop.m_position.X:0.#}. \"x\" is 0 to {length:F0}, the end of the section.";
        else if (!IsInReach(section, prop.m_position)) yield return $"is out of reach. \"above\" is {k_deepest} to {k_highest} from the road.";
        // The distance matters only if the prop waits, so it is ignored on others.
        if (prop.m_waitForTrigger && prop.m_triggerDistance is < k_earliest or > k_latest)
            yield return $"waits for a vehicle at {prop.m_triggerDistance:0.#}. \"trigger\" is {k_earliest} to {k_latest} from it.";
        // Wind is checked on each prop, whatever its type, so both values have to be in range even
        // on one that isn't a fan.
        if (prop.m_windDistance is not (> 0 and <= WidestWind))
            yield return $"blows {prop.m_windDistance:0.#} far. \"windDistance\" is above 0, and {WidestWind} at most.";
        if (prop.m_windForce is not (> 0 and <= StrongestWind))
            yield return $"has a wind of {prop.m_windForce:0.#}. \"windForce\" is above 0, and {StrongestWind} at most; "
                + "it blows to the right with \"rotation\": 180.";
    }
}
