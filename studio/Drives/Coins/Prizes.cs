using System.Numerics;

namespace BobbleRally.Studio;

/// <summary>
/// Rows for whoever has learnt what the pedals do in the air: excellent drivers pass there, and those who only let go don't. They hang above
/// the usual flight or beyond its end, or lie behind a clean landing.
/// </summary>
internal sealed class Prizes
{
    private const int k_inRow = 4, k_fewest = 2, k_mostInWay = 2, k_everyFrame = 4;
    private const float k_apart = 3.4f, k_rowsApart = 50, k_fromOthers = 2.6f;
    private const float k_lowest = 1.3f, k_steepestTurn = 25;       // above the road; degrees from coin to coin
    private const float k_landing = 1.2f;                           // seconds behind the flight
    private const float k_leastTaken = 0.35f, k_leastGain = 0.15f;    // by a share of the excellent, and by how many fewer of those who let go
    private const float k_goesOn = 60, k_mostLost = 0.05f;          // units behind the row, and the share of its takers who may crash there
    private const float k_sign = 30;                                // from a red sign to where players have to stand
    private const float k_lead = 0.05f, k_mostWorth = 0.2f;        // of what those who let go bring home
    private const float k_thinnest = 10, k_missed = -0.2f;

    private static readonly float[] s_lifts = [-1, -0.5f, 0, 0.5f, 1, 1.5f, 2, 2.5f];

    private readonly Drawing m_drawing;
    private readonly Purse m_purse;
    private readonly List<Trip> m_all, m_excellent, m_lettingGo;
    private readonly List<Trail> m_rows = [];
    private readonly Dictionary<(int X, int Y), (float Taken, float Gain)> m_field = [];

    public Prizes(Drawing drawing, Purse purse, List<Trip> trips)
    {
        m_drawing = drawing;
        m_purse = purse;
        m_all = trips;
        m_excellent = trips.FindAll(trip => trip.Skill == Skill.Excellent);
        m_lettingGo = trips.FindAll(trip => trip.Skill == Skill.LettingGo);
    }

    /// <summary>How much more the excellent bring home than those who let go.</summary>
    public float Lead => m_purse.IncomeOf(m_excellent) / m_purse.IncomeOf(m_lettingGo) - 1;

    /// <summary>
    /// As many as it takes for a good hand to bring home more. If they are few, they are worth more, and rows that the excellent fly past
    /// end with no large coins, or get thinner.
    /// </summary>
    public void Hang()
    {
        float most = k_mostWorth * m_purse.IncomeOf(m_lettingGo);
        foreach (var row in FindRows())
        {
            if (m_rows.Count >= k_fewest && Lead > k_lead || m_rows.Count > 0 && Worth + m_purse.WorthOf(row) > most) break;
            m_rows.Add(row);
            MakeRoom(row);
            m_drawing.Trails.Add(row);
            m_purse.Fill();
        }
        for (int value = 2; value <= 3; value++)
            for (int coin = k_inRow - 1; coin >= 0; coin--)
                foreach (var row in m_rows)
                {
                    if (Lead > k_lead || Worth > most) break;
                    row.Values[coin] = value;
                    m_purse.Fill();
                }
        while (Lead < k_lead && FindMissed() is { } missed)
        {
            if (missed.IsPlain) missed.Thin();
            missed.IsPlain = true;
            m_purse.Fill();
        }
    }

    public override string ToString() => $"{m_rows.Count} prizes, with which the excellent bring home {Lead:P1} more than those who let go";

    /// <summary>Other coins that would touch a prize go, and with them what would be left of their row, if that is a single one.</summary>
    public void MakeRoom() => m_rows.ForEach(MakeRoom);

    /// <summary>Many of them take it.</summary>
    public bool IsForExcellent(Vector2 coin) => ShareOf(m_excellent, coin) > k_leastTaken;

    private float Worth => m_rows.Sum(m_purse.WorthOf);

    private void MakeRoom(Trail row)
    {
        foreach (var trail in m_drawing.Trails.FindAll(trail => !trail.IsPrize && Array.Exists(trail.Places, coin => IsInWay(coin, row.Places))))
        {
            trail.Keep(coin => !IsInWay(coin, row.Places));
            if (trail.Places.Length < 2) m_drawing.Trails.Remove(trail);
        }
    }

    private static bool IsInWay(Vector2 other, Vector2[] row) => Array.Exists(row, coin => Vector2.Distance(coin, other) < k_fromOthers);

    private Trail? FindMissed() =>
        m_drawing.Trails.FindAll(trail => trail is { Arc.IsRing: false } and ({ IsPlain: false } or { Apart: < k_thinnest, Places.Length: > k_inRow })
            && GainOf(trail.Places) < k_missed).MinBy(trail => GainOf(trail.Places));

