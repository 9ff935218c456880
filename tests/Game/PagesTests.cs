using System.Text.RegularExpressions;
using BobbleRally.Studio;

namespace BobbleRally.Tests;

/// <summary>Checks the pages that explain the code: ARCHITECTURE.md, and the READMEs beside the code.</summary>
public sealed partial class PagesTests
{
    private static readonly string s_house = HousePlan.FindHouse();
    private static readonly string[] s_rooms = ["src", "studio", "tests"];

    [Fact]
    public void Pages_name_only_what_is_there()
    {
        var known = FilesIn("*.cs").SelectMany(file => Words().Matches(File.ReadAllText(file))).Select(word => word.Value).ToHashSet();
        string[] pages = [Path.Combine(s_house, "ARCHITECTURE.md"), .. FilesIn("README.md")];
        Assert.Empty(pages.SelectMany(page => FindMissing(page, known).Select(missing => $"{Path.GetRelativePath(s_house, page)}: {missing}")));
    }

    /// <summary>After a change, "studio/Drives -- page" writes it anew.</summary>
    [Fact]
    public void The_page_of_the_simulated_drivers_tells_what_they_can_be_asked() =>
        Assert.Equal(Commands.Page, File.ReadAllText(Path.Combine(s_house, Commands.k_page)));

    [Fact]
    public void Pages_name_only_questions_that_simulated_drivers_answer()
    {
        string[] pages = [Path.Combine(s_house, "ARCHITECTURE.md"), Path.Combine(s_house, "content/tracks/README.md"), .. FilesIn("README.md")];
        var asked = pages.SelectMany(page => Questions().Matches(File.ReadAllText(page))).Select(question => question.Value.Trim()).ToList();
        Assert.NotEmpty(asked);
        Assert.DoesNotContain(asked, question => Commands.Find(question.Split(' ')) == null);
        // Those to ask after a change are whole.
        foreach (Match question in WholeQuestions().Matches(File.ReadAllText(Path.Combine(s_house, "studio/README.md"))))
            Assert.NotNull(Commands.Find(question.Value.Split(' '))?.Read(question.Value.Split(' ')));
    }

    /// <summary>Each language tells players the same about racing friends, and names only buttons that they find in the game.</summary>
    [Fact]
    public void How_to_race_friends_is_told_in_every_language_with_the_names_of_the_games_buttons()
    {
        string pages = Path.Combine(s_house, "src/Desktop/Package/friends"), code = Path.Combine(s_house, "src/Game/Screens");
        string screens = string.Concat(Directory.EnumerateFiles(code, "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText));
        string[] english = PartsOf("en");
        Assert.All(english.Where(part => part[0] == '{'), button => Assert.Contains($"\"{button[1..^1]}\"", screens));
        using var game = HeadlessGame.Open();
        Assert.All(Localisation.Here.Settings.AvailableLanguages, language => Assert.Equal(english, PartsOf(language.ToLowerInvariant())));

        string[] PartsOf(string language) => [.. PagePart().Matches(File.ReadAllText(Path.Combine(pages, $"{language}.html"))).Select(part => part.Value)];
    }

    private static IEnumerable<string> FindMissing(string page, HashSet<string> known)
    {
        string text = Samples().Replace(File.ReadAllText(page), "");
        foreach (Match path in Paths().Matches(text))
            if (!IsThere(path.Groups["path"].Value, Path.GetDirectoryName(page)!)) yield return path.Groups["path"].Value;
        foreach (Match name in Names().Matches(text))
            if (!name.Groups["name"].Value.Split('.').All(known.Contains)) yield return name.Groups["name"].Value;
    }

    // Paths may begin at the page, at the top folder, or at src/Game, which ARCHITECTURE.md leaves out.
    private static bool IsThere(string path, string folder) =>
        new[] { folder, s_house, Path.Combine(s_house, "src/Game") }.Any(start => Path.Exists(Path.Combine(start, path)));

    private static IEnumerable<string> FilesIn(string pattern) => s_rooms
        .SelectMany(room => Directory.EnumerateFiles(Path.Combine(s_house, room), pattern, SearchOption.AllDirectories))
        .Where(file => !file.Split(Path.DirectorySeparatorChar).Any(part => part is "bin" or "obj"));

    [GeneratedRegex(@"(?<=studio/Drives -- )[a-z][^`#\n;]*")]
    private static partial Regex Questions();

    [GeneratedRegex(@"(?<=`\$ )[a-z][^`]*")]
    private static partial Regex WholeQuestions();

    [GeneratedRegex(@"\w+")]
    private static partial Regex Words();

    [GeneratedRegex("```.*?```", RegexOptions.Singleline)]
    private static partial Regex Samples();

    // Links, and paths in code such as `content/game.json`. Leaves out websites, generated files, and NAME.json, which stands for many files.
    [GeneratedRegex(@"\]\((?!http)(?<path>[^)#]+)[^)]*\)|`(?!artifacts|[^`]*(NAME|LANGUAGE))(?<path>(\.\./)*[A-Za-z][\w.-]*/[\w./-]*)`")]
    private static partial Regex Paths();

    // Beginnings of sections and lines, buttons, and what players have to type or to look for.
    [GeneratedRegex(@"<(h\d|p|li|tr|td|/\w+)>|\{\w+\}|<(code|b)>[^<]*[./][^<]*|14850")]
    private static partial Regex PagePart();

    // Types and their members, such as `Level` and `Time.Scale`.
    [GeneratedRegex(@"`(?<name>[A-Z][a-z][a-zA-Z]*(\.[A-Z][a-zA-Z]+)*)`")]
    private static partial Regex Names();
}
