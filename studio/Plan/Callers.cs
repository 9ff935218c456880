/*
 * Puts the source of the foundation, the game and their users into one Roslyn compilation and
 * reports members whose mark and whose use don't fit together. FindWrongMarks leads the way: Uses
 * collects what the names in each file refer to, Members walks through what is declared, and a
 * member is wrong when it is both marked and used, or neither. MayBeUncalled and IsIn leave out
 * members for which the question makes no sense or which stand in other folders. Nothing is kept
 * between calls.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace BobbleRally.Studio;

/// <summary>
/// Which members of the foundation and the game nobody calls. They must say so themselves, with [ForPhones], and none else may: so a reader can trust that
/// everything without this mark has a caller. What only holds data counts as called, since files are read into it.
/// </summary>
public static class Callers
{
    /// <summary>
    /// Members are judged only in s_called, while uses are looked for in all of s_callers. s_called
    /// has to stand first, since static fields are filled in the order of the text and the second
    /// is built from it.
    /// </summary>
    private static readonly string[] s_called = ["src/Foundation", "src/Game"], s_callers = [.. s_called, "src/Protocol", "src/Desktop", "studio"];

    // As the project files ask for them.
    private static readonly string[] s_usings =
        ["System", "System.Collections.Generic", "System.IO", "System.Linq", "System.Net.Http", "System.Threading", "System.Threading.Tasks"];

    /// <summary>Each as "File.cs:12 what is wrong with it".</summary>
    public static List<string> FindWrongMarks()
    {
        string house = HousePlan.FindHouse();
        var options = new CSharpParseOptions(LanguageVersion.Latest);
        // Each tree keeps the path of its file, from which IsIn and Describe later tell where a
        // member stands.
        var code = s_callers.SelectMany(folder => Directory.EnumerateFiles(Path.Combine(house, folder), "*.cs", SearchOption.AllDirectories))
            .AsParallel().Select(file => CSharpSyntaxTree.ParseText(File.ReadAllText(file), options, file)).ToList();
        // The sources rely on these usings without writing them. Without this extra tree, names
        // such as List would have no meaning, and uses that hang on them would be lost.
        string usings = string.Concat(s_usings.Select(name => $"global using {name};"));
        var program = CSharpCompilation.Create("BobbleRally", [.. code, CSharpSyntaxTree.ParseText(usings, options)], Libraries(),
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary, allowUnsafe: true));
        // A compilation doesn't change once made, so the files can be asked for their meanings in
        // parallel.
        var called = code.AsParallel().SelectMany(file => Uses(file, program.GetSemanticModel(file))).ToList().ToHashSet(SymbolEqualityComparer.Default);
        // The separator at the end keeps a folder such as "src/GameTools" from passing for
        // "src/Game".
        string[] folders = Array.ConvertAll(s_called, folder => Path.Combine(house, folder) + Path.DirectorySeparatorChar);
        // Equal answers are the wrong ones: marked and called (true, true), or unmarked and
        // uncalled (false, false). The lines are ordered as text, so "File.cs:12" comes before
        // "File.cs:9".
        return [.. Members(program.Assembly.GlobalNamespace)
            .Where(member => IsIn(folders, member) && MayBeUncalled(member) && IsMarked(member) == called.Contains(member))
            .Select(member => Describe(member)
                + $" {(IsMarked(member) ? "has a caller, so it isn't only for phones" : "has no caller: remove it, or mark it with [ForPhones]")}")
            .Order(StringComparer.Ordinal)];
    }

    private static IEnumerable<ISymbol> Uses(SyntaxTree file, SemanticModel meaning)
    {
        foreach (var name in file.GetRoot().DescendantNodes().OfType<SimpleNameSyntax>())
        {
            // When a name doesn't lead to one symbol alone, every candidate counts as used.
            var info = meaning.GetSymbolInfo(name);
            // Types are passed over, so this is the method, property or the like around the name.
            // A local function is no member: what it calls counts as called by the method around
            // it.
            var caller = name.Ancestors().OfType<MemberDeclarationSyntax>().FirstOrDefault(member => member is not BaseTypeDeclarationSyntax);
            foreach (var used in info.Symbol != null ? [info.Symbol] : info.CandidateSymbols)
            {
                // A call like x.F() of an extension gives a form without its first parameter, and
                // a generic one a form with its types filled in. Both are led back to the
                // declaration, which is what Members yields.
                var member = (used is IMethodSymbol { ReducedFrom: { } extension } ? extension : used).OriginalDefinition;
                // A method that calls itself has no caller by that.
                if (caller == null || !SymbolEqualityComparer.Default.Equals(meaning.GetDeclaredSymbol(caller), member)) yield return member;
            }
        }
    }

    /// <summary>
    /// Goes down through namespaces and nested types, and yields only what is in them, never a type
    /// itself.
    /// </summary>
    private static IEnumerable<ISymbol> Members(INamespaceOrTypeSymbol owner) => owner.GetMembers()
        .SelectMany(member => member is INamespaceOrTypeSymbol inner ? Members(inner) : [member]);

    // What is internal is here for the game itself, and for its tests.
    private static bool MayBeUncalled(ISymbol member) => member.DeclaredAccessibility is Accessibility.Public or Accessibility.Protected
        && !member.IsImplicitlyDeclared && !member.IsOverride && !Implements(member) && member switch
    {
        IMethodSymbol method => method.MethodKind == MethodKind.Ordinary && method is { Name: not "Main", PartialImplementationPart: null },
        IPropertySymbol property => property is { IsIndexer: false, SetMethod: null } && !member.ContainingType.IsRecord,
        IFieldSymbol field => field.IsConst && member.ContainingType.TypeKind != TypeKind.Enum,
        _ => member is IEventSymbol,
    };

    /// <summary>
    /// A call through an interface refers to the member of the interface, not to the one that
    /// fulfils it. Without this exception the latter would look uncalled.
    /// </summary>
    private static bool Implements(ISymbol member) => member.ContainingType.TypeKind == TypeKind.Interface || member.ContainingType.AllInterfaces
        .SelectMany(contract => contract.GetMembers())
        .Any(asked => SymbolEqualityComparer.Default.Equals(member.ContainingType.FindImplementationForInterfaceMember(asked), member));

    private static bool IsMarked(ISymbol member)
    {
        // A mark on a type holds for all within it, nested types too, so the search climbs
        // outwards until it reaches a namespace.
        for (ISymbol? owner = member; owner is not (null or INamespaceSymbol); owner = owner.ContainingSymbol)
            if (owner.GetAttributes().Any(mark => mark.AttributeClass?.Name == "ForPhonesAttribute")) return true;
        return false;
    }

    private static bool IsIn(string[] folders, ISymbol member) =>
        member.Locations is [{ SourceTree.FilePath: var file }, ..] && Array.Exists(folders, folder => file.StartsWith(folder, StringComparison.Ordinal));

    private static string Describe(ISymbol member)
    {
        // Roslyn counts lines from zero, editors from one.
        var place = member.Locations[0].GetLineSpan();
        return $"{Path.GetRelativePath(HousePlan.FindHouse(), place.Path)}:{place.StartLinePosition.Line + 1} {member.ContainingType.Name}.{member.Name}";
    }

    /// <summary>
    /// Takes the libraries that this program itself runs with. The built assemblies of the house
    /// are left out because their code is already there as source, and each type should exist only
    /// once.
    /// </summary>
    private static IEnumerable<MetadataReference> Libraries() => ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!)
        .Split(Path.PathSeparator).Where(library => !Path.GetFileName(library).StartsWith("BobbleRally.", StringComparison.Ordinal)
            && Path.GetFileNameWithoutExtension(library) is not ("Foundation" or "Game" or "Protocol"))
        .Select(library => MetadataReference.CreateFromFile(library));
}
