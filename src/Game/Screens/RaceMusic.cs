using Engine;

namespace BobbleRally;

/// <summary>
/// Adapts the music to the race. It begins in a verse, steps back behind the race, gets louder when something happens and when the ghost is near,
/// and reaches its last refrain at the finish. Before a booster, it holds its breath. In a great jump, one long note takes its place.
/// </summary>
internal sealed class RaceMusic(AudioSource music, LongNote note)
{
    private const int k_verse = 8, k_half = k_verse / 2;                // bars
    private const float k_introduction = 10;                            // seconds in which the tune steps back behind the race
    private const float k_last = 20, k_overlap = 0.25f;                 // seconds before the finish, and for the transition to the refrain
    private const float k_rise = 5;                                     // seconds in which the motor becomes as loud as it gets
    private const float k_opening = 1.3f, k_refrain = 0.95f, k_finish = 1.05f;    // volumes
    private const float k_lively = 0.9f;                                // excitement
    private const float k_close = 12;                                   // metres from the ghost
    private const float k_breath = 1.2f, k_ramp = 45;                   // seconds before a booster, and metres behind it in which a loop may begin
    private const float k_swell = 0.5f, k_hush = 2.5f, k_landing = 12;  // changes of the volume per second

    private readonly Dictionary<Tune, int> m_begun = [];
    private readonly Excitement m_excitement = music.World.Own<Excitement>();
    private bool m_isComingBack;

    /// <summary>How often the tune has begun.</summary>
    public int CountOf(Tune tune) => m_begun.GetValueOrDefault(tune);

    /// <summary>To be called when the tune plays.</summary>
    public void Begin(Tune tune)
    {
        if (tune.Clip is { } clip) music.Position = FindBeginning(tune) * clip.Seconds / tune.Score.Bars;
        Rise();
    }

    /// <summary>The player has restarted the race. The music goes on, but not with the end of the tune.</summary>
    public void BeginAgain(Tune tune)
    {
        if (tune.Clip is { } clip && BarIn(0, tune.Score) is var bar && bar >= tune.Score.Soft)
            music.Skip((FindBeginning(tune) - bar) * clip.Seconds / tune.Score.Bars, k_overlap);
        Rise();
    }

    public void Follow(Score score)
    {
        var race = Game.Level is { IsInRace: true } level ? level : null;
        var truck = Game.Player.Truck?.TruckController is { IsDead: false } vehicle ? vehicle : null;
        float left = race == null ? k_last : SecondsLeft(race);
        if (left < k_last) LeadToRefrain(score);
        else if (race != null) LeaveSoftPart(score);
        note.Follow(race, race == null ? null : truck);
        // In a pause, players adjust the volume, so they have to hear the music.
        bool isPaused = music.World.Time.Scale == 0;
        Approach(race == null || truck == null || isPaused ? 1 : WantedBy(race, truck, left, IsSoft(BarIn(0, score), score)));
    }

    // Assumes that the player keeps the average speed so far. In the first half of the race, that is too uncertain.
    private static float SecondsLeft(Level race)
    {
        float length = race.GetLevelDistance(), position = race.PlayerPosition;
        return position > length / 2 ? race.RaceTime * (length / position - 1) : k_last;
    }

    // Jumps to the bar before the refrain when the present bar ends, unless the music is already there.
    private void LeadToRefrain(Score score)
    {
        float bar = music.Clip!.Seconds / score.Bars;
        int next = BarIn(2 * World.FrameSeconds, score), roll = score.Refrain - 1;
        if (next != BarIn(0, score) && next < roll) music.Skip((roll - next) * bar, k_overlap);
    }

    // The soft part before the last refrain is over as soon as something happens: the music goes back to where it was loud. After a silence, it never
    // returns with soft bars.
    private void LeaveSoftPart(Score score)
    {
        int next = BarIn(2 * World.FrameSeconds, score), verses = (next - score.Soft) / k_verse + 1;
        if (!IsSoft(next, score)) return;
        bool isLively = next != BarIn(0, score) && m_excitement.Now > k_lively;
        if (isLively || music.Gain == 0) music.Skip(-verses * k_verse * music.Clip!.Seconds / score.Bars, k_overlap);
    }

    /// <summary>The verses take turns, and after them their second halves. None is so late that the soft part would follow at once.</summary>
    private int FindBeginning(Tune tune)
    {
        int begun = CountOf(tune), halves = Math.Max(tune.Score.Soft / k_half - 1, 1), verses = (halves + 1) / 2, place = begun % halves;
        m_begun[tune] = begun + 1;
        return place < verses ? k_verse * place : k_verse * (place - verses) + k_half;
    }

    private void Rise()
    {
        music.Gain = k_opening;
        note.Begin();
    }

    private int BarIn(float seconds, Score score) => (int)((music.Position + seconds) / music.Clip!.Seconds * score.Bars) % score.Bars;

    private static bool IsSoft(int bar, Score score) => bar >= score.Soft && bar < score.Refrain;

    /// <param name="isSoft">The music needn't step back, or nobody would hear it on a calm road.</param>
    private float WantedBy(Level race, TruckController truck, float left, bool isSoft)
    {
        if (note.IsHanging) return 0;
        if (left < k_last) return BeforeFinish(left);
        if (IsBeforeFlight(race, truck)) return 0;
        bool isClose = race.OpponentPosition > k_close && MathF.Abs(race.OpponentPosition - race.PlayerPosition) < k_close;
        return isClose || isSoft ? 1 : MathF.Max(k_opening * (1 - race.RaceTime / k_introduction), m_excitement.Volume);
    }

    // The motor rises together with the music. Otherwise, the last refrain would drown what is special about the vehicle.
    private float BeforeFinish(float left)
    {
        m_excitement.Strike(MathF.Min((k_last - left) / k_rise, 1));
        return float.Lerp(k_finish, k_refrain, left / k_last);
    }

    private static bool IsBeforeFlight(Level race, TruckController truck)
    {
        float x = truck.PlayerPosition, ahead = x + k_breath * truck.RigidBodyNear.Velocity.X;
        foreach (var section in race.m_levelSections)
            if (section.m_type == LevelSection.LevelSectionType.Booster && section.m_startPos.X > x && section.m_startPos.X < ahead
                && !HasLoopBehind(race, section)) return true;
        return false;
    }

    // Into a loop, vehicles are pushed as well, but they don't fly.
    private static bool HasLoopBehind(Level race, LevelSection booster)
    {
        foreach (var section in race.m_levelSections)
            if (section.m_type == LevelSection.LevelSectionType.Loop && section.m_startPos.X - booster.m_endPos.X is >= 0 and < k_ramp) return true;
        return false;
    }

    // After a silence, the music returns at once when the vehicle lands hard, and more slowly otherwise.
    private void Approach(float wanted)
    {
        m_isComingBack = wanted == 0 || m_isComingBack && music.Gain < wanted;
        float rate = wanted == 0 ? k_hush : m_isComingBack ? float.Lerp(k_swell, k_landing, m_excitement.Now) : k_swell;
        float step = rate * music.World.Time.RealDelta;
        music.Gain += Math.Clamp(wanted - music.Gain, -step, step);
    }
}
