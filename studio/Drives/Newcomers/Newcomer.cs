using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// A player who has never seen the game, presses what it recommends and holds the gas. When a finger points to the gas in the air, the newcomer does
/// what it says.
/// </summary>
internal sealed class Newcomer : Component
{
    private const float k_reading = 1.5f, k_reach = 0.3f, k_longestRace = 180, k_obedience = 0.8f;

    internal const int k_years = 12;        // from where the wheel stands to the year of birth
    private const int k_frog = 3;

    private readonly SeededRandom m_moods = new(0);
    private Hands m_hands = null!;
    private ScreenBase? m_seen;
    private bool m_isCurious;
    private float m_obedience;
    private int m_races;
    private double m_start;

    /// <summary>What the newcomer saw and did, and when.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>The races, from 1, with a flip.</summary>
    public List<int> Flips { get; } = [];

    /// <summary>Each race in its order, and whether it was finished.</summary>
    public List<(string Stage, bool HasFinished)> Races { get; } = [];

    public int GarageVisits { get; private set; }

    /// <summary>Popups that explained something.</summary>
    public int Lessons { get; private set; }

    /// <summary>Towards the first stunt chest, after the last race.</summary>
    public float StuntPoints { get; private set; }

    public bool IsDone { get; private set; }

    private static ScreenBase? Screen => Game.ScreenManager.FocusedScreen;

    /// <param name="isCurious">Chooses a face, and looks into the garage before there is anything to buy.</param>
    /// <param name="isStubborn">Holds the gas, whatever the game says in the air.</param>
    public static Newcomer Invite(World world, string device, int seed, int races, bool isCurious = false, bool isStubborn = false)
    {
        var newcomer = world.Create("Newcomer").Add<Newcomer>();
        newcomer.Owner.IsKept = true;
        newcomer.m_moods.Begin((ulong)seed);
        newcomer.m_hands = Hands.Of(device, world);
        newcomer.m_isCurious = isCurious;
        newcomer.m_obedience = isStubborn ? 0 : k_obedience;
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
            if (Screen != m_seen) Note($"sees {Screen.GetType().Name}");
            if (Screen != m_seen && Screen is UIVehicleScreen) GarageVisits++;
            if (Screen != m_seen && Screen is UITutorialPopup) Lessons++;
            m_seen = Screen;
            yield return Wait.RealSeconds(k_reading);
            if (Screen is UIHudScreen)
            {
                if (m_races == races) break;
                yield return Race();
            }
            else if (Screen == m_seen) yield return FollowAdvice();
        }
        IsDone = true;
    }

    private IEnumerator FollowAdvice()
    {
        if (Screen is UIAgeGateScreen { m_playButton.IsInteractable: false } gate)
        {
            gate.m_wheel.Turn(k_years);
            yield return Wait.RealSeconds(k_reach);
        }
        if (m_isCurious && Screen is UIChooseAvatarScreen faces && Game.Player.AvatarId == 0)
        {
            yield return Press(faces.m_faces[k_frog].Owner);
            yield break;
        }
        if ((FindCuriosity() ?? m_hands.FindAdvice(Screen!)) is not { } advice || advice.Get<Selectable>() is not { IsInteractable: true }) yield break;
        yield return Press(advice);
    }

    private SceneObject? FindCuriosity() => m_isCurious && GarageVisits == 0 && Screen is UIEndOfRunScreen results ? results.m_garageButton.Owner : null;

    private IEnumerator Press(SceneObject element)
    {
        Note($"presses {element.Name}");
        yield return m_hands.Click(element);
    }

    private IEnumerator Race()
    {
        m_races++;
        var race = (UIHudScreen)Screen!;
        double end = Time.Now + k_longestRace;
        m_hands.HoldGas(true);
        while (Screen == race && Time.Now < end)
        {
            yield return null;
            if (race.m_airFinger.IsThere()) yield return Obey(race);
            else if (race.m_brakeFinger.IsThere()) yield return LowerNose(race);
            else if (Game.Player.Truck!.TruckController is { AreWheelsGrounded: true }) m_hands.HoldGas(true);
        }
        m_hands.HoldGas(false);
        StuntPoints = Game.Player.StuntTracker.XP;
        Races.Add((Game.Level!.StageInfo!.Name, Game.Level!.PlayerHasFinished));
        Note($"race {m_races} on {Races[^1].Stage} is {(Races[^1].HasFinished ? "finished" : "lost")} after {Game.Level!.RaceTime:F0} s at {Game.Player.Truck!.CourseDistance:F0} m");
    }

    /// <summary>Reads what the finger says and does it, as late as people do. Not everybody cares about landing.</summary>
    private IEnumerator Obey(UIHudScreen race)
    {
        string word = race.m_airText.Text;
        bool isLanding = Game.Player.HasFlipped;
        Note($"reads {word} at {Game.Player.Truck!.CourseDistance:F0} m");
        bool isHold = word == BraskCore.Localise("RACE_NOW_HOLD");
        yield return Wait.RealSeconds(isHold ? m_moods.Between(0.25f, 0.7f) : m_moods.Between(0.3f, 0.9f));
        if (m_obedience > 0 && !isLanding || m_moods.Share() < m_obedience) m_hands.HoldGas(isHold);
        while (race.m_airFinger.IsThere() && race.m_airText.Text == word && Screen == race) yield return null;
    }

    /// <summary>Holds the brake until the finger has another word for it.</summary>
    private IEnumerator LowerNose(UIHudScreen race)
    {
        Note($"reads {race.m_brakeText.Text} at {Game.Player.Truck!.CourseDistance:F0} m");
        if (m_moods.Share() >= m_obedience)
        {
            while (race.m_brakeFinger.IsThere() && Screen == race) yield return null;
            yield break;
        }
        string word = race.m_brakeText.Text;
        yield return Wait.RealSeconds(m_moods.Between(0.3f, 0.9f));
        m_hands.HoldBrake(true);
        while (race.m_brakeFinger.IsThere() && race.m_brakeText.Text == word && Screen == race) yield return null;
        yield return Wait.RealSeconds(m_moods.Between(0.2f, 0.5f));
        m_hands.HoldBrake(false);
    }

    private void NoteStunt(string stunt)
    {
        if (stunt is not ("StuntFlip" or "StuntBackFlip")) return;
        Flips.Add(m_races);
        Note($"flips at {Game.Player.Truck!.CourseDistance:F0} m");
    }

    private void Note(string what) => Diary.Add($"{Time.RealNow - m_start,6:F1} s  {what}");
}
