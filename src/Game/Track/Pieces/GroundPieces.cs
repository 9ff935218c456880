/*
 * Turns a few figures into the curves and coins of ground sections. Each curve starts at (0, 0) of
 * its own section, so its heights count from where the section before ended. Figures are read by
 * position without a check of their number, so callers must keep to the order that each method
 * uses. Hop and Waves are iterators and read theirs only when enumerated; the other methods build
 * their sections at once.
 */
using Engine;
using static BobbleRally.Lay;

namespace BobbleRally;

/// <summary>Pieces of nothing but ground.</summary>
internal static class GroundPieces
{
    /// <summary>Level road on which vehicles can land and settle before an obstacle.</summary>
    public static IEnumerable<SectionData> Road(float[] figures) =>
        [Hill([new CoinRow(0.4f * figures[0], 0.8f * figures[0], 3, Above: 1.6f)], new(0, 0), new(figures[0], 0))];

    /// <summary>A crest that makes every vehicle fly a little.</summary>
    public static IEnumerable<SectionData> Hop(float[] figures)
    {
        float height = figures[0];
        int number = (int)figures[1];
        // A height of 2 puts the lip at 16.8 and the landing at 38.8. The line dips to -0.4 there
        // and is back at 0 four later, so that hops can follow each other at the same level.
        float lip = 8 + 4.4f * height, landing = lip + 20 + height;
        for (int i = 0; i < number; i++)
            yield return Smooth([new CoinRow(lip - 2, lip + 13, 4, Above: 2.1f, Arch: 0.8f)],
                new(0, 0), new(8, 0), Lip(lip, height, 0.34f, -0.1f), new(landing, -0.4f), new(landing + 4, 0), new(landing + 10, 0));
    }

    /// <summary>Crests that become higher and higher. Two of them form a section.</summary>
    public static IEnumerable<SectionData> Waves(float[] figures)
    {
        const float Trough = 0.2f;
        int number = (int)figures[0];
        float height = figures[1];
        // The height at which the current section begins, measured from the start of the whole
        // piece. It is subtracted from each point because curves count from their own start. With
        // 3 crests and a height of 2, the first section has crests at 1.6 and 2 and ends at 0.2;
        // the second has one at 2.4 - 0.2 = 2.2 and ends at -0.2, which is level with the start of
        // the piece.
        float half = 11.5f + 1.7f * height, start = 0;
        for (int first = 0; first < number; first += 2)
        {
            List<CurveKey> line = first == 0 ? [new(0, 0), new(6, 0)] : [new(0, 0)];
            var coins = new List<CoinRow>();
            // An odd number leaves a single crest for the last section.
            for (int i = first; i < Math.Min(first + 2, number); i++)
            {
                // A single crest gets the middle share, and so exactly the given height; the
                // division would be 0 by 0.
                float crest = line[^1].Time + half - 0.5f, share = number == 1 ? 0.5f : i / (number - 1f);
                line.Add(new(crest, Exact.Lerp(0.8f, 1.2f, share) * height - start));
                line.Add(new(crest + half + 0.5f, (i == number - 1 ? 0 : Trough) - start));
                coins.Add(new CoinRow(crest - 1, crest + 11, number > 3 ? 3 : 4, Above: 2.2f, Arch: 0.8f));
            }
            yield return Hill([.. coins], [.. line]);
            start = Trough;
        }
    }

    public static IEnumerable<SectionData> Climb(float[] figures)
    {
        const float High = 16;
        // The climb averages a slope of 0.28: a height of 7 needs a length of 25.
        float height = figures[0], top = height / 0.28f;
        return [Hill([new CoinRow(top - 2, top + 8, height > High ? 2 : 4, Above: 1.6f)], new(0, 0), new(top, height), new(top + 10, height))];
    }

    public static IEnumerable<SectionData> Dive(float[] figures)
    {
        // After 6 of level road, the ground falls by one in three. A height of 5 puts the foot at
        // 21.
        float height = figures[0], foot = 6 + 3 * height;
        return [Hill([new CoinRow(6 + height, foot, 4, Above: 1.6f)], new(0, 0), new(6, 0), new(foot, -height), new(foot + 12, -height))];
    }

    /// <summary>Steps that lead down.</summary>
    public static IEnumerable<SectionData> Stairs(float[] figures)
    {
        const int Many = 3;
        int number = (int)figures[0];
        float height = figures[1];
        List<CurveKey> line = [new(0, 0), new(6, 0)];
        var coins = new List<CoinRow>();
        for (int i = 0; i < number; i++)
        {
            // Each step starts where the level run of the last one ended. With a height of 3, the
            // first lip is at 12, its foot at 24.6 and the next lip at 37.6. The lip rises 0.9
            // above its step before the ground drops.
            float lip = line[^1].Time + 6, foot = lip + 9 + 1.2f * height;
            line.AddRange([Lip(lip, 0.9f - i * height, 0.2f, -0.5f), new(foot, -(i + 1) * height), new(foot + 7, -(i + 1) * height)]);
            coins.Add(new CoinRow(lip + 2, lip + 12, number > Many ? 2 : 3, Above: 2.6f, Arch: 0.6f, Value: number > Many ? 2 : 1));
        }
        return [Smooth([.. coins], [.. line])];
    }

    /// <summary>A steep ramp on dry land. A vehicle turns over if the player accelerates all the way.</summary>
    public static IEnumerable<SectionData> Kicker(float[] figures)
    {
        float height = figures[0];
        float slope = figures[1];
        // The run-up is 1.9 times as long as a straight ramp of this slope, so it can start level
        // and be steep only at the edge. A height of 3 and a slope of 0.5 give 11.4 instead of 6,
        // and a lip at 21.4.
        float lip = 10 + 1.9f * height / slope, flight = 3.6f * height + 10;
        return
        [
            Smooth([new CoinRow(lip + 1, lip + 0.75f * flight, 6, Above: 3, Arch: 1.6f, Value: 2)],
                new(0, 0), new(10, 0), Lip(lip, height, slope, -0.1f), new(lip + flight, -height), new(lip + flight + 12, -height)),
        ];
    }

    /// <summary>A valley whose far side is a ramp.</summary>
    public static IEnumerable<SectionData> Pipe(float[] figures)
    {
        float depth = figures[0];
        float more = figures[1];
        float slope = figures[2];
        // The second section starts on the floor of the valley, so its top is depth + more, which
        // is only "more" above the way in. With 4, 2 and 0.6, the foot is at 10, the top at 6 and
        // the lip at 18.5.
        float foot = 2.5f * depth, lip = 4 + 1.45f * (depth + more) / slope, top = depth + more;
        return
        [
            Smooth([new CoinRow(foot - 4, foot + 5, 4, Above: 1.5f)], new(0, 0), new(foot, -depth), new(foot + 6, -depth)),
            Smooth([new CoinRow(lip + 1, lip + 18, 6, Above: 4.5f, Arch: 2.5f, Value: 2)],
                new(0, 0), Lip(lip, top, slope, -0.05f), Lip(lip + 8, top - 0.8f, -0.3f), new(lip + 38, top - 9), new(lip + 46, top - 9)),
        ];
    }

    public static IEnumerable<SectionData> Finish() =>
    [
        Hill([new CoinRow(6, 36, 5, Above: 1.6f)], new(0, 0), new(40, 0)),
        new SectionData(LevelSection.LevelSectionType.Checkpoint),
    ];
}
