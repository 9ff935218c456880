using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

/// <summary>
/// Presses every button on every screen and popup, with each device, slowly and quickly. The result must always be the same.
/// </summary>
public sealed class AnyHandsTests
{
    private enum Hands { Mouse, Keys, Gamepad, KeysThenMouse, MouseThenKeys }

    // Seconds until an impatient player presses again. Null for a calm one.
    private static readonly float?[] s_haste = [null, 0.05f, 0.15f, 0.3f];

    /// <summary>Elements that only select something, and the button that uses it. A click selects them, and so does moving the focus there.</summary>
    private static readonly Dictionary<string, string> s_choices = new() { ["Face"] = "Confirm", ["Stage"] = "Play" };

    [Fact]
    public void The_same_wish_leads_to_the_same_place()
    {
        var ways = (from hands in Enum.GetValues<Hands>() from again in s_haste select (Hands: hands, Again: again)).ToArray();
        var walks = ways.AsParallel().AsOrdered().Select(way => Walk(way.Hands, way.Again)).ToArray();
        var faults = (
            from i in Enumerable.Range(1, ways.Length - 1)
            from ends in walks[0].Zip(walks[i])
            where ends.First != ends.Second
            select $"{ways[i].Hands}, again after {ways[i].Again}: {ends.Second}\n    a calm mouse: {ends.First}").ToArray();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    private static List<string> Walk(Hands hands, float? again)
    {
        var rivalry = new Rivalry();
        foreach (var (question, answer) in new Day().Service.Answers) rivalry.Service.Answers[question] = answer;
        using var game = rivalry.Open();
        foreach (var stage in Game.SetLibrary.Stages.Take(4))
        {
            stage.IsUnlocked = true;
            stage.IsCompleted = true;
        }
        BraskSocial.Get.LogIn(Game.DeviceSocialProvider, bSilentLogInOnly: false);
        var walker = new Walker(game.World, hands, again);
        var ends = new List<string>();
        foreach (string place in game.World.Templates.Names.Except([Game.k_parentScreenName, Game.k_hudScreenName]).ToArray())
        {
            string[] elements = walker.GoTo(place);
            foreach (string element in elements)
            {
                if (element != elements[0]) walker.GoTo(place);
                ends.Add($"{place} {element}: {walker.Press(element)}");
            }
        }
        return ends;
    }

    private sealed class Walker(World world, Hands hands, float? again)
    {
        private const float k_settle = 0.6f;

        private readonly HashSet<(Selectable, MoveDirection)> m_deadEnds = [];

        private static ScreenManager Screens => Game.ScreenManager;
        private static Selectable? Focus => EventSystem.Current?.Selected?.Get<Selectable>();
        private static IEnumerable<Selectable> Elements => Screens.FocusedScreen!.Owner.FindAllBelow<Selectable>()
            .Where(element => element is { IsUsable: true, Navigation.Mode: not NavigationMode.None });

        /// <summary>Opens a screen or popup.</summary>
        /// <returns>The names of everything that can be pressed there.</returns>
        public string[] GoTo(string place)
        {
            GoHome();
            if (Screens.HasScreen(place))
            {
                if (Screens.TopScreen!.Owner.Name != place) Screens.SwitchTo(place);
            }
            else if (Screens.OpenPopup(place, AnyScreen.ContentOf(place)) == null) return [];
            Settle();
            return [.. Elements.Select(element => element.Owner.Name).Distinct()];
        }

        /// <summary>Presses an element.</summary>
        /// <returns>The state of the game afterwards.</returns>
        public string Press(string name)
        {
            if (Elements.FirstOrDefault(element => element.Owner.Name == name) is not { } element) return "not there any more";
            bool isChoice = s_choices.TryGetValue(name.Split(' ')[0], out string? then);
            if (isChoice)
            {
                element = Elements.Where(other => other.Owner.Name == name).Take(2).Last();
                if (!Choose(element)) return "no way there";
                Run(k_settle);
                element = Elements.First(element => element.Owner.Name == then);
            }
            if (hands == Hands.MouseThenKeys && !isChoice && Focus is not TextField { IsEditing: true }) Point(element);
            else if (hands != Hands.Mouse && !Reach(element)) return "no way there";
            Act(element);
            Settle();
            return $"{Screens.TopScreenName} {Screens.TopPopupName}, {EventSystem.Current?.Selected?.Name}; "
                + $"{Game.SelectedStage?.Name}, {Game.Player.Truck?.Name}, face {Game.Player.AvatarId}; {string.Join(' ', world.Own<List<string>>())}";
        }

        private void GoHome()
        {
            for (int i = 0; i < 9 && Screens.TopPopup is { } popup; i++)
            {
                popup.ClosePopup();
                Run(0.3f);
            }
            world.Time.Scale = 1;
            world.Own<List<string>>().Clear();
            if (Screens.TopScreen is UIHomeScreen) return;
            Screens.SwitchTo(Game.k_homeScreenName);
            Run(0.4f);
        }

        private bool Choose(Selectable element)
        {
            if (hands is not (Hands.Mouse or Hands.MouseThenKeys)) return Reach(element);
            Point(element);
            Press(Key.MouseLeft);
            return true;
        }

        private bool Reach(Selectable target)
        {
            m_deadEnds.Clear();
            for (int steps = 0; steps < 30 && Focus != target; steps++)
            {
                if (Focus is not { } here || FindWay(here, target) is not { } direction) return false;
                Key[] keys = hands == Hands.Gamepad ? [Key.PadLeft, Key.PadUp, Key.PadRight, Key.PadDown] : [Key.Left, Key.Up, Key.Right, Key.Down];
                Tap(keys[(int)direction]);
                if (Focus == here) m_deadEnds.Add((here, direction));
            }
            return Focus == target;
        }

        // Sliders and text fields may use some directions for themselves. The player then tries another way.
        private MoveDirection? FindWay(Selectable here, Selectable target)
        {
            var first = new Dictionary<Selectable, MoveDirection>();
            var open = new Queue<Selectable>([here]);
            while (open.TryDequeue(out var place))
                for (var direction = MoveDirection.Left; direction <= MoveDirection.Down; direction++)
                {
                    if (m_deadEnds.Contains((place, direction)) || place.FindNeighbour(direction) is not { } next) continue;
                    if (next == here || !first.TryAdd(next, place == here ? direction : first[place])) continue;
                    if (next == target) return first[next];
                    open.Enqueue(next);
                }
            return null;
        }

        private void Act(Selectable element)
        {
            if (hands is Hands.Mouse or Hands.KeysThenMouse) Point(element);
            Press(hands switch { Hands.Mouse or Hands.KeysThenMouse => Key.MouseLeft, Hands.Gamepad => Key.PadA, _ => Key.Enter });
        }

        private void Point(Selectable element)
        {
            var area = element.Box.AreaInWindow;
            world.Input.FeedPointer(area.Min + area.Size / 2);
            world.Frame();
        }

        private void Press(Key key)
        {
            Tap(key);
            if (again is not { } pause) return;
            Run(pause - 2 * World.FrameSeconds);
            Tap(key);
        }

        private void Tap(Key key)
        {
            world.Input.Feed(key, true);
            world.Frame();
            world.Input.Feed(key, false);
            world.Frame();
        }

        // Some screens, such as the results, need a moment until they can be used.
        private void Settle()
        {
            Run(0.2f);
            for (int frame = 0; frame < 120 && Screens.FocusedScreen is { HasTransitionedIn: false }; frame++) world.Frame();
            Run(k_settle);
        }

        private void Run(float seconds)
        {
            for (int frames = (int)MathF.Round(seconds / World.FrameSeconds); frames > 0; frames--) world.Frame();
        }
    }
}
