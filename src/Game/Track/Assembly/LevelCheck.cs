// Finds mistakes in tracks that could still be built. Each message names the file and the section, and says what to do.
//   SectionCheck   finds mistakes within one section
namespace BobbleRally;

/// <summary>
/// Yields a message for each mistake in a track, lazily, so a check runs only as the caller
/// enumerates. Run looks at the settings of the whole track first, then at its pieces, and hands
/// each section to SectionCheck. Last come the checks that need several sections at once: slopes
/// where two meet, things crowded into three in a row, and the way between cans of fuel. Run ends
/// early if the environment is unknown or has no tile, as later checks look up data and templates
/// by that environment.
/// </summary>
public static class LevelCheck
{
    /// <summary>
    /// Slopes must differ by less than this. 0.10 and 0.11 meet, but 0.10 and 0.13 make a corner
    /// that is reported.
    /// </summary>
    private const float k_sameSlope = 0.02f;
    internal const int k_coinPool = 20;                         // coins can appear at once, in the section behind the player and the next ones
    /// <summary>
    /// Counted over three sections in a row, like the coins: three cans pass, and a fourth is
    /// reported.
    /// </summary>
    private const int k_fuelPool = 3;
    private const int k_propsAtOnce = 40;                       // more of them would take longer than a frame
    private const float k_roughest = 5;                         // twice the height of a wheel
    private const float k_densest = 1;                          // bumps per unit
    private const float k_tank = 500;                           // how far every vehicle gets on a full tank

    /// <summary>Empty when there are no mistakes.</summary>
    public static IEnumerable<string> Run(Track track)
    {
        string file = $"tracks/{track.Name}.json";
        foreach (string name in track.m_levelsToAppend)
            if (!track.World.Resources.Has<LevelData>(Track.PathOf(name))) yield return $"{file}: it appends {name}, which isn't there.";
        // This has to come before WrongPieces, which makes the same lookup and relies on it not
        // being null.
        if (EnvironmentData.Find(track.World, track.m_environmentType.Name) == null)
        {
            yield return $"{file}: there is no world {track.m_environmentType}. Take one of {string.Join(", ", EnvironmentData.AllNames(track.World))}.";
            yield break;
        }
        // A world can have its data and still lack the tile. Ending here spares the reader the
        // messages of SectionCheck, which looks for templates of the same environment.
        if (track.World.Templates.Find($"{track.m_environmentType}Tile") == null)
        {
            yield return $"{file}: the {track.m_environmentType} can't be built yet. Take another environment.";
            yield break;
        }
        if (track.m_addNoise && IsTooRough(track.m_noiseAmplitude)) yield return $"{file}: the amplitude of its noise is 0 to {k_roughest}.";
        // A frequency of 0 is a mistake, though an amplitude of 0 is not. Neither is looked at
        // while noise is off.
        if (track.m_addNoise && track.m_noiseFrequency is not (> 0 and <= k_densest))
            yield return $"{file}: the frequency of its noise is above 0, and {k_densest} at most.";
        if (track.m_mood != null && MoodData.Find(track.World, track.m_mood) == null) yield return $"{file}: there is no mood {track.m_mood}.";
        foreach (string mistake in WrongPieces(track)) yield return mistake;
        if (track.m_levelSections.Count == 0) yield return $"{file}: it has no sections.";
        foreach (var section in track.m_levelSections)
            foreach (string mistake in SectionCheck.Run(section, track)) yield return $"{NameOf(section)}: {mistake}";
        foreach (string mistake in Joins(track).Concat(Crowds(track.m_levelSections))) yield return mistake;
        foreach (string mistake in FuelGaps(track)) yield return $"{file}: {mistake}";
    }

    /// <summary>
    /// Asks whether the noise is outside the range instead of comparing it with each end, so NaN
    /// counts as too rough, too. SectionCheck uses the same limit for the noise of a single
    /// section.
    /// </summary>
    internal static bool IsTooRough(float noise) => noise is not (>= 0 and <= k_roughest);

    /// <summary>
    /// SectionReading sets the origin when it reads a section, so a message leads back to what the
    /// designer wrote.
    /// </summary>
    private static string NameOf(LevelSection section) => section.m_origin.ToString();

