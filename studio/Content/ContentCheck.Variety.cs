/*
 * Keeps the stages from looking alike, by their obstacles and by the sights beside the road.
 * CheckVariety turns each stage into a line of obstacle pieces, counts how many stages share a
 * piece or a pair of neighbours, and compares each line with those of all stages before it.
 * CheckSights works on one built level and is called for each stage from the check of its track.
 * Both rely on KindOf, which reduces a piece to its name without the numbers.
 */
using Engine;

namespace BobbleRally.Studio;

// What stands between the ideas of the stages. A piece that could stand anywhere soon stands everywhere.
public sealed partial class ContentCheck
{
    private const int k_stagesWithPair = 4, k_stagesWithPiece = 15, k_gates = 15, k_timesSeen = 2;
    private const float k_apart = 50;
    private const float k_mostAlike = 0.5f;

    // They belong to no idea.
    private static readonly HashSet<string> s_ground = ["road", "hop", "waves", "climb", "dive", "finish"];

    private void CheckVariety()
    {
        var lines = Game.SetLibrary.Stages.ToDictionary(stage => stage.Data.Name, stage => ObstaclesOf(stage.Data));
        // Neighbours of the same kind make no pair. The numbers are left out here, while the next
        // check compares pieces with their numbers.
        ComplainOfMany(lines, k_stagesWithPair,
            line => line.Zip(line.Skip(1)).Where(pair => KindOf(pair.First) != KindOf(pair.Second))
                .Select(pair => $"{KindOf(pair.First)} before {KindOf(pair.Second)}"));
        ComplainOfMany(lines, k_stagesWithPiece, line => line);
        ComplainOfMany(lines, k_gates, line => line.Select(KindOf).Where(kind => kind == "drawbridge up"));
        // Each pair of stages is compared once, and the later one gets the complaint: with A, B
        // and C that is B with A, then C with A and B.
        foreach (var (stage, line) in lines)
            foreach (var (other, before) in lines.TakeWhile(pair => pair.Key != stage))
                Demand(AlikenessOf(line, before) <= k_mostAlike,
                    $"tracks/{stage}.json: {AlikenessOf(line, before):P0} of its obstacles stand in {other}, too. Let it have its own.");
    }

    private void ComplainOfMany(Dictionary<string, string[]> lines, int most, Func<string[], IEnumerable<string>> look)
    {
        // Distinct works within one stage, so a group's size is the number of stages with the
        // piece, however often each of them repeats it.
        foreach (var found in lines.SelectMany(line => look(line.Value).Distinct(), (line, what) => (Stage: line.Key, What: what)).GroupBy(found => found.What))
            Demand(found.Count() <= most,
                $"tracks: \"{found.Key}\" stands in {found.Count()} stages, and {most} are enough: {string.Join(", ", found.Select(each => each.Stage))}.");
    }

    private void CheckSights(StageData stage, Level level)
    {
        string file = $"tracks/{stage.Name}.json";
        var places = EnvironmentData.Find(World.Current, level.m_environmentType.Name)!.Places;
        var sights = level.Track.FindJourney().Sights;
        Demand(sights.Length > 0, $"{file}: it leads past nothing. Say what can be seen beside its pieces: \"see mill\".");
        foreach (var (name, times) in sights.CountBy(sight => sight.Place))
            Demand(times <= k_timesSeen, $"{file}: \"see {name}\" {times} times. Who has seen it twice knows it.");
        // A sight passes if it is unknown to the world, far off, or has a height above 0. Only the
        // others must keep away from boosters.
        foreach (var (x, name) in sights)
            Demand(!places.TryGetValue(name, out var place) || place.IsFarOff || place.Height > 0 || !IsShot(level, x),
                $"{file}: {name} stands beside a booster, where nobody has time for it.");
        // Far and near sights are measured apart, so a mountain may stand right behind a mill.
        // Names that the world doesn't have are dropped first, because looking them up would
        // throw. The distances need sights in the order of the road: a step back is negative and
        // fails.
        foreach (var line in sights.Where(sight => places.ContainsKey(sight.Place)).GroupBy(sight => places[sight.Place].IsFarOff))
            foreach (var ((x, place), (nextX, next)) in line.Zip(line.Skip(1)))
                Demand(nextX - x >= k_apart, $"{file}: from {place} to {next} it is only {nextX - x:F0}. One hides the other.");
    }

    // A loop has one, too, but takes its time.
    private static bool IsShot(Level level, float x)
    {
        // A booster from 100 to 110 counts for sights from 76 up to just before 110.
        const float Beside = 24;
        return level.m_levelSections.Exists(
            section => section is { m_type: LevelSection.LevelSectionType.Booster, m_origin.Piece: { } piece } && KindOf(piece).Split(' ')[0] != "loop"
            && section.m_startPos.X <= x + Beside && section.m_endPos.X > x);
    }

    private static float AlikenessOf(string[] line, string[] other)
    {
        // Every match is taken out of the copy, so a repeated piece counts only as often as both
        // lines have it. For a, a, b against a, b, c, d there are 2 matches, divided by the
        // shorter length 3, so 0.67, which is too much. The 1 keeps an empty line from dividing by
        // zero.
        var left = other.ToList();
        return line.Count(left.Remove) / (float)Math.Max(Math.Min(line.Length, other.Length), 1);
    }

    /// <summary>
    /// Parts without a piece and pieces of mere ground drop out, so two obstacles with only road
    /// between them count as neighbours.
    /// </summary>
    private static string[] ObstaclesOf(StageData stage) =>
        [.. LineOf(stage).Pieces.Select(part => part.Piece?.ToString()).OfType<string>().Where(piece => !s_ground.Contains(KindOf(piece)))];

    private static LevelData LineOf(StageData stage) =>
        World.Current.Resources.Find<LevelData>(Track.PathOf(stage.LevelName == "" ? stage.Name : stage.LevelName))!;

    /// <summary>
    /// Stops at the first word that doesn't begin with a letter: "drawbridge up 20" is of the kind
    /// "drawbridge up". Words must be parted by single blanks, since an empty word has no first
    /// letter.
    /// </summary>
    private static string KindOf(string piece) => string.Join(' ', piece.Split(' ').TakeWhile(word => char.IsAsciiLetter(word[0])));
}
