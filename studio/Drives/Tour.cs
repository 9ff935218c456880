using System.Collections;

namespace BobbleRally.Studio;

/// <summary>A whole race in small pictures, as a good driver sees it: is there always something to look at, and nothing that looks broken?</summary>
internal static class Tour
{
    private const float k_enough = 0.7f;        // of the stage
    private const int k_days = 4, k_most = 60, k_glance = 8;
    private const float k_abreast = 9;          // from a waymark to where its sight is in the middle of the picture

    /// <param name="frames">Between two pictures. 0: one of each sight that the stage leads past, which is its story.</param>
    public static void Shoot(string stage, string folder, int frames, int quality)
    {
        Directory.CreateDirectory(folder);
        var entry = new Entry(stage, Drive.VehiclesOn(stage)[0]);
        for (int day = 1; day <= k_days; day++)
        {
            foreach (string old in Directory.GetFiles(folder, $"{stage}-*.png")) File.Delete(old);
            using var race = entry.Prepare(quality);
            using var visit = race.World.Enter();
            var photographer = Photographer.Invite(race.World, entry.Steer(race, Skill.Excellent, day));
            photographer.Work(frames == 0 ? Look(race, photographer, Path.Combine(folder, stage))
                : Follow(race, photographer, Path.Combine(folder, stage), frames), width: 640, height: 360);
            if (race.Truck.CourseDistance > k_enough * race.Level.GetLevelDistance()) return;
        }
    }

    private static IEnumerator Follow(Race race, Photographer photographer, string file, int frames)
    {
        for (int number = 1; !IsOver(race) && number <= k_most; number++)
        {
            photographer.Take($"{file}-{number:00}");
            yield return photographer.Pass(frames);
        }
    }

    private static IEnumerator Look(Race race, Photographer photographer, string file)
    {
        foreach (var (number, sight) in race.Level.Track.FindJourney().Sights.Index())
        {
            if (IsOver(race)) yield break;
            while (!IsOver(race) && race.Truck.PlayerPosition < sight.X + k_abreast) yield return photographer.Pass(k_glance);
            photographer.Take($"{file}-{number + 1:00}");
            yield return photographer.Pass(1);
        }
    }

    private static bool IsOver(Race race) => race.Truck.IsDead || race.Level.PlayerHasFinished;
}
