/*
 * Plays the game from its first screen like somebody who follows every recommendation. Invite
 * creates the component and starts the Play coroutine, which waits for a screen, reads it for a
 * while, and then either presses the advised element or hands a race to the Beginner. Diary,
 * Flips, Races and Lessons fill up on the way, and whoever runs the world's frames watches IsDone.
 */
using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>A player who has never seen the game, and presses what it recommends.</summary>
internal sealed class Newcomer : Component
{
    private const float k_reading = 1.5f, k_reach = 0.3f, k_longestRace = 180;

    internal const int k_years = 12;        // from where the wheel stands to the year of birth

    private Beginner m_driver = null!;
    private ScreenBase? m_seen;
    private int m_races;
    private double m_start;

    /// <summary>What the newcomer saw and did, and when.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>The races, from 1, with a flip.</summary>
    public List<int> Flips { get; } = [];

    public List<FirstRace> Races { get; } = [];

    /// <summary>Popups that explained something.</summary>
    public int Lessons { get; private set; }

    public bool IsDone { get; private set; }

    /// <summary>
    /// Looked up anew at each use, so the answer may change across any yield.
    /// </summary>
    private static ScreenBase? Screen => Game.ScreenManager.FocusedScreen;

    public static Newcomer Invite(World world, int seed, int races)
    {
        var newcomer = world.Create("Newcomer").Add<Newcomer>();
        newcomer.Owner.IsKept = true;
        newcomer.m_driver = new Beginner(seed, newcomer.Note);
        EventRouter.Global.Subscribe((_, stunt) => newcomer.NoteStunt((string)stunt!), UIEventCode.StuntStart);
        newcomer.Run(newcomer.Play(races));
        return newcomer;
    }

    private IEnumerator Play(int races)
    {
        m_start = Time.RealNow;
        while (true)
        {
            while (Screen is not { HasTransitionedIn: true }) yield return null;
            // Compared with the screen of the last round, so one that stays in focus is noted, and
            // counted as a lesson, only once.
            if (Screen != m_seen) Note($"sees {Screen.GetType().Name}");
            if (Screen != m_seen && Screen is UITutorialPopup) Lessons++;
            m_seen = Screen;
            yield return Wait.RealSeconds(k_reading);
            // The screen may have changed during the reading. A race starts at once in that case,
            // but another new screen is read first, before anything on it is pressed.
            if (Screen is UIHudScreen)
            {
                // Checked when the next race screen appears, not when the last race ends, so the
                // newcomer still goes through the screens that follow the last race.
                if (m_races == races) break;
                yield return Race();
            }
            else if (Screen == m_seen) yield return FollowAdvice();
        }
        IsDone = true;
    }

    private IEnumerator FollowAdvice()
    {
        // While the play button isn't there, the wheel is turned first; the advice is looked up
        // after that.
        if (Screen is UIAgeGateScreen gate && !gate.m_playButton.IsThere())
        {
            gate.m_wheel.Turn(k_years);
            yield return Wait.RealSeconds(k_reach);
        }
        // Without an element that can be pressed, nothing happens in this round. Play reads the
        // same screen once more and tries again.
        if (Hands.FindAdvice() is not { } advice || advice.Get<Selectable>() is not { IsInteractable: true }) yield break;
        yield return Press(advice);
    }

    private IEnumerator Press(SceneObject element)
    {
        Note($"presses {element.Name}");
        yield return Hands.Click(element);
    }

    /// <summary>
    /// Lasts until another screen takes the focus or 180 seconds of game time are over. Begin and
    /// End enclose the driving, so no pedal stays pressed in the menus.
    /// </summary>
    private IEnumerator Race()
    {
        m_races++;
        var screen = (UIHudScreen)Screen!;
        double end = Time.Now + k_longestRace;
        m_driver.Begin();
        while (Screen == screen && Time.Now < end)
        {
            yield return null;
            if (Game.Player.Truck!.TruckController is { } truck) m_driver.Drive(screen, truck, Time);
        }
        m_driver.End();
        NoteRace(Game.Level!, Game.Player.Truck!);
    }

    private void NoteRace(Level level, Truck truck)
    {
        // The exact metre finds the piece, but the text is rounded down to tens: a wreck at 437 m
        // is reported at 430 m. Equal ends then group together when FirstRaces counts them.
        int distance = (int)truck.CourseDistance;
        string end = level.PlayerHasFinished ? "finished"
            : $"{truck.TruckController?.CauseOfDeath} in {Studio.Race.PieceAt(level, distance)} at {distance / 10 * 10} m";
        Races.Add(new(level.StageInfo!.Name, level.PlayerHasFinished, end, Lessons, Game.Player.StuntTracker.XP));
        Note($"race {m_races} on {Races[^1].Stage}: {end} after {level.RaceTime:F0} s");
    }

    private void NoteStunt(string stunt)
    {
        // The race has already been counted when it begins, so the number starts from 1. Two flips
        // in one race add it twice.
        if (stunt is not ("StuntFlip" or "StuntBackFlip")) return;
        Flips.Add(m_races);
        Note($"flips at {Game.Player.Truck!.CourseDistance:F0} m");
    }

    private void Note(string what) => Diary.Add($"{Time.RealNow - m_start,6:F1} s  {what}");
}

/// <param name="End">How and where.</param>
/// <param name="Lessons">Popups that have explained something by then.</param>
/// <param name="StuntPoints">Towards the next stunt chest, after this race.</param>
internal sealed record FirstRace(string Stage, bool HasFinished, string End, int Lessons, float StuntPoints);
