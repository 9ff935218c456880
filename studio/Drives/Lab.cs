#pragma warning disable
using System.Globalization;
namespace BobbleRally.Studio;

internal static class Lab
{
    // lab stages vehicles levels skills n
    public static void Print(string[] a)
    {
        string[] stages = a[0].Split(','), vehicles = a[1].Split(','), skills = a[3].Split(',');
        int[] levels = [.. a[2].Split(',').Select(x => int.Parse(x))];
        int n = int.Parse(a[4]);
        var powers = (from v in vehicles from l in levels select (v, l)).ToDictionary(k => k, k => new Power(k.v, Race.HandlingOf(k.v, [k.l, k.l, k.l, k.l])));
        foreach (var (k, v) in powers) if (Environment.GetEnvironmentVariable("TRACE") != null) Console.WriteLine($"{k} turn {v.Turn} fall {v.Fall}");
        var jobs = from s in stages from v in vehicles from l in levels from k in skills from seed in Enumerable.Range(1, n) select (s, v, l, k, seed);
        var res = jobs.ToArray().AsParallel().AsOrdered().WithDegreeOfParallelism(3).WithMergeOptions(System.Linq.ParallelMergeOptions.NotBuffered).Select(j =>
        {
            int[] parts = [j.l, j.l, j.l, j.l];
            Outcome o;
            int gas = 0, ground = 0;
            Action Count(Race race, Action drive) => () =>
            {
                drive();
                if (Environment.GetEnvironmentVariable("TRACE") is { } tr && tr.Split('-') is [var f, var t] && race.Truck.PlayerPosition > float.Parse(f) && race.Truck.PlayerPosition < float.Parse(t))
                {
                    var b = race.Truck.RigidBodyNear;
                    Console.WriteLine($"{race.Level.RaceTime:F2} x{b.Position.X:F1} y{b.Position.Y:F1} v{b.Velocity.X:F1},{b.Velocity.Y:F1} a{b.Angle:F0} w{b.AngularVelocity:F0} {(race.Truck.AreWheelsGrounded ? "G" : "-")}{(race.Truck.AreShellsGrounded ? "S" : "-")} {(race.Truck.RightInput ? "gas" : race.Truck.LeftInput ? "BRAKE" : "...")}");
                }
                if (race.Truck.AreWheelsGrounded) { ground++; if (race.Truck.RightInput) gas++; }
            };
            if (j.k == "gas") { int wait = j.seed; o = Race.Run(j.s, j.v, parts, race => () => race.Truck.RightInput = wait-- <= 0); }
            else
            {
                var skill = j.k switch { "clumsy" => Skill.Clumsy, "ordinary" => Skill.Ordinary, "excellent" => Skill.Excellent, _ => throw new ArgumentException(j.k) };
                o = Race.Run(j.s, j.v, parts, race => Count(race, new Driver(race.Level, race.Truck, powers[(j.v, j.l)], skill.Level, skill.NerveOn(j.seed), (ulong)j.seed).Drive));
            }
            return (j, o, gas / (float)Math.Max(ground, 1));
        });
        foreach (var g in res.GroupBy(r => (r.j.s, r.j.v, r.j.l)))
        {
            Console.Write($"{g.Key.s,-9}{g.Key.v,-12}{g.Key.l}");
            foreach (var k in g.GroupBy(r => r.j.k))
            {
                var fin = k.Where(r => r.o.HasFinished).ToList();
                Console.Write($" | {k.Key[..3]} {fin.Count}/{k.Count()} {(fin.Count > 0 ? fin.Average(r => r.o.Time).ToString("F1", CultureInfo.InvariantCulture) : "-"),5} g{k.Average(r => r.Item3) * 100:F0}%");
                string fails = string.Join(" ", k.Where(r => !r.o.HasFinished).GroupBy(r => $"{r.o.End[..Math.Min(4, r.o.End.Length)]}@{r.o.Distance / 10 * 10}").Select(e => $"{e.Key}{(e.Count() > 1 ? "x" + e.Count() : "")}"));
                if (fails != "") Console.Write($" [{fails}]");
            }
            Console.WriteLine();
        }
    }
}
