/*
 * Keeps one table of commands, from which the console help, the Markdown page and the search for a
 * typed command are all derived. Find compares the first typed words with each command's name and
 * takes the longest name that fits, or gives null when none does. The row's Read then turns the
 * words behind the name into the Words that its Run takes, and Run answers with a number. Nothing
 * is kept between calls: Help and Page are put together anew at each reading, so a changed row
 * shows in both, though the page on disk changes only when the page command runs.
 */
namespace BobbleRally.Studio;

/// <summary>All that this program can be asked. The help and the page are made of it.</summary>
internal static class Commands
{
    /// <summary>
    /// Relative, like the content and artifacts folders in the table, so it is resolved against the
    /// current directory: commands have to be started from the root of the repository, or the page
    /// command fails or writes elsewhere. That command replaces the whole file with Page, so text
    /// added there by hand is lost the next time; it belongs in k_preface, in Page or in a row of
    /// the table.
    /// </summary>
    public const string k_page = "studio/Drives/README.md";

    /// <summary>
    /// Goes unchanged into both Help and Page, so it has to read well as plain text in a console
    /// and as Markdown; the backticks appear literally in the former. The indentation up to the
    /// closing quotes is not part of the text, and the empty line separates two paragraphs in
    /// Markdown. It explains the notation of the Takes texts, such as brackets and "=", for all
    /// commands at once, so a new notation or another kind of driver has to be described here by
    /// hand.
    /// </summary>
    private const string k_preface = """
        Words in brackets can be left out. A number is then the one behind "="; without a stage, all are meant, and without a vehicle, all or the one in which
        players come to a stage. Pictures have a quality from 0 to 2. They open a window, and lie in `artifacts` unless you name a folder.

        Drivers are "clumsy", "ordinary" or "excellent". Clumsy ones do nothing in the air. "letsgo" is excellent, but only lets go of the pedals there;
        "late" is ordinary and does so too late; "swapped" is ordinary, too, and has swapped the pedals in the options.
        """;