    /// <summary>The best first, each far from those before it; at last those that disturb the silence before a great flight.</summary>
    private List<Trail> FindRows()
    {
        var rows = new List<Trail>();
        List<(Vector2 Place, bool IsFixed)> others =
        [
            .. m_drawing.Trails.SelectMany(trail => trail.Places.Select(coin => (coin, trail.IsFixed))),
            .. m_drawing.Crowd.Track.CansOf().Select(can => (can, true)),
        ];
        foreach (var (row, _) in Candidates().OrderBy(candidate => candidate.Row.Any(m_drawing.IsQuiet)).ThenByDescending(candidate => candidate.Gain))
        {
            if (rows.Exists(other => MathF.Abs(other.Places[0].X - row[0].X) < k_rowsApart)) continue;
            var inWay = others.FindAll(other => IsInWay(other.Place, row));
            if (inWay.Count <= k_mostInWay && !inWay.Exists(other => other.IsFixed) && GainOf(row) > k_leastGain && !LeadsAstray(row))
                rows.Add(new Trail(row, row.Length) { IsPrize = true });
        }
        return rows;
    }

    private IEnumerable<(Vector2[] Row, float Gain)> Candidates() =>
        from trip in m_excellent
        from arc in trip.Arcs
        where !arc.IsRing
        let end = arc.Begins + arc.Seconds + k_landing
        let way = trip.Steps.Where(step => step.Second >= arc.Begins && step.Second <= end).Select(step => step.Place).ToArray()
        from first in Enumerable.Range(0, way.Length / k_everyFrame)
        let places = Pick(way.AsSpan(first * k_everyFrame))
        where places.Length == k_inRow && IsSmooth(places)
        from lift in s_lifts
        let row = Array.ConvertAll(places, place => place + new Vector2(0, lift))
        let shares = Array.ConvertAll(row, SharesNear)
        let gain = shares.Average(share => share.Gain)
        where gain > k_leastGain && shares.Min(share => share.Taken) > k_leastTaken && row.All(IsOpen)
        select (row, gain);

    private static Vector2[] Pick(ReadOnlySpan<Vector2> way)
    {
        var row = new List<Vector2>();
        foreach (var place in way)
        {
            if (row.Count > 0 && Vector2.Distance(place, row[^1]) < k_apart) continue;
            row.Add(place);
            if (row.Count == k_inRow) break;
        }
        return [.. row];
    }

    private static bool IsSmooth(Vector2[] row)
    {
        for (int i = 2; i < row.Length; i++)
        {
            Vector2 before = row[i - 1] - row[i - 2], next = row[i] - row[i - 1];
            if (next.X <= 0 || Vector2.Dot(before, next) < MathF.Cos(float.DegreesToRadians(k_steepestTurn)) * before.Length() * next.Length()) return false;
        }
        return true;
    }

    /// <summary>Nothing stands or moves there, and nobody has to brake.</summary>
    private bool IsOpen(Vector2 coin)
    {
        var section = m_drawing.Crowd.SectionAt(coin.X);
        return !section.IsWhereToBrake() && !m_drawing.Crowd.SectionAt(coin.X + k_sign).IsWhereToBrake()
            && section.m_type is LevelSection.LevelSectionType.Hill or LevelSection.LevelSectionType.Ravine or LevelSection.LevelSectionType.Booster
            && coin.Y > m_drawing.Crowd.Track.HeightOn(section, coin.X) + k_lowest;
    }

    /// <summary>Too many who take the row don't get much further.</summary>
    private bool LeadsAstray(Vector2[] row)
    {
        var takers = m_all.FindAll(trip => Array.TrueForAll(row, trip.Takes));
        return takers.Count(trip => !trip.Outcome.HasFinished && trip.Furthest < row[^1].X + k_goesOn) > k_mostLost * takers.Count;
    }

    private float GainOf(Vector2[] row) => row.Average(coin => ShareOf(m_excellent, coin) - ShareOf(m_lettingGo, coin));

    /// <summary>In its neighbourhood, as thousands of places ask.</summary>
    private (float Taken, float Gain) SharesNear(Vector2 coin)
    {
        var place = (X: (int)MathF.Round(coin.X), Y: (int)MathF.Round(coin.Y * 2));
        if (!m_field.TryGetValue(place, out var shares))
        {
            var near = new Vector2(place.X, place.Y / 2f);
            float taken = ShareOf(m_excellent, near);
            m_field[place] = shares = (taken, taken - ShareOf(m_lettingGo, near));
        }
        return shares;
    }

    private static float ShareOf(List<Trip> trips, Vector2 coin)
    {
        var passed = trips.FindAll(trip => trip.Furthest > coin.X);
        return passed.Count == 0 ? 0 : passed.Count(trip => trip.Takes(coin)) / (float)passed.Count;
    }
}
