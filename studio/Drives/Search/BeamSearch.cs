using System.IO.Pipes;
using System.Text;

namespace BobbleRally.Studio;

/// <summary>
/// Finds the best drive that is possible at all, by trying. A copy of this process is an exact copy of the world in it, so the race divides at each
/// decision: every copy drives on for a moment in another manner, then the few that are ahead divide again, and the others end. Once a copy has crossed
/// the line, it still knows which pedals it has pressed since the start.
/// </summary>
internal sealed class BeamSearch : IDisposable
{
    private const int k_width = 3;              // copies that are ahead
    private const int k_frames = 45;            // from one decision to the next, and as many more as a flight lasts
    private const int k_longestFlight = 90;
    private const float k_lookahead = 0.8f;     // seconds: the faster copy will soon be ahead
    private const float k_alike = 0.03f;        // seconds
    private const float k_patience = 15;        // seconds behind a good driver
    private const int k_decisions = 300;        // four times as many as a race needs: where all copies are lost, going back to reserves takes hours
    private const long k_garbage = 64 << 20;    // bytes, many times as many as a race leaves

    // In each third of the time: a pedal whatever happens, or what a good driver thinks right.
    private static readonly Manner[] s_manners =
    [
        new(null, null, null), new(null, null, null) { IsCareful = true }, new(Pedal.Gas, Pedal.Gas, Pedal.Gas),
        new(Pedal.Gas, null, null), new(Pedal.None, null, null), new(Pedal.Brake, null, null),
        new(Pedal.Gas, Pedal.Gas, null), new(null, Pedal.None, null), new(null, Pedal.Brake, null),
    ];

    private readonly Race m_race;
    private readonly Driver m_bold, m_careful;
    private readonly SplitTimes m_splits;
    private readonly IReadOnlyList<AntennaSection> m_fuses;
    private readonly StringBuilder m_pedals = new();
    private readonly AnonymousPipeServerStream m_reports = new(PipeDirection.In);
    private readonly AnonymousPipeClientStream m_reporter;

    private int m_manner;

    public BeamSearch(string stage, string vehicle, int[] parts)
    {
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        m_splits = new SplitTimes(stage, vehicle, parts, power, day: 1);        // by then the code is translated, too, or each copy would have to do it
        m_race = Race.Prepare(stage, vehicle, parts, quality: 0);
        m_bold = new Driver(m_race.Level, m_race.Truck, power, 1, 1);
        m_careful = new Driver(m_race.Level, m_race.Truck, power, 1, 0.4f);
        m_fuses = m_race.Truck.Owner.FindAllBelow<AntennaSection>();
        m_reporter = new(PipeDirection.Out, m_reports.ClientSafePipeHandle);
    }

    public void Dispose()
    {
        m_reporter.Dispose();
        m_reports.Dispose();
        m_race.Dispose();
    }

    /// <summary>The best drive's time, and its pedal in each frame, as a digit. None when no drive gets there.</summary>
    public (float Time, string Pedals)? Run()
    {
        using var visit = m_race.World.Enter();
        // Collecting garbage begins with stopping all other threads. A copy has none, and would wait for them forever.
        if (!GC.TryStartNoGCRegion(k_garbage)) throw new InvalidOperationException("There isn't enough memory.");
        Copies.Start(Drive);
        List<Branch> ahead = [Branch.Hear(m_reports)];
        var reserves = new Stack<List<Branch>>();
        Branch? winner = null;
        for (int i = 0; i < k_decisions && (ahead is not [] || winner == null && reserves.TryPop(out ahead!)); i++)
        {
            var branches = Divide(ahead);
            if (winner is { } before) branches.Add(before);
            winner = branches.Where(branch => branch.HasFinished).OrderBy(branch => branch.Time).Cast<Branch?>().FirstOrDefault();
            var field = Rank(branches.FindAll(branch => !branch.HasFinished && HasChance(branch, winner)));
            ahead = field[..Math.Min(k_width, field.Count)];
            var reserve = ChooseReserve(field[ahead.Count..]);
            if (reserve is not []) reserves.Push(reserve);
            End(branches.Where(branch => branch != winner && !ahead.Contains(branch) && !reserve.Contains(branch)));
        }
        End([.. ahead, .. reserves.SelectMany(reserve => reserve)]);
        return winner is { } best ? (best.Time, HearPedals(best)) : null;
    }

