/*
 * Feeds the game saved data that is well formed but absurd, and checks that it still starts and
 * shows its screens. MakeRich plays a game that leaves many keys in user.dat, Change alters single
 * lines, Rewrite stores them, and Start opens the game, walks through it and returns the errors.
 * Change computes a new check value for each line, so that the altered text isn't turned away for
 * a wrong checksum. Other tests spoil device.json in the same way, or break the start itself.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;

namespace BobbleRally.Tests;

public sealed class SavedGameTests
{
    private static readonly string[] s_screens = [Game.k_homeScreenName, Game.k_mapScreenName, Game.k_vehicleSelectScreenName, Game.k_collectionScreenName];

    /// <summary>
    /// A saved game can contain anything, even with a valid checksum: somebody may have changed it, or a later version may use a key differently.
    /// </summary>
    [Theory]
    [InlineData("types", 'i')]
    [InlineData("types", 'f')]
    [InlineData("types", 's')]
    [InlineData("types", 'b')]
    [InlineData("types", 'x')]
    [InlineData("most", 'i')]
    [InlineData("least", 'i')]
    [InlineData("most", 'f')]
    [InlineData("least", 'f')]
    [InlineData("nothing", 'f')]
    [InlineData("most", 's')]
    [InlineData("least", 's')]
    public void The_game_starts_with_whatever_stands_in_the_saved_game(string change, char type)
    {
        using var folder = new TestFolder();
        MakeRich(folder);
        string[] lines = File.ReadAllLines(folder.FileOf("user.dat"));
        // The lines are in memory already, so the file can be overwritten. Select is lazy: Change
        // runs only when Rewrite joins the lines, inside the world it has entered.
        Rewrite(folder, lines.Select(line => Change(line, change, type)));
        var problems = Start(folder);
        Assert.Empty(problems);
    }

    /// <summary>The same for the settings of the machine, which anybody can edit. Counting up to such a number, the game would never end.</summary>
    [Theory]
    [InlineData("2147483647")]
    [InlineData("-2147483648")]
    [InlineData("NaN")]
    [InlineData("1E+38")]
    [InlineData("9999-12-31T23:59:59Z")]
    [InlineData("")]
    public void The_game_starts_and_ends_with_whatever_stands_in_the_settings_of_the_machine(string value)
    {
        using var folder = new TestFolder();
        string[] keys = ["NumLiveNotifications", "LiveNotificationID0", GameSettings.k_musicVol, GameSettings.k_sfxVol,
            Game.k_socialRefused, "upsell_offer_name_starter_time", "DeviceId"];
        // Each key gets the same value as a JSON string, numbers too. None of the values contains
        // a quote or a backslash, so nothing has to be escaped.
        File.WriteAllText(folder.FileOf("device.json"), $"{{{string.Join(',', keys.Select(key => $"\"{key}\":\"{value}\""))}}}");
        var clock = Stopwatch.StartNew();
        Assert.Empty(Start(folder));
        // The time includes the start, the visit to the screens and the closing of the game, as
        // Start disposes of it before it returns.
        Assert.InRange(clock.Elapsed, TimeSpan.Zero, Patience.Limit);
    }

    /// <summary>Otherwise, the program would wait forever for the first screen.</summary>
    [Fact]
    public void A_start_that_breaks_off_just_before_the_first_screen_has_failed()
    {
        using var game = HeadlessGame.Open(GameScenes.First);
        // Takes the screen manager away as soon as the shared scene is loaded, before anybody has
        // been let in.
        game.World.Scenes.Add(StageLoader.k_sharedScene, _ => Game.ScreenManager.Owner.Destroy());
        for (int frame = 0; frame < 300 && !GameRoot.HasFailed(game.World); frame++) game.World.Frame();
        Assert.Equal((true, false), (GameRoot.HasFailed(game.World), GameRoot.HasLetPlayerIn(game.World)));
    }

    /// <summary>
    /// The more keys the saved game has, the more of the game's reading code Change can reach;
    /// hence every truck, part and stage gets a value. This happens before the player is let in, so
    /// Visit already shows it.
    /// </summary>
    internal static void MakeRich(TestFolder folder)
    {
        using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path });
        foreach (var truck in Game.SetLibrary.Trucks)
        {
            truck.Unlock(sendAnalytics: false);
            foreach (var part in truck.UpgradeComponents) part.SetLevel(2, doEvent: false);
            Game.Currency.SetBalance(truck.CurrencyName, 1234);
        }
        foreach (var stage in Game.SetLibrary.Stages)
        {
            stage.IsUnlocked = stage.IsCompleted = true;
            stage.Runs = 3;
            stage.CurrentVehicleRuns = 2;
            stage.NumStars = 2;
            stage.BestVehicle = "Vossik";
            stage.CurrentVehicleBestDistance = stage.Data.Distance;
            stage.CurrentVehicleBestTime = 99.5f;
        }
        game.LetPlayerIn();
        game.Run(1);
        Visit(game);
    }

    /// <returns>The errors during the start.</returns>
    internal static List<string> Start(TestFolder folder)
    {
        using var game = HeadlessGame.Open(GameScenes.First, new WorldSetup { DataFolder = folder.Path });
        for (int frame = 0; frame < 300 && !GameRoot.HasLetPlayerIn(game.World); frame++) game.World.Frame();
        // Not being let in needn't leave an exception in the log. This line makes it count, with a
        // beginning that the filter below lets through. Visit is skipped, as it needs the screens
        // and a truck.
        if (!GameRoot.HasLetPlayerIn(game.World)) game.Log.Add("Error: nobody is let in");
        else Visit(game);
        // Other errors are left out: the game may complain about a bad value as long as it goes
        // on.
        return game.Log.FindAll(line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error: nobody", StringComparison.Ordinal));
    }

    private static void Visit(HeadlessGame game)
    {
        foreach (string screen in s_screens)
        {
            Game.ScreenManager.SwitchTo(screen);
            game.Run(0.7);
        }
        Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
        game.Run(0.5);
        game.Hold(Key.Right);
        game.Run(1);
        game.Release(Key.Right);
        Game.Level!.EndRun(Game.Player.Truck!.TruckController!, CauseOfDeath.Exploded);
        game.Run(2);
    }

    /// <summary>
    /// A line is the key, an equals sign, eight hex digits of check value, a comma, a letter for
    /// the type, and the text. In "Runs=", the sign is at 4, so the letter is at 14 and the text
    /// starts at 15. Lines without the sign are returned as they are; any other must reach at least
    /// to the letter.
    /// </summary>
    internal static string Change(string line, string change, char type)
    {
        int equals = line.IndexOf('=', StringComparison.Ordinal);
        if (equals < 0) return line;
        string key = line[..equals];
        char own = line[equals + 10];
        string text = line[(equals + 11)..];
        // Here each line keeps its text and gets another letter, so a word may claim to be a
        // number. The other changes keep the letter and replace the text, only in lines of the
        // given type.
        if (change == "types") own = type;
        else if (own == type) text = (type, change) switch
        {
            ('i', "most") => "2147483647",
            ('i', _) => "-2147483648",
            ('f', "most") => "3.402823E+38",
            ('f', "least") => "-Infinity",
            ('f', _) => "NaN",
            (_, "most") => new string('W', 5000),
            _ => "",
        };
        // The check value is made from key and new text but not from the letter. X8 always writes
        // eight digits, which keeps the offsets above valid.
        return string.Create(CultureInfo.InvariantCulture, $"{key}={Prefs.ComputeCheckValue(key, text):X8},{own}{text}");
    }

    internal static void Rewrite(TestFolder folder, IEnumerable<string> lines)
    {
        using var world = folder.NewWorld();
        using var visit = world.Enter();
        File.WriteAllText(folder.FileOf("user.dat"), string.Join('\n', lines) + "\n");
    }
}
