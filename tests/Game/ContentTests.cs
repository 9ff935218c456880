/*
 * Proves that the game's content passes ContentCheck, and that the check names mistakes which are
 * put into it on purpose. DemandComplaints copies the content to a temporary folder, swaps a piece
 * of text in each given file, runs the check once over the copy and looks for the expected words
 * among its complaints. The mistakes in s_mistakes are spread over rounds by Rounds and
 * MistakesOf, so that one costly run covers many files. Mistakes that would hide others get a run
 * of their own.
 */
using BobbleRally.Studio;

namespace BobbleRally.Tests;

public sealed class ContentTests
{
    private static readonly string s_content = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>
    /// Each entry names a file below the content folder, a text that must occur in it, what
    /// replaces it (nothing, if empty) and a part of the sentence that the check must then say.
    /// Every occurrence is replaced, also one at the start of a longer number or word. All entries
    /// of a round are in force together, so a mistake that keeps the check from reaching others
    /// belongs in A_mistake_that_hides_others_is_named_itself. An entry's place among those of its
    /// file decides its round.
    /// </summary>
    private static readonly (string File, string Sound, string Mistake, string Complaint)[] s_mistakes =
    [
        ("sets.json", "\"id\": 2", "\"id\": 3", "2 vehicles have the id 3"),
        ("ghosts/Forest1.json", "\"completedStage\": true", "\"completedStage\": false", "contradict"),
        ("ghosts/Forest1.json", "\"distance\": 553", "\"distance\": 12", "ghost 2 is no better"),
        ("ghosts/Forest1.json", "ghosts/Forest1-3", "ghosts/Forest3-3", "Forest3-3.ghost was recorded on another track"),
        ("ghosts/City18.json", "\"time\": 7", "\"time\": 8", "ordinary drivers win the last star at first sight"),
        ("tracks/City12.json", "\"drawbridge up", "\"tyres 5\", \"drawbridge up", "a PiggyBank hides the red sign of \"drawbridge up 0.2\""),
        ("upgrades.json", "{ \"cost\": 100,", "{ \"cost\": 0,", "Vossik, Engine: level 2 must have a price"),
        ("upgrades.json", "{ \"cost\": 3400, \"experience\": 380, \"steps\": 0.4 }", "", "level 20"),
        ("texts/en.json", "\"BUTTON_OK\": \"OK\",", "", "BUTTON_OK has no text"),
        ("texts/de.json", "Welt {0}", "Welt", "SET_NUMBER needs the same placeholders"),
        ("texts/nl.json", "\"BUTTON_CANCEL\"", "\"BUTTON_CANCLE\"", "texts/nl.json: 1 not translated yet, such as BUTTON_CANCEL."),
        ("core.json", "[\"ZH_CN\", \"ZH_SG\"]", "[\"PT_BR\", \"PT_PT\"]", "nobody gets PT, not even at home"),
        ("texts/ru.json", "\"Прокачать\"", "\"Прокaчать\"", "BUTTON_UPGRADE has another language's letters: Прокa"),
        ("texts/zh-tw.json", "升級", "升级", "another language's letters: 级"),
        ("texts/fr.json", "On attend…", "On attend...", "two kinds of ellipses"),
        ("texts/it.json", "finisci “{0}”", "finisci «{0}»", "two kinds of quotation marks"),
        ("texts/ja.json", "ジェムは", "宝石は", "GEMS_FROM has another word for \"gem\" than ジェム"),
        ("texts/ko.json", "{2:과|와}", "{2:와|과}", "MEDAL_UNLOCKALLSET has the particles 와|과. Take one of"),
        ("texts/fr.json", "pubs\u202f?", "pubs ?", "ADS_MESSAGE_TITLE has a mark that can stand alone on a line"),
        ("texts/pl.json", "wyzwać na pojedynek", "wyzwać", "MP_NO_RIVAL says \"wyzwać\""),
        ("texts/en.json", "Out of hearts", "Out of lives", "DAILY_VANTOR_LOSE has another word for \"heart\""),
        ("moods/CanyonRustRed.json", "[0.22, \"a04438\"]", "[0.22, \"f0cca0\"]", "CanyonRustRed.json: mesaCanyon has stripes"),
        ("vehicles/Micro.json", "\"taxi\"", "\"tram\"", "sounds/tram-engine"),
        ("prestige.json", "\"level\": 2", "\"level\": 4", "prestige.json, Vossik: level 2 is missing"),
        ("prestige.json", "e4eaf4", "d04a14", "prestige.json, Vossik: level 2 has the metal of the one before"),
        ("prestige.json", "\"Micro\"", "\"Mikro\"", "prestige.json: Micro is missing"),
        ("currencies.json", "\"Premium\", ", "", "Premium is missing"),
        ("tracks/ForestWaves.json", "[150, 0]]", "[150, 0, 0.3]]", "ForestWaves.json, section 1: it ends with a slope of 0.3"),
        ("tracks/ForestBrook.json", "[120, 0]]", "[120, 0], [10, 0]]", "ForestBrook.json, section 3: a hill needs a curve"),
        ("tracks/ForestBrook.json", "\"sections\"", "\"start\": { \"angle\": 10 }, \"sections\"",
            "ForestBrook.json, section 1: it begins with a slope of 0, but the start"),
        ("tracks/ForestBrook.json", "\"Taut\"", "\"Tight\"", "ForestBrook.json can't be read: line 7, bridge: it must be one of Off, Taut"),
        ("tracks/ForestBrook.json", "\"coins\": [", "\"coins\": [null, ", "ForestBrook.json can't be read: line 6, coins: null is no value"),
        ("tracks/ForestBrook.json", "[120, 0]", "[100000000, 0]", "ForestBrook.json can't be read: section 3 is endless"),
        ("tracks/ForestBrook.json", "\"sections\"", "\"append\": [\"../../etc\"], \"sections\"", "ForestBrook.json: it appends ../../etc, which isn't there"),
        ("effects.json", "\"bolt\"", "\"bold\"", "effects.json, explosion: there is no model bold"),
        ("worlds/Forest.json", "\"hay\"", "\"hey\"", "worlds/Forest.json: there is no model hey"),
        ("worlds/Forest.json", "\"forest-day\"", "\"forest-night\"", "sounds/place-forest-day.ogg: nobody needs it"),
        ("tracks/ProvingGround.json", "\"Forest\"", "\"Forrest\"", "ProvingGround.json: there is no world Forrest. Take one of Canyon, City, Forest"),
        ("worlds/Canyon.json", "\"track\": \"canyon\", ", "", "CanyonTrial.json: the Canyon can't be built yet"),
        ("tracks/ForestBrook.json", "\"width\": 12", "\"width\": 4", "ForestBrook.json, section 2: a bridge needs a ravine"),
        ("tracks/ForestPier.json", "\"offset\": -2", "\"offset\": 0", "ForestPier.json, section 2: its far edge is 2 above the platform"),
        ("tracks/ForestDrawbridge.json", "\"angle\": 18", "\"angle\": 180", "ForestDrawbridge.json, section 2: a drawbridge opens by 0 to 100"),
        ("tracks/ForestLift.json", "{ \"type\": \"PowerPulley\"", "{ \"type\": \"Booster\" }, { \"type\": \"PowerPulley\"",
            "ForestLift.json, section 3: a booster less than 60 before it"),
        ("tracks/ForestSeeSaw.json", "[50, 0]]", "[50, 0, 0.3]]", "ForestSeeSaw.json, section 2: the ground beside it must be level"),
        ("tracks/ForestCars.json", "\"CarCrushing\",", "\"CarCrushing\", \"carsLength\": 20,", "ForestCars.json, section 2: its parked cars take 30"),
        ("tracks/ForestCars.json", "\"CarCrushing\",", "\"CarCrushing\", \"cars\": 7,", "ForestCars.json, section 2: there is no arrangement 7"),
        ("tracks/ForestBall.json", "\"WreckingBall\",", "\"WreckingBall\", \"trigger\": 18,",
            "ForestBall.json, section 2: a wrecking ball's \"trigger\" is -60 to 0"),
        ("tracks/ForestBoulders.json", "\"BoulderBash\",", "\"BoulderBash\", \"width\": 40,", "ForestBoulders.json, section 2: a pit for boulders is"),
        ("tracks/ForestCatapult.json", "[50, 0]]", "[50, 0, 0.3]]", "ForestCatapult.json, section 2: the ground beside it must be level"),
        ("tracks/ForestWaves.json", "\"count\": 5", "\"count\": 25", "ForestWaves.json, section 1: 29 coins"),
        ("tracks/Forest10.json", "\"pieces\"", "\"cans\": 900, \"pieces\"", "no fuel from"),
        ("tracks/Forest1.json", "\"shot 16\"", "\"shot 160\"", "Forest1.json, piece 11, shot 160: its width is 160. Take 12 to 70"),
        ("tracks/Forest1.json", "\"shot 16\"", "\"shoot 16\"", "Forest1.json, piece 11, shoot 16: there is no such piece. Take one of road,"),
    ];

