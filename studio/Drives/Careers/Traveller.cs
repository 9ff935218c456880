using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// A player who plays on and on: sees only the game's screens, presses what they recommend, buys what they offer, and drives as well as
/// possible, a little better every day. A day has ten races, and begins at home.
/// </summary>
internal sealed class Traveller : Component
{
    private const float k_look = 0.3f, k_longestRace = 180;
    private const int k_racesInDay = 10;
    private const double k_stuck = 300;     // seconds between two races

    private readonly Dictionary<string, Power> m_powers = [];
    private readonly Dictionary<string, float> m_known = [];        // how far the traveller has been on each stage
    private Whims? m_whims;
    private Refusals? m_refusals;
    private Skill m_skill = null!;
    private Calendar m_calendar = null!;
    private UIEndOfRunScreen? m_noted;
    private bool m_isDayOver;
    private int m_seed, m_most;
    private double m_lastRace;

    public Journey Journey { get; private set; } = null!;
    public bool IsDone { get; private set; }

    private static ScreenBase? Screen => Game.ScreenManager.FocusedScreen;

    /// <param name="isCurious">Now and then the player presses something else.</param>
    /// <param name="refusals">Of each vehicle that is offered.</param>
    public static Journey Travel(Skill skill, int seed, int races, bool isCurious, int refusals)
    {
        var calendar = new Calendar();
        using var world = FirstRaces.Open(seed, quality: 0, calendar, new PromptService(calendar));
        using var visit = world.Enter();
        var traveller = Invite(world, calendar, skill, seed, races);
        if (isCurious) traveller.m_whims = new Whims(seed);
        if (refusals > 0) traveller.m_refusals = new Refusals(refusals);
        while (!traveller.IsDone)
        {
            world.Frame();
            calendar.Now += TimeSpan.FromSeconds(World.FrameSeconds);
        }
        traveller.Journey.End();
        return traveller.Journey;
    }

    private static Traveller Invite(World world, Calendar calendar, Skill skill, int seed, int races)
    {
        var traveller = world.Create("Traveller").Add<Traveller>();
        traveller.Owner.IsKept = true;
        traveller.m_skill = skill;
        traveller.m_calendar = calendar;
        traveller.m_seed = seed;
        traveller.Journey = new Journey(seed);
        traveller.m_most = races;
        traveller.Journey.Begin();
        traveller.Run(traveller.Play());
        return traveller;
    }

    private IEnumerator Play()
    {
        while (Journey.Races.Count < m_most)
        {
            while (Screen is not { HasTransitionedIn: true } && !IsStuck) yield return null;
            var seen = Screen;
            yield return Wait.RealSeconds(k_look);
            if (IsStuck)
            {
                var texts = Screen?.Owner.FindAllBelow<Label>().Select(label => label.Text) ?? [];
                Journey.StuckAt = $"{Screen?.GetType().Name}, {EventSystem.Current?.Selected?.Name}: {string.Join(" | ", texts)}";
                break;
            }
            if (Screen != seen) continue;
            if (seen is UIHudScreen race) yield return Race(race);
            else yield return Press(seen!);
        }
        IsDone = true;
    }

    private bool IsStuck => Time.RealNow > m_lastRace + k_stuck;

    private IEnumerator Press(ScreenBase screen)
    {
        if (screen is UIAgeGateScreen gate && !gate.m_playButton.IsThere()) gate.m_wheel.Turn(Newcomer.k_years);
        if (screen is UIHomeScreen) m_isDayOver = false;
        if (screen is UIEndOfRunScreen results)
        {
            if (results.State != UIEndOfRunScreen.EndState.Results) yield break;
            Note(results);
        }
        if ((m_refusals?.Find(screen, Journey.Races.Count) ?? m_whims?.Find(screen) ?? FindAdvice(screen)) is not { } advice
            || advice.Get<Selectable>() is not { IsInteractable: true }) yield break;
        Journey.NotePress(screen, advice.Name);
        yield return Hands.Click(advice);
    }

    /// <summary>What the game shows as chosen. Only a vehicle that is for sale catches the eye before that, where the gems suffice.</summary>
    private SceneObject? FindAdvice(ScreenBase screen) => screen switch
    {
        UIEndOfRunScreen results when m_isDayOver => results.m_homeButton.Owner,
        UIVehicleScreen { Unlock.UnlockVehicleButton.IsUsable: true } garage when Game.Player.SelectedTruck is { IsUnlocked: false } vehicle
            && vehicle.PurchaseCost <= Gems => garage.Unlock.UnlockVehicleButton.Owner,
        _ => Hands.FindAdvice(),
    };

    private static int Gems => Currency.GetBalance(Currency.k_premium);

    private IEnumerator Race(UIHudScreen screen)
    {
        var level = Game.Level!;
        var truck = Game.Player.Truck!;
        int day = Journey.Races.Count;
        string stage = level.Track.Name;
        float known = m_known.GetValueOrDefault(stage), furthest = 0;
        var driver = new Driver(
            level, truck.TruckController!, PowerOf(truck), m_skill.After(day).Level, m_skill.NerveOn(day), (ulong)(1000 * m_seed + day), known: known);
        double end = Time.Now + k_longestRace;
        Journey.NoteStart(level.StageInfo!);
        Hands.Hold(Pedal.Gas);
        while (Screen == screen && !level.HasRaceStarted) yield return null;
        while (Screen == screen && Time.Now < end && truck.TruckController is { } vehicle)
        {
            driver.Drive();
            furthest = MathF.Max(furthest, vehicle.PlayerPosition);
            Hands.Hold(vehicle.FindPressed());
            yield return null;
        }
        m_known[stage] = MathF.Max(known, furthest + Eyes.k_sight);
        Hands.Hold(Pedal.None);
        if (Screen == screen) truck.TruckController!.ForceAntennaBreak(0);        // the player gives up
        m_lastRace = Time.RealNow;
        m_noted = null;
    }

    /// <summary>Once for each race.</summary>
    private void Note(UIEndOfRunScreen results)
    {
        if (m_noted == results) return;
        m_noted = results;
        Journey.Note(results, Game.Level!);
        if (Journey.Races.Count % k_racesInDay != 0) return;
        m_isDayOver = true;
        m_calendar.Now += TimeSpan.FromDays(1);
    }

    private Power PowerOf(Truck truck)
    {
        string name = $"{truck.Name} {string.Join(' ', truck.UpgradeComponents.Select(part => part.Level))}";
        if (!m_powers.TryGetValue(name, out var power)) m_powers[name] = power = new Power(truck.Name, truck.Handling);
        return power;
    }

    internal sealed class Calendar : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(DateTime.UtcNow.Date.AddHours(18), TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
