using Engine;

namespace BobbleRally.Studio;

/// <summary>One landing driven badly, well and masterly, in pictures: the dust alone has to tell them apart.</summary>
internal sealed class Landings : Component
{
    private const int k_days = 6, k_pictures = 4, k_between = 4;        // frames

    private Action m_drive = null!;

    /// <param name="from">The first flight that ends beyond it.</param>
    public static void Shoot(string stage, string folder, float from, int quality)
    {
        Directory.CreateDirectory(folder);
        string vehicle = Drive.VehiclesOn(stage)[0];
        int[] parts = [.. Enumerable.Repeat(Drive.PartsOn(stage), 4)];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        var hands = from skill in Skill.All from day in Enumerable.Range(1, k_days) select (Func<Race, Action>)(race => skill.Steer(race, power, day));
        var landings = hands.Append(race => () => race.Truck.RightInput = true).AsParallel().AsOrdered()
            .Select(hire => (Hire: hire, Worth: FindLanding(stage, vehicle, parts, hire, from))).Where(landing => landing.Worth != null).ToList();
        Shoot("badly", landings.MinBy(landing => landing.Worth));
        Shoot("well", landings.MinBy(landing => MathF.Abs(landing.Worth!.Value)));
        Shoot("masterly", landings.MaxBy(landing => landing.Worth));

        void Shoot(string name, (Func<Race, Action> Hire, float? Worth) landing)
        {
            Console.WriteLine($"{name}: {landing.Worth:F2}");
            using var race = Race.Prepare(stage, vehicle, parts, quality);
            Film(race, landing.Hire, from, Path.Combine(folder, $"{stage}-{name}"));
        }
    }

    protected override void OnFrame() => m_drive();

    /// <summary>What it was worth. None for a driver who doesn't come so far.</summary>
    private static float? FindLanding(string stage, string vehicle, int[] parts, Func<Race, Action> hire, float from)
    {
        using var race = Race.Prepare(stage, vehicle, parts, quality: 0);
        using var visit = race.World.Enter();
        return Fly(race, hire(race), from);
    }

    private static float? Fly(Race race, Action drive, float from)
    {
        float? found = null;
        race.Truck.TouchedDown += worth =>
        {
            if (race.Truck.PlayerPosition > from) found ??= worth;
        };
        for (float furthest = 0, since = 0; found == null && !race.Truck.IsDead && race.Level.RaceTime - since < 20; race.World.Frame())
        {
            drive();
            if (race.Truck.PlayerPosition > furthest + 1)
            {
                furthest = race.Truck.PlayerPosition;
                since = race.Level.RaceTime;
            }
        }
        return found;
    }

    private static void Film(Race race, Func<Race, Action> hire, float from, string file)
    {
        using var visit = race.World.Enter();
        var drive = hire(race);
        Fly(race, drive, from);
        var film = race.World.Create("Landings").Add<Landings>();
        film.m_drive = drive;
        using var window = new Window(race.World, new WindowSetup { Title = "Landings", IsUncapped = true });
        race.World.Own<Pace>().Speed = 0;
        race.World.Own<Pace>().Ask(1);
        film.Run(Series.Shoot(race.World, file, k_pictures, k_between));
        window.Run();
    }
}
