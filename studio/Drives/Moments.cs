/*
 * Plays a stage up to its last set piece and saves numbered screenshots from there. Each attempt
 * prepares its own race, and the component's OnFrame steers the truck while frames run without a
 * window. Once the truck reaches the place that FinaleOf finds, a window opens, and the Shoot
 * coroutine takes the pictures and asks the world to quit. An attempt that falls short returns
 * false, and the next day is tried.
 */
using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Each stage at its great moment, which is its last set piece: are any two mistaken for one another?</summary>
internal sealed class Moments : Component
{
    private const int k_between = 20;       // frames
    private const float k_patience = 200;

    /// <summary>
    /// Has to be set before the first frame runs, because OnFrame calls it without a check.
    /// </summary>
    private Action m_drive = null!;
    private string m_file = "";
    private int m_count;

    /// <summary>A good driver comes there unseen. Then there is a picture every two thirds of a second.</summary>
    public static void Shoot(string stage, string folder, int count, int quality)
    {
        Directory.CreateDirectory(folder);
        string vehicle = Drive.VehiclesOn(stage)[0];
        int level = Drive.PartsOn(stage);
        int[] parts = [level, level, level, level];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        for (int day = 1; !Shoot(stage, vehicle, parts, power, day, folder, count, quality); day++) { }
    }

    /// <summary>False when the driver doesn't come so far.</summary>
    private static bool Shoot(string stage, string vehicle, int[] parts, Power power, int day, string folder, int count, int quality)
    {
        using var race = Race.Prepare(stage, vehicle, parts, quality);
        using var visit = race.World.Enter();
        var moments = race.World.Create("Moments").Add<Moments>();
        moments.m_file = Path.Combine(folder, stage);
        moments.m_count = count;
        moments.m_drive = Skill.Excellent.Steer(race, power, day);
        for (float from = FinaleOf(race.Level); race.Truck.PlayerPosition < from; race.World.Frame())
            if (race.Truck.IsDead || race.Level.RaceTime > k_patience) return false;
        using var window = new Window(race.World, new WindowSetup { Title = stage, IsUncapped = true });
        race.World.Own<Pace>().Speed = 0;
        race.World.Own<Pace>().Ask(1);
        moments.Run(moments.Shoot());
        window.Run();
        return true;
    }

    protected override void OnFrame() => m_drive();

    /// <summary>
    /// Finds the last section whose piece begins with another word than these three, then goes back
    /// to the first section with the same origin number. If a road is number 7, a set piece in two
    /// sections 8 and the finish 9, the result is where the first 8 starts. The level needs at
    /// least one such piece.
    /// </summary>
    private static float FinaleOf(Level level)
    {
        var finale = level.m_levelSections.FindLast(
            section => section.m_origin.Piece is { } piece && piece.Split(' ')[0] is not ("finish" or "road" or "hop"))!.m_origin;
        return level.m_levelSections.Find(section => section.m_origin.Number == finale.Number)!.m_startPos.X;
    }

    private IEnumerator Shoot()
    {
        yield return null;
        for (int number = 1; number <= m_count; number++)
        {
            World.Screen.SaveScreenshot($"{m_file}-{number:00}.png");
            // As many frames as the loop below waits for; the two have to stay equal.
            World.Own<Pace>().Ask(k_between);
            for (int frame = 0; frame < k_between; frame++) yield return null;
        }
        World.WantsToQuit = true;
    }
}