    /// <summary>
    /// There are as many rounds as the file with the most mistakes has entries. That is
    /// ForestBrook.json with seven, so the rounds are 0 to 6, and new entries are counted without a
    /// change here.
    /// </summary>
    public static TheoryData<int> Rounds => [.. Enumerable.Range(0, s_mistakes.GroupBy(static mistake => mistake.File).Max(static file => file.Count()))];

    // New texts may wait for their translations until the game is packed for players.
    [Fact]
    public void The_content_is_sound() => Assert.Empty(ContentCheck.Run(s_content, isForPlayers: false));

    // Several mistakes are tested at once, each in a file of its own: first the first mistake of every file, then the second one, and so on.
    [Theory]
    [MemberData(nameof(Rounds))]
    public void A_mistake_is_named_with_its_file(int round) => DemandComplaints(MistakesOf(round));

    /// <summary>
    /// These run one at a time. A vehicle or stage that is renamed in sets.json, for example,
    /// points to a file that isn't there, which can keep the check from looking at the rest.
    /// </summary>
    [Theory]
    [InlineData("sets.json", "Micro", "Wagon", "vehicles/Wagon")]
    [InlineData("sets.json", "Forest10", "Forest99", "stages/Forest99")]
    [InlineData("effects.json", "\"splash\"", "\"splish\"", "effects.json can't be read: line")]
    [InlineData("stages/Forest1.json", "\"distance\": 553,", "\"distance\": 600,", "the finish is at 553")]
    public void A_mistake_that_hides_others_is_named_itself(string file, string sound, string mistake, string complaint) =>
        DemandComplaints([(file, sound, mistake, complaint)]);

