using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace BobbleRally.Studio;

/// <summary>Which folder of src/Game uses which, read from the code itself. No folder may use what uses it, over however many corners.</summary>
public sealed class HousePlan
{
    private const string k_assembly = "BobbleRally.Game";      // so called, it sees what the foundation shows only to the game

    // As the project file asks for them.
    private static readonly string[] s_usings =
        ["System", "System.Collections.Generic", "System.IO", "System.Linq", "System.Net.Http", "System.Threading", "System.Threading.Tasks"];

    private readonly string m_source;
    private readonly SortedDictionary<(string From, string To), SortedSet<string>> m_uses = [];

    private HousePlan(string source) => m_source = source;

    public IReadOnlyList<string> Folders { get; private set; } = [];

    public static HousePlan Read()
    {
        var plan = new HousePlan(Path.Combine(FindHouse(), "src", "Game"));
        plan.ReadCode();
        return plan;
    }

    /// <summary>The folder that holds all of this.</summary>
    public static string FindHouse()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "BobbleRally.slnx"))) return folder.FullName;
        throw new DirectoryNotFoundException("The plan is read from the source code, which isn't here.");
    }

    /// <summary>"File.cs: what it uses of the other folder".</summary>
    public IEnumerable<string> UsesOf(string from, string to) => m_uses.GetValueOrDefault((from, to)) ?? [];

    /// <summary>Folders that can't be put into an order, because each uses the next and the last the first. Empty when all is well.</summary>
    public IReadOnlyList<string> FindCycle()
    {
        var left = Folders.Except(Order()).ToList();
        if (left.Count == 0) return [];
        var way = new List<string> { left[0] };
        while (true)
        {
            string next = left.First(folder => m_uses.ContainsKey((way[^1], folder)));
            int met = way.IndexOf(next);
            if (met >= 0) return way[met..];
            way.Add(next);
        }
    }

    /// <summary>What ARCHITECTURE.md has in another order than the code: each line a use of a folder further down.</summary>
    public IEnumerable<string> FindUsesAgainstPage()
    {
        var listed = File.ReadLines(Path.Combine(FindHouse(), "ARCHITECTURE.md"))
            .SkipWhile(line => !line.StartsWith("Inside of `src/Game`", StringComparison.Ordinal))
            .SkipWhile(line => line != "```").Skip(1).TakeWhile(line => line != "```").Select(line => line.Split('/')[0]).ToList();
        foreach (string missing in Folders.Except(listed)) yield return $"{missing} isn't listed";
        foreach (var (from, to) in m_uses.Keys)
            if (listed.IndexOf(to) > listed.IndexOf(from)) yield return $"{from} uses {to}, which stands below";
    }

    public override string ToString()
    {
        var order = Order();
        var lines = order.ConvertAll(folder => $"{folder,-14}{string.Join(", ", order.Where(other => m_uses.ContainsKey((folder, other))))}");
        var cycle = FindCycle();
        for (int i = 0; i < cycle.Count; i++)
        {
            string from = cycle[i], to = cycle[(i + 1) % cycle.Count];
            lines.AddRange(["", $"In a circle: {from} uses {to}", .. UsesOf(from, to).Select(use => $"    {use}")]);
        }
        return string.Join('\n', lines) + '\n';
    }

    /// <summary>A folder that uses only those before it comes next. One that is part of a cycle never does.</summary>
    private List<string> Order()
    {
        var order = new List<string>();
        for (string? next = ""; next != null;)
        {
            next = Folders.Except(order).FirstOrDefault(folder => !Folders.Except(order).Any(other => m_uses.ContainsKey((folder, other))));
            if (next != null) order.Add(next);
        }
        return order;
    }

    private void ReadCode()
    {
        var options = new CSharpParseOptions(LanguageVersion.Latest);
        var code = Directory.EnumerateFiles(m_source, "*.cs", SearchOption.AllDirectories)
            .Where(file => FolderOf(file) is not ("bin" or "obj"))
            .Select(file => CSharpSyntaxTree.ParseText(File.ReadAllText(file), options, file)).ToList();
        string usings = string.Concat(s_usings.Select(name => $"global using {name};"));
        var game = CSharpCompilation.Create(
            k_assembly, [.. code, CSharpSyntaxTree.ParseText(usings, options)], Libraries(), new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
        Folders = [.. code.Select(file => FolderOf(file.FilePath)).Distinct().Order()];
        foreach (var file in code) ReadFile(file, game.GetSemanticModel(file));
    }

    private void ReadFile(SyntaxTree file, SemanticModel meaning)
    {
        string from = FolderOf(file.FilePath);
        foreach (var name in file.GetRoot().DescendantNodes().OfType<SimpleNameSyntax>())
        {
            if (meaning.GetSymbolInfo(name).Symbol?.OriginalDefinition is not { } used || HomeOf(used) is not { } to || to == from) continue;
            if (!m_uses.TryGetValue((from, to), out var uses)) m_uses[(from, to)] = uses = [];
            uses.Add($"{Path.GetFileName(file.FilePath)}: {OwnerOf(used)}{used.Name}");
        }
    }

    // What a folder adds to a class of another stands in a block without a name.
    private static string OwnerOf(ISymbol used) => used.ContainingType switch
    {
        { Name: "" } block => $"{block.ContainingType?.Name}.",
        { } owner when used is not ITypeSymbol => $"{owner.Name}.",
        _ => "",
    };

    /// <summary>None for what belongs to no folder of the game, such as the engine.</summary>
    private string? HomeOf(ISymbol used) =>
        used is not INamespaceSymbol && used.DeclaringSyntaxReferences is [{ SyntaxTree.FilePath: not "" and var file }, ..] ? FolderOf(file) : null;

    private string FolderOf(string file) => Path.GetRelativePath(m_source, file).Split(Path.DirectorySeparatorChar)[0];

    private static IEnumerable<MetadataReference> Libraries() => ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!)
        .Split(Path.PathSeparator).Where(library => Path.GetFileNameWithoutExtension(library) != k_assembly)
        .Select(library => MetadataReference.CreateFromFile(library));
}