    private List<Branch> Divide(List<Branch> ahead)
    {
        foreach (var branch in ahead) Copies.Call(branch.Process);
        return [.. Enumerable.Range(0, ahead.Count * s_manners.Length).Select(_ => Branch.Hear(m_reports))];
    }

    private static void End(IEnumerable<Branch> branches)
    {
        foreach (var branch in branches) Copies.End(branch.Process);
    }

    private bool HasChance(Branch branch, Branch? winner) => !branch.IsLost && LeadOf(branch) > -k_patience && !(branch.Time >= winner?.Time);

    /// <summary>Branches that are ahead come first. Two that do the same will go on doing the same, so one of them is enough.</summary>
    private List<Branch> Rank(List<Branch> branches) =>
    [
        .. branches.OrderByDescending(LeadOf).ThenBy(branch => branch.Manner)
            .DistinctBy(branch => (MathF.Round(branch.Angle / 15), MathF.Round(branch.Spin / 60), MathF.Round(LeadOf(branch) / k_alike))),
    ];

    // When all branches that are ahead come too fast to what lies there, slower ones go on.
    private static List<Branch> ChooseReserve(List<Branch> rest) =>
        rest.Count < k_width ? [] : [.. Enumerable.Range(1, k_width).Select(i => rest[i * rest.Count / k_width - 1])];

    /// <summary>In seconds.</summary>
    private float LeadOf(Branch branch) => m_splits.At(branch.X + k_lookahead * branch.Speed) - branch.Time;

    private string HearPedals(Branch winner)
    {
        Copies.Call(winner.Process);
        using var reader = new StreamReader(m_reports);
        return reader.ReadLine()!;
    }

    /// <summary>What each copy does: it drives on, tells how far it has come, and divides when it is called.</summary>
    private void Drive()
    {
        while (true)
        {
            Branch.Tell(m_reporter, Look());
            Copies.WaitForCall();
            if (m_race.Level.PlayerHasFinished) TellPedals();
            m_manner = Array.FindIndex(s_manners, _ => Copies.Make());
            if (m_manner < 0) Copies.Exit();
            DriveOn(s_manners[m_manner]);
        }
    }

    private void DriveOn(Manner manner)
    {
        var truck = m_race.Truck;
        var driver = manner.IsCareful ? m_careful : m_bold;
        for (int frame = 0; frame < k_frames || !truck.AreWheelsGrounded && frame < k_frames + k_longestFlight; frame++)
        {
            if (truck.IsDead || m_race.Level.PlayerHasFinished) return;
            // A branch that drives up to a raised bridge seems to be ahead of all that wait at the right place, and gets no further.
            if (manner.Thirds.ElementAtOrDefault(frame * manner.Thirds.Length / k_frames) is { } pedal && !driver.HasNoChoice) truck.Press(pedal);
            else driver.Drive();
            m_pedals.Append((int)truck.FindPressed());
            m_race.World.Frame();
        }
    }

    private Branch Look()
    {
        var truck = m_race.Truck;
        var body = m_race.Truck.RigidBodyNear;
        var level = m_race.Level;
        bool isLost = truck.IsDead || truck.FuelLevel <= 0 || m_fuses.Any(fuse => fuse.Primed || fuse.m_broken);
        return new Branch(Copies.Current, m_manner, isLost, level.PlayerHasFinished, body.Position.X, body.Velocity.X,
            MathF.IEEERemainder(body.Angle, 360), body.AngularVelocity, level.RaceTime);
    }

    private void TellPedals()
    {
        m_reporter.Write(Encoding.ASCII.GetBytes($"{m_pedals}\n"));
        Copies.Exit();
    }

    private sealed record Manner(params Pedal?[] Thirds)
    {
        public bool IsCareful { get; init; }
    }
}
