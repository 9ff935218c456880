using System;
using System.IO;
using System.Linq;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;
using Mono.Cecil;

/// <summary>A step of the build: copies an assembly, and lets it ask Exact for all that the system would work out in its own way.</summary>
public sealed class PointAtExact : Task
{
    private static readonly string[] s_ours = { "Sin", "Cos", "Asin", "Atan2" };

    // Either the same everywhere, or, the last, asked for only by explosions and water of the library's own, which the game doesn't use.
    private static readonly string[] s_harmless = { "Abs", "Ceiling", "Floor", "Max", "Min", "Sign", "Sqrt", "Pow" };

    [Required] public string From { get; set; }
    [Required] public string To { get; set; }

    public override bool Execute()
    {
        using (var library = ModuleDefinition.ReadModule(From))
        {
            var engine = new AssemblyNameReference("Engine", new Version(0, 0, 0, 0));
            var exact = new TypeReference("Engine", "Exact", library, engine);
            library.AssemblyReferences.Add(engine);
            foreach (var call in library.GetMemberReferences().Where(call => call.DeclaringType.FullName is "System.Math" or "System.MathF"))
            {
                if (s_ours.Contains(call.Name)) call.DeclaringType = exact;
                else if (!s_harmless.Contains(call.Name)) Log.LogError($"{library.Name} calls {call.FullName}, which Exact doesn't know.");
            }
            Directory.CreateDirectory(Path.GetDirectoryName(To));
            library.Write(To);
        }
        return !Log.HasLoggedErrors;
    }
}
