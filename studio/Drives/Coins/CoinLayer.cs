/*
 * Sends two crowds of drivers over each stage and writes one JSON file of coins for it. The first
 * crowd alone shapes the drawing, while the trips of both decide about values and prizes. Drawing,
 * Purse and Prizes work on the same list of trails and change it in place, so the calls in Lay
 * need their order: rows first, then the income to keep, then prizes, and thinning and pruning
 * last.
 */
using System.Globalization;
using System.Numerics;

namespace BobbleRally.Studio;

/// <summary>Lays the coins of stages along the flights that most drivers take, and prizes where only a good hand leads.</summary>
internal static class CoinLayer
{
    /// <summary>
    /// Each kind has at most 12 drivers, one per day, so days 501 to 512 and 701 to 712 don't
    /// overlap.
    /// </summary>
    private const int k_first = 501, k_again = 701;
    /// <summary>
    /// Of 24 ordinary drivers in both crowds, more than 2.4 have to take a coin, so three.
    /// </summary>
    private const float k_few = 0.1f;
    private const int k_stages = 3;         // at once: while one thinks, others drive

    /// <param name="folder">content/flights</param>
    public static void Lay(string[] stages, string folder)
    {
        Directory.CreateDirectory(folder);
        stages.AsParallel().WithDegreeOfParallelism(k_stages).ForAll(stage => Lay(stage, Path.Combine(folder, $"{stage}.json")));
    }

    private static void Lay(string stage, string file)
    {
        Crowd crowd = new(stage, k_first), others = new(stage, k_again);
        List<Trip> trips = [.. crowd.Trips, .. others.Trips], ordinary = trips.FindAll(trip => trip.Skill == Skill.Ordinary);
        var drawing = new Drawing(crowd);
        var trails = drawing.Trails;
        var purse = new Purse(ordinary, crowd.Track, trails);
        purse.Fill(drawing);
        // The income reached without prizes becomes the target, so that Hang and Trim make up for
        // what prizes add.
        purse.Settle();

        var prizes = new Prizes(drawing, purse, trips);
        prizes.Hang();
        purse.Trim(drawing);
        drawing.Spread();
        // Again, as thinned rows lie differently and may touch a prize.
        prizes.MakeRoom();

        // Coins that hardly any driver takes go, unless they are for the best.
        foreach (var trail in trails.Where(trail => !trail.IsFixed && !trail.IsPrize))
            trail.Keep(coin => (ordinary.Count(trip => trip.Takes(coin)) > k_few * ordinary.Count || prizes.IsForExcellent(coin))
                && others.Trips.Exists(trip => trip.Takes(coin)));
        // Before sorting, which reads the first place of each trail.
        trails.RemoveAll(trail => trail.Places is []);
        // A coin's value depends on its position in the row, and rows have become shorter.
        purse.Fill();
        trails.Sort((first, next) => first.Places[0].X.CompareTo(next.Places[0].X));
        Write(Describe(crowd.Track, trails), trails, file);
        Console.WriteLine($"{stage}: {purse}; {prizes}");
    }

    private static FlightData Describe(Track track, List<Trail> trails) =>
        new(track.Pieces, (int)track.GetLevelDistance(),
            [.. trails.SelectMany(trail => trail.Places.Zip(trail.Values, (place, value) => Describe(track, place, value)))]);

    private static Vector3 Describe(Track track, Vector2 place, int value)
    {
        var section = track.m_levelSections.Find(section => place.X < section.m_endPos.X) ?? track.m_levelSections[^1];
        return new Vector3(place.X, MathF.Round(place.Y - track.HeightOn(section, place.X), 1), value);
    }

    /// <summary>A row of coins in each line.</summary>
    private static void Write(FlightData data, List<Trail> trails, string file)
    {
        // Rows of 5 and 3 coins take 0..5 and 5..8, so trails must keep the order in which
        // Describe flattened them.
        int first = 0;
        var rows = trails.ConvertAll(
            trail => string.Join(", ",
                data.Coins[first..(first += trail.Places.Length)].Select(
                    coin => string.Create(CultureInfo.InvariantCulture, $"[{coin.X}, {coin.Y}, {coin.Z}]"))));
        File.WriteAllText(file, $"// Laid by studio/Drives -- flights.\n{{\n  \"pieces\": [{string.Join(", ", data.Pieces.Select(piece => $"\"{piece}\""))}],\n"
            + $"  \"length\": {data.Length},\n  \"coins\": [\n    {string.Join(",\n    ", rows)}\n  ]\n}}\n");
    }
}
