using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Reflection.PortableExecutable;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// JIT warm-up: .NET translates each method when it is first called, and a player would feel that with the first coin, the first
/// flip, the first crash. What players get is translated when it is built; for any other build a thread of its own does it while the game starts.
/// </summary>
[UnconditionalSuppressMessage("Trimming", "IL2026:RequiresUnreferencedCode", Justification = k_why)]
[UnconditionalSuppressMessage("Trimming", "IL2070", Justification = k_why)]
[UnconditionalSuppressMessage("SingleFile", "IL3000", Justification = "It asks whether there is a file.")]
internal static class EarlyCompiler
{
    private const string k_why = "What has been left out needn't be translated.";

    private const BindingFlags k_own =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;

    public static void Start() => new Thread(CompileAll) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Early compiler" }.Start();

    private static void CompileAll()
    {
        foreach (var library in AppDomain.CurrentDomain.GetAssemblies())
            if (!library.IsDynamic && !IsTranslated(library))
                foreach (var type in TypesOf(library)) Compile(type);
    }

    // What lies within the program's own file always is.
    private static bool IsTranslated(Assembly library)
    {
        if (library.Location == "") return true;
        using var file = new PEReader(File.OpenRead(library.Location));
        return file.PEHeaders.CorHeader is { ManagedNativeHeaderDirectory.Size: > 0 };
    }

    private static Type[] TypesOf(Assembly library)
    {
        try { return library.GetTypes(); }
        catch (ReflectionTypeLoadException) { return []; }      // nothing here is worth a crash
    }

    private static void Compile(Type type)
    {
        if (type.ContainsGenericParameters) return;
        foreach (var method in type.GetMethods(k_own)) Compile(method);
        foreach (var constructor in type.GetConstructors(k_own)) Compile(constructor);
    }

    private static void Compile(MethodBase method)
    {
        if (method.IsAbstract || method.ContainsGenericParameters || (method.Attributes & MethodAttributes.PinvokeImpl) != 0) return;
        try { RuntimeHelpers.PrepareMethod(method.MethodHandle); }
        catch (Exception) { }       // it can't be called on this machine, so the game won't do so either
    }
}