    /// <summary>
    /// Fails unless each mistake is named in some sentence. Further complaints are allowed, as one
    /// mistake can have several consequences.
    /// </summary>
    private static void DemandComplaints(List<(string File, string Sound, string Mistake, string Complaint)> mistakes)
    {
        // The mistakes go into a copy, so the content that other tests read stays as it is. The
        // folder goes away with the test.
        using var folder = new TestFolder();
        // A kind of file that the check comes to need has to be added here. Otherwise the copy
        // lacks it, and the check complains of that instead of the mistake.
        foreach (string kind in new[] { "*.json", "*.ogg", "*.wav", "*.png", "*.ttf", "*.ghost", "ground_*.glb", "README.md" })
            foreach (string name in Directory.EnumerateFiles(s_content, kind, SearchOption.AllDirectories)) CopyTo(folder, name);
        foreach (var (file, sound, mistake, _) in mistakes)
        {
            string path = folder.FileOf(file), text = File.ReadAllText(path);
            // If the content has changed and no longer holds this text, the replacement would do
            // nothing. This stops the test here, with the text that wasn't found, instead of later
            // with a complaint that seems to be missing.
            Assert.Contains(sound, text);
            // The comparison goes character by character, whatever the language of the machine,
            // which matters for the many scripts in the texts.
            File.WriteAllText(path, text.Replace(sound, mistake, StringComparison.Ordinal));
        }
        // Unlike the test of the sound content, this doesn't ask for leniency towards new texts:
        // the entry for texts/nl.json expects a missing translation to be named.
        var complaints = ContentCheck.Run(folder.Path);
        var missed = mistakes.FindAll(mistake => !complaints.Exists(sentence => sentence.Contains(mistake.Complaint, StringComparison.Ordinal)));
        // The message shows the mistakes that went unnamed beside all that was said, so a
        // complaint that was merely reworded is easy to spot.
        Assert.True(missed.Count == 0, $"Not named: {string.Join(", ", missed)}. Instead: {string.Join('\n', complaints)}");
    }

    /// <summary>
    /// Takes the entry at this place from each file that has so many. Round 1, for example, gets
    /// "Out of hearts" from texts/en.json, whose round 0 is BUTTON_OK, and skips the files with a
    /// single entry. The filter must come first, as ElementAt throws beyond the end.
    /// </summary>
    private static List<(string File, string Sound, string Mistake, string Complaint)> MistakesOf(int round) =>
        [.. s_mistakes.GroupBy(static mistake => mistake.File).Where(file => file.Count() > round).Select(file => file.ElementAt(round))];

    private static void CopyTo(TestFolder folder, string name)
    {
        string copy = folder.FileOf(Path.GetRelativePath(s_content, name));
        // Does nothing if the folder is there already, so it can be called for each file.
        Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
        File.Copy(name, copy);
    }
}