    /// <summary>
    /// The second text of a row is both shown to people and given to Words, and the lambda asks for
    /// values by the names in it, so a renamed word has to change in both places. A lambda with an
    /// int result passes it on as the answer; one without a result goes through Command's other
    /// constructor and answers 0. A name may have several words: "listen crash" fits both listen
    /// rows that begin so, and the longer name wins, so "bake best" can never mean a stage called
    /// best. In careers, loyal outweighs picky: int.MaxValue refusals, else 1, else 0.
    /// </summary>
    private static readonly Group[] s_groups =
    [
        new("Vehicles and tracks",
            new("table", "[VEHICLE ...]",
                "speed, acceleration and so on",
                words => Measurements.Print(words.Vehicles)),
            new("track", "TRACK VEHICLE ...",
                "when and how fast a good driver reaches each section, and how many drivers of each skill finish",
                words => Array.ForEach(words.Vehicles, vehicle => TrackDrive.Print(words["TRACK"], vehicle))),
            new("strangers", "[STAGE ...] [VEHICLE ...]",
                "how many of ten ordinary drivers finish who know only what the picture has shown: eight should at once",
                words => Strangers.Print(words.Entries)),
            new("unwarned", "[STAGE ...] [VEHICLE ...]",
                "who arrives without having seen the red sign, and how far away the danger was in the picture: eight of ten should",
                words => Unwarned.Print(words.Entries)),
            new("hostile", "DRIVES [FIRST=1]",
                "drivers who do what nobody should, anywhere: which runs neither go on nor end. `hostile 1 2317` tells of number 2317",
                words => Hostile.Print(words.Number("DRIVES"), words.Number("FIRST")))),
        new("Skill",
            new("gas", "[STAGE ...] [VEHICLE ...]",
                "where hands finish that hold or tap on the pedals and look at nothing: that should never be enough",
                words => LazyHands.Print(words.Entries)),
            new("mastery", "[STAGE ...] [VEHICLE ...]",
                "who finishes, and how far the excellent are ahead of those who only let go in the air: it should be 3 %",
                words => MasteryTable.Print(words.Entries)),
            new("try", "[STAGE ...] [VEHICLE ...]",
                "how many of thirty drivers win each star: of the excellent, 10 to 40 % should win the last. Twenty minutes for all",
                words => Trial.Print(words.Entries))),
        new("Recordings",
            new("length", "[STAGE ...]",
                "writes how long the track is into the stage's file",
                words => Array.ForEach(words.Stages, stage => Lengths.Write(stage, "content/stages"))),
            new("flights", "[STAGE ...]",
                "lays the coins in `content/flights`, where most drivers fly, and prizes where only a good hand leads. Half an hour for all",
                words => CoinLayer.Lay(words.Stages, "content/flights")),
            new("harvest", "[STAGE ...]",
                "what drivers of each skill collect, and how much more the excellent do than those who only let go in the air",
                words => Harvest.Print(words.Stages)),
            new("bake", "[STAGE ...]",
                "records the ghosts in `content/ghosts`",
                words => Array.ForEach(words.Stages, stage => Baker.Bake(stage, "content/ghosts", isOnlyBest: false))),
            new("bake best", "[STAGE ...]",
                "records only the strongest one of each stage",
                words => Array.ForEach(words.Stages, stage => Baker.Bake(stage, "content/ghosts", isOnlyBest: true))),
            new("daily", "[STAGE ...]",
                "records the rivals for the races of the day in `content/daily`",
                words => new DailyBaker("content/daily").Bake(words.Stages)),
            new("duels", "[STAGE ...]",
                "records the strongest run on each stage in `content/duels`, for the online service's own players",
                words => new DuelBaker("content/duels").Bake(words.Stages)),
            new("log", "[STAGE ...] [VEHICLE ...]",
                "records races from a player's first day to the best one, with which `studio/Content` checks the economy",
                words => Logbook.Write("studio/Content/races.json", words.All("STAGE"), words.All("VEHICLE")))),
        new("Players",
            new("newcomers", "[FIRST=1]",
                "how twenty people who are new to the game get on with its first stages",
                words => FirstRaces.Print(words.Number("FIRST"))),
            new("careers", "FIRST-LAST RACES [SKILL ...] [curious] [picky] [loyal]",
                "what players get when who press what the game recommends, and which prices to change. Picky ones refuse each vehicle once",
                words => Journeys.Print(words["FIRST-LAST"], words.Number("RACES"), words.All("SKILL"), words.Has("curious"),
                    refusals: words.Has("loyal") ? int.MaxValue : words.Has("picky") ? 1 : 0))),
        new("Pictures",
            new("film", "PLACE VEHICLE X PICTURES FRAMES [QUALITY=1]",
                "a drive from x on, on a stage or the `ProvingGround`, a picture every so many frames",
                words => Film.Shoot(words["PLACE"], words["VEHICLE"], $"artifacts/{words["PLACE"]}-{words["VEHICLE"]}",
                    words.Number("X"), words.Number("PICTURES"), words.Number("FRAMES"), words.Number("QUALITY")) ? 0 : 1),
            new("tour", "[FRAMES=0] [QUALITY=1] [STAGE ...]",
                "the whole drive of a good driver; with 0, one picture of each sight, which together should tell a story",
                words => Array.ForEach(words.Stages, stage => Tour.Shoot(stage, "artifacts/tours", words.Number("FRAMES"), words.Number("QUALITY")))),
            new("glimpses", "FIRST LAST [QUALITY=1]",
                "random moments of races: each should be worth looking at, with a vehicle that nobody has to search for",
                words => Glimpses.Shoot(words.Number("FIRST"), words.Number("LAST"), "artifacts/glimpses", words.Number("QUALITY"))),
            new("wrecks", "STAGE X MASCOT PICTURES [QUALITY=1]",
                "what players see after an accident beyond x; with a minus before it, the fuel runs out there",
                words => Wrecks.Shoot(words["STAGE"], "artifacts/wrecks",
                    words.Number("X"), words.Number("MASCOT"), words.Number("PICTURES"), words.Number("QUALITY"))),
            new("duel", "FOLDER ROUNDS [QUALITY=1]",
                "duels, from the list to the results",
                words => DuelFilm.Shoot(words["FOLDER"], words.Number("ROUNDS"), words.Number("QUALITY"))),
            new("screens", "FOLDER LANGUAGE [QUALITY=1] [SCREEN ...]",
                "every screen and popup: side by side, none may look as if it came from another game",
                words => Album.Shoot(
                    words["FOLDER"], Enum.Parse<LanguageCode>(words["LANGUAGE"], ignoreCase: true), words.Number("QUALITY"), words.All("SCREEN")))),
        new("Reproducibility and sound",
            new("exact", "[STAGE ...]",
                "where drives end, to the last bit: the same on every machine and with every compiler",
                words => Ends.Print(words.Stages)),
            new("repeat", "VEHICLE [RATE=60]",
                "where the same keys lead in a window with so many pictures per second, or without one (0)",
                words => KeyDrive.Print(words["VEHICLE"], words.Number("RATE"))),
            new("listen", "STAGE VEHICLE ...",
                "the sound of a race, with a separate file for each sound; [studio/sounds](../sounds/README.md) has scripts to judge them",
                words => Array.ForEach(words.Vehicles, vehicle => Listening.Record(words["STAGE"], vehicle))),
            new("listen crash", "STAGE SECONDS VEHICLE ...",
                "the same, but the vehicle explodes then",
                words => Array.ForEach(words.Vehicles, vehicle => Listening.Record(words["STAGE"], vehicle, words.Number("SECONDS")))),
            new("listen random", "RACES SEED",
                "so many random races",
                words => Listening.RecordRandom(words.Number("RACES"), words.Number("SEED"))),
            new("page", "",
                "writes this page",
                _ => File.WriteAllText(k_page, Page))),
    ];