    /// <summary>
    /// Reads the track's own file again, because the pieces themselves are needed here and not the
    /// sections made from them. Without such a file there is nothing to check.
    /// </summary>
    private static IEnumerable<string> WrongPieces(Track track)
    {
        var parts = track.World.Resources.Find<LevelData>(Track.PathOf(track.Name))?.Pieces ?? [];
        var world = EnvironmentData.Find(track.World, track.m_environmentType.Name)!;
        // A part is a piece, a waymark or neither, and one that is neither gives no mistakes.
        // Numbers count from 1, as in the origins that SectionReading gives. A null prints as
        // nothing, so the name is that of whichever is set.
        return parts.SelectMany((part, i) => (part.Piece?.Mistakes() ?? part.Waymark?.Mistakes(world) ?? [])
            .Select(mistake => $"{new Origin(track.Name, i + 1, $"{part.Piece}{part.Waymark}")}: {mistake}"));
    }

    /// <summary>Finds corners between sections that wheels would feel. At the edge of a ravine they don't matter, as vehicles fly there.</summary>
    private static IEnumerable<string> Joins(Track track)
    {
        var sections = track.m_levelSections;
        // The first section has no left neighbour, so it is compared with the slope that follows
        // from the start angle. The pattern also skips a track without sections.
        if (sections is [var first, ..] && !Meet(StartlineSection.SlopeOf(track.m_startAngle), first))
            yield return $"{NameOf(first)}: it begins with a slope of {SlopeAtStart(first):0.##}, but the start with one of "
                + $"{StartlineSection.SlopeOf(track.m_startAngle):0.##}, from its angle.";
        for (int i = 1; i < sections.Count; i++)
        {
            var left = sections[i - 1];
            var right = sections[i];
            if (left.Kind.IsOpen || right.Kind.IsOpen) continue;
            // The slope with which the curve arrives at its last key; SlopeAtStart takes the one
            // with which the next curve leaves its first.
            float slope = left.HillCurve.Keys[^1].In;
            if (!Meet(slope, right))
                yield return $"{NameOf(left)}: it ends with a slope of {slope:0.##}, and the next section begins with one of {SlopeAtStart(right):0.##}. "
                    + "Wheels would feel that; beside an obstacle the ground is track.";
        }
    }

    private static bool Meet(float slope, LevelSection next) => MathF.Abs(slope - SlopeAtStart(next)) < k_sameSlope;

    /// <summary>
    /// A wall counts as level at its start, whatever its curve says, so the section before it has
    /// to end level.
    /// </summary>
    private static float SlopeAtStart(LevelSection section) => section.Kind.IsWall ? 0 : section.HillCurve.Keys[0].Out;

    /// <summary>Too many coins, cans or props close together. Each crowd is reported once, where it begins.</summary>
    private static IEnumerable<string> Crowds(List<LevelSection> sections)
    {
        // Totals of the previous group of three. A crowd is reported only when the total rises
        // above the limit: with 18, 23, 25, 19 and 21 coins in successive groups, the second and
        // the fifth are reported, but not the third.
        int coinsBefore = 0, fuelBefore = 0, propsBefore = 0;
        for (int i = 0; i < sections.Count; i++)
        {
            // Near the end of the track, a group shrinks to two sections and then to one.
            var near = sections.Skip(i).Take(3).ToList();
            int coins = near.Sum(section => section.m_coins.Count), fuel = near.Sum(section => section.m_fuel.Count),
                props = near.Sum(section => section.m_props.Count);
            if (coins > k_coinPool && coinsBefore <= k_coinPool)
                yield return $"{NameOf(sections[i])}: {coins} coins in this section and the next two. More than {k_coinPool} would appear late.";
            if (fuel > k_fuelPool && fuelBefore <= k_fuelPool)
                yield return $"{NameOf(sections[i])}: {fuel} cans of fuel in this section and the next two. More than {k_fuelPool} would appear late.";
            if (props > k_propsAtOnce && propsBefore <= k_propsAtOnce)
                yield return $"{NameOf(sections[i])}: {props} props in this section and the next two. More than {k_propsAtOnce} make the game slow.";
            coinsBefore = coins;
            fuelBefore = fuel;
            propsBefore = props;
        }
    }

    private static IEnumerable<string> FuelGaps(Track track)
    {
        // Begins at 0, as vehicles start there with a full tank. The finish is appended as a last
        // place, so a track without cans is checked, too. With cans at 300 and 900 and the finish
        // at 1300, only the 600 between the cans are reported.
        float last = 0;
        // A can's position counts from the start of its section, so the section's own start is
        // added to get the distance along the track.
        var places = track.m_levelSections.SelectMany(section => section.m_fuel.Select(fuel => section.m_startPos.X + fuel.m_position.X));
        foreach (float place in places.Append(track.GetLevelDistance()))
        {
            if (place - last > k_tank) yield return $"no fuel from {last:F0} to {place:F0}. Lay a can at least every {k_tank}.";
            last = place;
        }
    }
}
