namespace BobbleRally.Studio;

/// <summary>Where drives end, to the last bit. On every machine, and however the game was translated, that is the same place.</summary>
internal static class Ends
{
    public static void Print(string[] stages)
    {
        var drives = from stage in stages from vehicle in Drive.VehiclesOn(stage) select (stage, vehicle);
        foreach (string end in drives.AsParallel().AsOrdered().Select(drive => Find(drive.stage, drive.vehicle))) Console.WriteLine(end);
    }

    public static string Find(string stage, string vehicle)
    {
        string place = "";
        int[] parts = [.. Enumerable.Repeat(Drive.PartsOn(stage), 4)];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        var outcome = Race.Run(stage, vehicle, parts, race =>
        {
            var steer = Skill.Ordinary.Steer(race, power, day: 1);
            return () =>
            {
                steer();
                var body = race.Truck.RigidBodyNear;
                place = $"{body.Position.X:R} {body.Position.Y:R} {body.Angle:R}";
            };
        });
        return $"{stage} {vehicle} {outcome.End} {outcome.Time:R} {place}";
    }
}