    /// <summary>
    /// Each command takes two lines, its usage indented by two spaces and its description by six,
    /// as in "  hostile DRIVES [FIRST=1]". As every command ends with a line break, the one that
    /// joins the groups leaves an empty line between them, and the one before the preface does the
    /// same there. Usage trims its end, so a command that takes nothing, such as page, leaves no
    /// trailing space. Descriptions are printed as they stand, Markdown links included, because
    /// Page uses the same texts.
    /// </summary>
    public static string Help => string.Join('\n', s_groups.Select(group =>
        $"{group.Title}\n{string.Concat(group.Commands.Select(command => $"  {command.Usage}\n      {command.Does}\n"))}")) + $"\n{k_preface}";

    /// <summary>What stands in <see cref="k_page"/>.</summary>
    public static string Page => $"""
        # Drives

        Lets simulated drivers play, and tells what came of it: `dotnet run -c Release --project studio/Drives -- COMMAND`.
        [After a change](../README.md#after-a-change) says which commands to run when. This page is made of the table in `Commands.cs`.

        {k_preface}

        """ + string.Concat(s_groups.Select(group => $"\n## {group.Title}\n\n| Command | |\n| --- | --- |\n"
            + string.Concat(group.Commands.Select(command => $"| `{command.Usage}` | {command.Does} |\n"))));

    /// <summary>"listen crash" is another one than "listen".</summary>
    public static Command? Find(string[] typed) =>
        s_groups.SelectMany(group => group.Commands).Where(command => command.IsCalledBy(typed)).MaxBy(command => command.Name.Length);

    /// <summary>
    /// Only Help and Page care about groups: the title is a plain line in one and a second-level
    /// heading in the other, and the commands keep their order from the table. Find flattens all
    /// groups into one sequence, so a name has to be unique across the whole table, not just within
    /// its group; of two equal ones the first would win and the second could never be reached. A
    /// vertical bar in a usage or description would split the page's table cell.
    /// </summary>
    private sealed record Group(string Title, params Command[] Commands);
}
