/*
 * Runs the map screen in a headless copy of the game and checks what a player meets there:
 * choosing stages, locks, purchases, the way on to another world and the leaderboard. Each test
 * opens its own game through OpenMap, which installs two worlds, sets progress and gems, and stops
 * on the map. The tests then feed clicks, keys or direct handler calls and let time pass with Run
 * before they look at the result. Much of the state is read and set through the static Game, so it
 * can only be touched after OpenMap has returned.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class MapTests
{
    [Theory]
    [InlineData("mouse", 0)]
    [InlineData("mouse", 5000)]
    [InlineData("keyboard", 0)]
    [InlineData("keyboard", 5000)]
    [InlineData("gamepad", 5000)]
    public void A_stage_is_chosen_on_the_map_and_driven_at_once_or_from_the_garage_when_something_can_be_bought_there(string hands, int gems)
    {
        // With Forest1 and Forest2 finished, the map opens on Forest3. The test then goes one
        // stage back, so that the stage driven at the end can only come from the player's choice
        // and not from the default.
        using var game = OpenMap(finished: 2, gems: gems);
        var map = game.Find<UIMapScreen>();
        Assert.Equal(("Forest3", gems > 0 ? "ONWARDS" : "PLAY"), (Chosen(map).Info!.Name, map.m_continueButton.Owner.Require<ButtonLook>().Caption!.Text));
        if (hands == "mouse")
        {
            game.Click(map.m_levelPanels[1].Owner);
            game.Run(1);
            game.Click(map.m_continueButton.Owner);
        }
        else
        {
            game.Tap(hands == "keyboard" ? Key.Left : Key.PadLeft);
            game.Run(1);
            Assert.Equal("Forest2", Chosen(map).Info!.Name);
            game.Tap(hands == "keyboard" ? Key.Enter : Key.PadA);
        }
        game.Run(1);
        if (gems > 0)
        {
            var garage = Assert.IsType<UIVehicleScreen>(Game.ScreenManager.TopScreen);
            // Enter and the pad's A button act on the selected object, so the garage button is
            // selected first; a click needs no selection.
            if (hands != "mouse") EventSystem.Current!.Select(garage.SelectButton.Owner);
            if (hands == "mouse") game.Click(garage.SelectButton.Owner);
            else game.Tap(hands == "keyboard" ? Key.Enter : Key.PadA);
            game.Run(1);
        }
        Assert.Equal((nameof(UIHudScreen), "Forest2"), (Game.ScreenManager.TopScreenName, Game.Level?.StageInfo?.Name));
        AssertNoErrors(game);
    }

    [Theory]
    [InlineData(Key.Right, Key.Left)]
    [InlineData(Key.PadRight, Key.PadLeft)]
    public void A_held_arrow_stops_at_the_end_of_a_world_and_the_next_press_leads_on(Key right, Key left)
    {
        using var game = OpenMap(finished: 0);
        // The tuple is evaluated from left to right, and each hold starts where the last one
        // ended. Two seconds of holding right end on Forest3, although Hills1 lies beyond it; only
        // the second press reaches Hills1. Holding left from there ends on Forest1.
        Assert.Equal(("Forest3", "Hills1", "Forest1"), (Hold(game, right), Hold(game, right), Hold(game, left)));

        static string Hold(HeadlessGame game, Key key)
        {
            game.Hold(key);
            game.Run(2);
            game.Release(key);
            game.Run(0.1);
            return Chosen(game.Find<UIMapScreen>()).Info!.Name;
        }
    }

    [Fact]
    public void Back_leads_home_with_the_chosen_stage_but_never_with_a_closed_one()
    {
        using var game = OpenMap(finished: 1);
        var map = game.Find<UIMapScreen>();
        game.Tap(Key.Right);
        game.Run(1);
        // One stage is finished, so Forest2 is open and Forest3 is not. The arrow can still choose
        // the closed stage, and the card then names the stage that has to be finished first.
        Assert.True(Chosen(map).IsLocked);
        Assert.Equal($"Finish “{map.m_levelPanels[1].DisplayName}” first.", map.Card.m_lockText.Text);
        // The closed Forest3 was chosen last, yet home shows Forest2, the last open choice.
        GoHome(game, "Forest2");
        Game.ScreenManager.SwitchTo(Game.k_mapScreenName);
        game.Run(1);
        map.OnLevelSelected(map.m_levelPanels[0]);
        GoHome(game, "Forest1");
        AssertNoErrors(game);
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void A_stage_that_was_bought_stays_open(int gemsBesideThePrice, bool isBought)
    {
        using var game = OpenMap(finished: 0);
        var map = game.Find<UIMapScreen>();
        // The balance is worked out from the panel's own cost, so the test holds at whatever
        // price. One gem short must leave the balance untouched and bring up UINotEnoughPopup; the
        // exact price must leave 0 and no popup.
        int gems = map.m_levelPanels[2].Cost + gemsBesideThePrice;
        Game.Currency.SetBalance(Currency.k_premium, gems);
        map.OnLevelSelected(map.m_levelPanels[2]);
        game.Run(1);
        game.Click(map.m_buyButton.Owner);
        game.Run(1);
        game.Click(Game.ScreenManager.TopPopup!.FirstSelectedUIObject!.Owner);
        game.Run(1);
        Assert.Equal((isBought ? 0 : gems, isBought ? "" : nameof(UINotEnoughPopup)),
            (Currency.GetBalance(Currency.k_premium), Game.ScreenManager.TopPopupName));
        // Only the refused purchase leaves a popup open, hence the null check. OnPrefsUpdated then
        // makes the map read the state again, which shows that the purchase outlasts a refresh.
        Game.ScreenManager.TopPopup?.ClosePopup();
        map.OnPrefsUpdated();
        Assert.Equal(!isBought, Chosen(map).IsLocked);
        Assert.Equal(isBought, Game.SetLibrary.Stages[2].IsOpen);
    }

    [Fact]
    public void A_world_that_was_bought_brings_its_vehicle_and_its_first_stage()
    {
        using var game = OpenMap(finished: 0, gems: 500);
        var map = game.Find<UIMapScreen>();
        var set = Game.SetLibrary.Sets[1];
        map.StepWorld(1);
        game.Run(1);
        // Looking at a locked world does not change the selected stage: the card speaks of the
        // second world while Forest1 stays selected. No stars have been earned, so all 7 required
        // ones are missing.
        Assert.Equal(("7 more stars and this world is yours.", "Forest1"), (map.Card.m_lockText.Text, Game.SelectedStage!.Name));
        game.Click(map.m_buyButton.Owner);
        game.Run(1);
        // The three popups follow each other with no Run in between, so each handler must open the
        // next popup before it returns. The 500 gems match the world's cost, which is why the
        // balance ends at 0.
        Assert.IsType<UISetUnlockPopup>(Game.ScreenManager.TopPopup).OnPurchaseButtonClicked();
        Assert.IsType<UIWorldOpening>(Game.ScreenManager.TopPopup).OnBackButton();
        Assert.IsType<UICarUnlock>(Game.ScreenManager.TopPopup).OnBackButton();      // the vehicle is there, even if the player closes the popup
        game.Run(2);
        Assert.Equal((0, false, true), (Currency.GetBalance(Currency.k_premium), set.IsLocked, set.Trucks[0].IsUnlocked));
        Assert.Equal((set.Stages[0], false), (Game.SelectedStage, Chosen(map).IsLocked));
        Assert.False(map.m_setPanels[0].Owner.IsActive);
        AssertNoErrors(game);
    }

    [Fact]
    public void A_world_without_its_vehicle_sells_no_stage_and_opens_as_soon_as_that_arrives()
    {
        using var game = OpenMap(finished: 0, gems: 500);
        var map = game.Find<UIMapScreen>();
        map.StepWorld(1);
        // Without a star requirement only the vehicle is still missing. The stage must stay locked
        // and offer no buy button until the popups have handed the vehicle over.
        Game.SetLibrary.Sets[1].StarRequirement = 0;
        map.OnPrefsUpdated();
        Assert.Equal((true, false), (Chosen(map).IsLocked, map.m_buyButton.Owner.IsActive));
        game.Run(2);
        Assert.IsType<UIWorldOpening>(Game.ScreenManager.TopPopup).OnEnterClicked();
        game.Run(2);
        Assert.IsType<UICarUnlock>(Game.ScreenManager.TopPopup).OnContinueButtonClicked();
        game.Run(2);
        Assert.Equal(("Hills1", false), (Chosen(map).Info!.Name, Chosen(map).IsLocked));
        AssertNoErrors(game);
    }

    [Fact]
    public void What_has_opened_since_is_chosen_and_counts_from_now_on()
    {
        using var game = OpenMap(finished: 0);
        Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);
        game.Run(1);
        // Only the first stage is marked as completed, and that while another screen is showing.
        // Returning to the map has to unlock Forest2, choose it and make it the selected stage.
        Game.SetLibrary.Stages[0].IsCompleted = true;
        Game.ScreenManager.SwitchTo(Game.k_mapScreenName);
        game.Run(2);
        var chosen = Chosen(game.Find<UIMapScreen>());
        Assert.Equal(("Forest2", true, false), (chosen.Info!.Name, chosen.Info.IsUnlocked, chosen.m_stone.IsClosed));
        Assert.Equal(chosen.Info, Game.SelectedStage);
    }

    [Fact]
    public void On_the_way_to_a_world_by_night_it_grows_dark()
    {
        using var game = OpenMap(finished: 0);
        var sky = game.Find<MapSky>();
        Assert.Equal(0, sky.Air.Lamps);
        game.Find<UIMapScreen>().StepWorld(1);
        float before = 0;
        // The light may take at most 90 frames of 1/30 s, which is 3 seconds. In each frame it
        // must not fall, nor rise by more than 0.3, so a sudden jump to night fails. If it never
        // reaches 1, the loop still ends and the last assertion fails.
        for (int frame = 0; before < 1 && frame < 90; frame++)
        {
            game.Run(1 / 30.0);
            Assert.InRange(sky.Air.Lamps, before, before + 0.3f);
            before = sky.Air.Lamps;
        }
        Assert.Equal((1f, sky.Air), (before, sky.Owner.FindAllBelow<Atmosphere>().Single().Air));
    }

    [Fact]
    public void A_new_medal_does_not_cover_the_way_to_the_next_world()
    {
        using var game = OpenMap(finished: 1);
        MedalNotice.Of(game.World).Show(Achievement.All.First().Name, read: static () => { });
        game.Run(1.5);
        var (notice, sign) = (AreaOf(game.World.FindObject("Notice")!), AreaOf(game.Find<UIMapScreen>().m_setPanels.Last().Owner));
        // The notice must lie wholly to the left of the last world sign and must not stick out of
        // the window on its left side.
        Assert.True(notice.Min.X >= 0 && notice.Max.X < sign.Min.X);

        static Rect AreaOf(SceneObject thing) => thing.Require<Box>().AreaInWindow;
    }

    /// <summary>
    /// Single throws when no panel or more than one is chosen, so each use also checks that exactly
    /// one stage is chosen.
    /// </summary>
    private static UIMapLevelPanel Chosen(UIMapScreen map) => map.m_levelPanels.Single(panel => panel.IsChosen);

    private static void GoHome(HeadlessGame game, string stage)
    {
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.Equal((nameof(UIHomeScreen), stage), (Game.ScreenManager.TopScreenName, Game.Level?.StageInfo?.Name));
    }

    private static void AssertNoErrors(HeadlessGame game) =>
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));

    [Theory]
    [InlineData("wheel")]
    [InlineData("drag")]
    [InlineData("keys")]
    [InlineData("stick")]
    public void A_board_begins_at_the_player_s_own_row_and_leads_up_to_the_first_friend(string hands)
    {
        using var game = OpenMap(finished: 1);
        var board = game.Find<UIMapScreen>().Card.m_leaderboard;
        var stage = Game.SetLibrary.Stages[0];
        stage.GetLeaderboard().Clear();
        // Four friends are entered but no row for the player; the board adds "You" itself. Of
        // these five rows three are seen at a time, so it starts at the bottom with Friend 3, and
        // the input has to bring it up by two rows.
        for (int place = 1; place <= 4; place++)
            stage.GetLeaderboard()
                .AddEntry(new() { Rank = place, Name = $"Friend {place}", Distance = stage.Data.Distance, IsFinished = true, TimeInSeconds = place });
        board.PopulateButtons(stage);
        Assert.Equal("Friend 3, Friend 4, You", Names());

        var input = game.World.Input;
        var area = board.Owner.Require<Box>().AreaInWindow;
        var middle = area.Min + area.Size / 2;
        input.FeedPointer(middle);
        game.World.Frame();
        if (hands == "wheel") input.FeedScroll(3);
        if (hands == "drag") game.Hold(Key.MouseLeft);
        if (hands == "keys") game.Tap(Key.PageUp);
        if (hands == "stick") input.FeedPad(PadAxis.RightY, 1);
        game.World.Frame();
        // The button went down in the frame before, with the pointer in the middle of the board.
        // Moving only now makes it a drag; both in one frame would leave no starting point.
        if (hands == "drag") input.FeedPointer(middle + new Vector2(0, 200));
        game.Run(1);
        Assert.Equal("Friend 1, Friend 2, Friend 3", Names());

        string Names() => string.Join(", ", board.Seen.Select(row => row.m_row.Name.Text));
    }

    /// <summary>
    /// Finished stages are counted from the start of the library: 2 completes Forest1 and Forest2.
    /// Progress, gems and the tutorial flags are set before the switch to the map, so that it opens
    /// with them and no first-time help gets in the way.
    /// </summary>
    private static HeadlessGame OpenMap(int finished, int gems = 0)
    {
        var game = HeadlessGame.Open(GameScenes.First, prepare: AddWorlds);
        game.Run(1.5);
        Game.Player.IsFirstTimeUser = false;
        for (int i = 0; i < 3; i++) UITutorialPopup.SetShown(i, 1);
        Game.Currency.SetBalance(Currency.k_premium, gems);
        foreach (var stage in Game.SetLibrary.Stages.Take(finished)) stage.IsUnlocked = stage.IsCompleted = true;
        Game.ScreenManager.SwitchTo(Game.k_mapScreenName);
        game.Run(2);
        return game;
    }

    private static void AddWorlds(World world)
    {
        world.Resources.Add("sets", new SetLibraryData(2,
        [
            new("SET_FOREST", EnvironmentType.Forest, Color.White, Color.White, [new("Vossik", 1, 0), new("Micro", 2, 1500)],
                ["Forest1", "Forest2", "Forest3"]),
            new("Hills", EnvironmentType.Canyon, Color.White, Color.White, [new("Buggy", 3, 3000)], ["Hills1"]) { StarRequirement = 7,
                Cost = 500, Map = "ForestNight" },
        ]));
        // Hills1 is a stage of its own, but borrows the level of Forest1, so the second world
        // needs no level made for the tests.
        world.Resources.Add("stages/Hills1", new StageData("Hills1", 900, []) { LevelName = "Forest1" });
    }
}
