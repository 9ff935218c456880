using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>A whole race in small pictures, as a good driver sees it: is there always something to look at, and nothing that looks broken?</summary>
internal sealed class Tour : Component
{
    private const float k_enough = 0.7f;        // of the stage
    private const int k_days = 4, k_most = 60, k_glance = 8;
    private const float k_abreast = 9;          // from a waymark to where its sight is in the middle of the picture

    private Race m_race = null!;
    private Action m_drive = null!;
    private string m_file = "";
    private int m_frames;

    /// <param name="frames">Between two pictures. 0: one of each sight that the stage leads past, which is its story.</param>
    public static void Shoot(string stage, string folder, int frames, int quality)
    {
        Directory.CreateDirectory(folder);
        string vehicle = Drive.VehiclesOn(stage)[0];
        int level = Drive.PartsOn(stage);
        int[] parts = [level, level, level, level];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        for (int day = 1; day <= k_days; day++)
        {
            foreach (string old in Directory.GetFiles(folder, $"{stage}-*.png")) File.Delete(old);
            using var race = Race.Prepare(stage, vehicle, parts, quality);
            using var visit = race.World.Enter();
            var tour = race.World.Create("Tour").Add<Tour>();
            tour.m_race = race;
            tour.m_file = Path.Combine(folder, stage);
            tour.m_frames = frames;
            tour.m_drive = Skill.Excellent.Steer(race, power, day);
            using var window = new Window(race.World, new WindowSetup { Title = stage, Width = 640, Height = 360, IsUncapped = true });
            race.World.Own<Pace>().Speed = 0;
            race.World.Own<Pace>().Ask(1);
            float end = 0;
            tour.Run(tour.Shoot(position => end = position));
            window.Run();
            if (end > k_enough * race.Level.GetLevelDistance()) return;
        }
    }

    protected override void OnFrame() => m_drive();

    private IEnumerator Shoot(Action<float> tell)
    {
        yield return null;
        var sights = m_race.Level.Track.FindJourney().Sights;
        for (int number = 1; IsUnderWay && number <= (m_frames == 0 ? sights.Length : k_most); number++)
        {
            while (m_frames == 0 && IsUnderWay && m_race.Truck.PlayerPosition < sights[number - 1].X + k_abreast)
                foreach (object? frame in Pass(k_glance)) yield return frame;
            World.Screen.SaveScreenshot($"{m_file}-{number:00}.png");
            foreach (object? frame in Pass(Math.Max(m_frames, 1))) yield return frame;
            tell(m_race.Truck.CourseDistance);
        }
        World.WantsToQuit = true;
    }

    private bool IsUnderWay => !m_race.Truck.IsDead && !m_race.Level.PlayerHasFinished;

    /// <summary>Only the last of these frames is drawn.</summary>
    private IEnumerable<object?> Pass(int frames)
    {
        World.Own<Pace>().Ask(frames);
        for (int frame = 0; frame < frames; frame++) yield return null;
    }
}
