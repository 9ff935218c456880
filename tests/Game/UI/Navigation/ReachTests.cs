using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

/// <summary>On every screen and popup, players without a pointer must reach everything that can be clicked.</summary>
public sealed class ReachTests
{
    private static readonly Key[] s_directions = [Key.Up, Key.Down, Key.Left, Key.Right];

    // In a race, the keys drive. The popup for the daily prize can't open without a prize.
    private static readonly string[] s_others = [Game.k_hudScreenName, "DailyRewardPopup"];

    [Fact]
    public void Keys_reach_every_button()
    {
        using var game = HeadlessGame.Open();
        game.LetPlayerIn();
        game.Run(1);
        var missed = new List<string>();
        foreach (string name in game.World.Templates.Names.Except(s_others).ToArray())
        {
            if (AnyScreen.Show(name) is not { } shown) continue;
            game.Run(3);
            missed.AddRange(FindPressable(game.World).Except(Walk(game)).Select(button => $"{name}: {UIUtils.GetPath(button)}"));
            (shown as PopupBase)?.ClosePopup();
            game.Run(1);
        }
        Assert.Empty(missed);
    }

    private static List<SceneObject> FindPressable(World world)
    {
        var hits = new List<Graphic>();
        return [.. world.FindAll<Selectable>().Cast<Selectable>().Where(IsPressable).Select(element => element.Owner)];

        bool IsPressable(Selectable element)
        {
            if (!element.IsUsable || element.Navigation.Mode == NavigationMode.None) return false;
            EventSystem.Current!.FindHits(element.Box.AreaOnCanvas.Center, hits);
            return EventSystem.FindTaker<Selectable>(hits.FirstOrDefault()?.Owner) == element.Owner;
        }
    }

    /// <summary>Presses every direction on every element that it reaches, beginning with the focused one.</summary>
    private static HashSet<SceneObject> Walk(in HeadlessGame game)
    {
        game.Tap(Key.Tab);
        var reached = new HashSet<SceneObject>();
        var next = new Queue<SceneObject>();
        Reach(EventSystem.Current!.Selected);
        while (next.TryDequeue(out var from))
            foreach (var key in s_directions)
            {
                EventSystem.Current.Select(from);
                game.Tap(key);
                Reach(EventSystem.Current.Selected);
            }
        return reached;

        void Reach(SceneObject? element)
        {
            if (element != null && reached.Add(element)) next.Enqueue(element);
        }
    }
}
