namespace BobbleRally.Studio;

/// <summary>
/// Any place of any race, in any vehicle and with any mascot, as players see it who have driven there from the start. Is it a picture that one
/// would hang on a wall?
/// </summary>
internal static class Glimpses
{
    private const int k_faces = 5;
    private const float k_start = 30, k_finish = 60;        // units: races begin and end alike

    /// <summary>The same number shows the same moment.</summary>
    public static void Shoot(int first, int last, string folder, int quality)
    {
        for (int number = first; number <= last; number++) Shoot(number, folder, quality);
    }

    private static void Shoot(int number, string folder, int quality)
    {
        var chance = new Random(number * 7919);         // neighbours would be alike
        string stage = chance.GetItems(Drive.Stages, 1)[0], vehicle = chance.GetItems(Drive.VehiclesOn(stage), 1)[0];
        int face = chance.Next(k_faces);
        string file = Path.Combine(folder, $"{number:000}-{stage}-{vehicle}");
        float end = Drive.LengthOf(stage) - k_finish;
        while (!Film.Shoot(stage, vehicle, file, from: float.Lerp(k_start, end, chance.NextSingle()), count: 1, frames: 1, quality, face, Film.k_wholeWay)) { }
        Console.WriteLine(file);
    }
}
