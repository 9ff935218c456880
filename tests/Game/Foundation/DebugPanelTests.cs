/*
 * Works the developer panel through DebugHands, which lists the controls on show and uses one by
 * its section and number. Number 0 of the section "" opens the panel, and number 0 of a named
 * section is its heading, which opens or closes it. The first test fills a panel by hand, while
 * others open a whole game and add the developer tools to it. Use runs frames after each action,
 * so the list read next shows the result.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class DebugPanelTests
{
    /// <summary>
    /// Asks the current world anew on each use, so a world must be entered first. The list changes
    /// as sections open and close.
    /// </summary>
    private static List<DebugHands.Control> Controls => World.Current.Own<DebugHands>().Controls;

    [Fact]
    public void Sections_stand_in_their_order_and_one_that_fails_leaves_the_others_there()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        DebugPanel.RegisterSection("Lost", 1, static () => { });       // there is no panel yet
        DebugPanel.Get.IsEnabled = true;
        int presses = 0;
        DebugPanel.RegisterSection("Stunts", 90, () => presses += DebugGUI.Button("Fill") ? 1 : 0);
        DebugPanel.RegisterSection("Ads", 100, static () => { });
        DebugPanel.RegisterSection("Currency", 90, static () => throw new InvalidOperationException("Broke"));
        Use("", 0);
        Assert.True(DebugPanel.IsOpen);
        // The closed sections show just their headings. Currency stands before Stunts although it
        // has the same 90 and came later, and "Lost" is missing because it was registered too
        // early.
        Assert.Equal(["Currency", "Stunts", "Ads"], Controls.Where(control => control.Section != "").Select(control => control.Text));

        Use("Currency", 0);
        Use("Stunts", 0);
        Use("Stunts", 1);
        Assert.Equal(1, presses);
        // The message of the exception stands in the section in place of its controls, while the
        // button in Stunts has still worked.
        Assert.Contains(Controls, control => control is { Section: "Currency", Text: "Broke" });
    }

    /// <summary>Leaves out the control that writes into the content, and the one that would stop all other tests.</summary>
    [Theory]
    [InlineData(Game.k_homeScreenName, "Level")]
    [InlineData(Game.k_mapScreenName, "Stages")]
    [InlineData(Game.k_vehicleSelectScreenName, "Vehicles")]
    [InlineData(Game.k_multiplayerScreenName, "Challenges")]
    public void Every_control_of_every_section_can_be_used(string screen, string section)
    {
        using var game = HeadlessGame.Open(prepare: world => DeveloperTools.AddTo(world, showsButton: true));
        game.LetPlayerIn();
        game.Run(seconds: 1);
        bool isHome = screen == Game.k_homeScreenName;
        if (!isHome) Game.ScreenManager.SwitchTo(screen);
        game.Run(seconds: 1);
        Use("", 0);
        // The home screen goes through all sections it shows, another screen just through its own.
        // The names are copied into an array first, because using the controls changes the list.
        string[] sections = isHome ? [.. Controls.Where(control => control.Section != "").Select(control => control.Section)] : [section];
        Assert.Contains(section, Controls.Select(control => control.Section));
        foreach (string name in sections)
        {
            Use(name, 0);
            // Starts at 1 to leave the heading alone, which would close the section. The count is
            // taken again on each turn, since a control may add or remove others.
            for (int number = 1; number < Controls.Count(control => control.Section == name); number++)
                if (Controls.First(control =>
                    (control.Section, control.Number) == (name, number)) is { Kind: not "label", Text: not ("Write into its file" or "Measure") })
                    Use(name, number, "1");
            Use(name, 0);
        }
        // An error in a control needn't throw here, so the log tells whether one has failed.
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_race_can_be_entered_further_on_and_ended_at_once()
    {
        using var game = HeadlessGame.Open(prepare: world => DeveloperTools.AddTo(world, showsButton: true));
        game.LetPlayerIn();
        game.Run(seconds: 1);
        var level = Game.Level!;
        var truck = Game.Player.Truck!.TruckController!;
        Use("", 0);
        Use("Level", 0);
        Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
        game.Run(seconds: 2);
        level.StartRace();
        for (int i = 0; i < 3; i++) Press("Level", "Next Checkpoint");
        // Three presses lead to the third section that isn't open, which has index 2.
        float start = level.m_levelSections.FindAll(section => !section.Kind.IsOpen)[2].m_startPos.X;
        Assert.InRange(truck.PlayerPosition, start, start + 6);
        truck.RightInput = true;
        game.Run(seconds: 2);
        // The truck stood at most 6 past the start, so it must have driven at least 2 by itself. A
        // jump that left it stuck would fail here.
        Assert.True(truck.PlayerPosition > start + 8, $"From {start} it has come to {truck.PlayerPosition}.");

        // The second press comes when the race is already over and must change nothing about that.
        for (int i = 0; i < 2; i++)
        {
            Press("Level", "Finish Stage");
            Assert.True(level.PlayerHasFinished);
        }
    }

    [Fact]
    public void The_rival_of_the_chosen_race_of_the_day_can_be_asked_for()
    {
        const string Section = "Daily Ghosts";
        using var game = new Day().Open(prepare: static world => DeveloperTools.AddTo(world, showsButton: false));
        // Closes the loading popup when the answer arrives. The section is opened only after the
        // run that follows, when the challenges are there.
        Game.DailyChallengeManager.SyncChallenges(reset: false, static (_, _, _) => UILoadingPopup.Close());
        game.Run(1);
        Use("", 0);
        Use(Section, 0);
        Use(Section, 1);
        game.Run(1);
        Assert.Contains(Controls, static control => control is { Section: Section, Text: "Track: Forest1 - Difficulty: 0 - RequestId: 1 - ReplayCount: 1(1)" });
    }

    [Fact]
    public void Tuned_values_are_written_into_the_vehicles_file_and_all_else_stays()
    {
        string json = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "vehicles", "Vossik.json"));
        using var game = HeadlessGame.Open();
        var handling = Game.Player.Truck!.Data.Handling;
        // Writing back the values that were read must give the same text to the letter, including
        // spaces and order.
        Assert.Equal(json, VehicleTuning.Write(json, handling));
        // The expected text relies on the file holding exactly "midAirTorque": 17 with its comma.
        // If that value is changed in the file, Replace finds nothing and this check fails.
        Assert.Equal(json.Replace("\"midAirTorque\": 17,", "\"midAirTorque\": 20.5,"), VehicleTuning.Write(json, handling with { MidAirTorque = 20.5f }));
    }

    /// <summary>
    /// Finds the number of a button by its text. The section must be open already, otherwise First
    /// throws.
    /// </summary>
    private static void Press(string section, string button) =>
        Use(section, Controls.First(control => control.Section == section && control.Text == button).Number);

    /// <summary>
    /// Runs two frames after the action, so that callers can read Controls or the game's state
    /// straight away.
    /// </summary>
    private static void Use(string section, int number, string? value = null)
    {
        var world = World.Current;
        world.Own<DebugHands>().Use(section, number, value);
        world.Frame();
        world.Frame();
    }
}
