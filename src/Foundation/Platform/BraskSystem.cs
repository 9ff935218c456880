using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally;

/// <summary>Whole files of the game's own folder, and types by name. What can't be read or written is an error for the caller.</summary>
public static class BraskSystem
{
    private static readonly Regex s_version = new(@", Version=[^\]]*");

    [ForPhones] public static bool FileExists(string file) => File.Exists(file);

    [ForPhones] public static bool FileDelete(string file)
    {
        File.Delete(file);
        return true;
    }

    /// <summary>-1 for one that isn't there.</summary>
    [ForPhones] public static long FileGetSize(string file) => File.Exists(file) ? new FileInfo(file).Length : -1;

    [ForPhones] public static byte[] FileReadAllBytes(string file) => File.ReadAllBytes(file);

    [ForPhones] public static string FileReadAllText(string file) => File.ReadAllText(file);

    /// <summary>The old content or the new, whatever happens meanwhile.</summary>
    public static void FileWriteAllBytes(string file, byte[] bytes) => new SafeFile(file).Write(bytes);

    [ForPhones] public static void FileWriteAllText(string file, string text) => FileWriteAllBytes(file, System.Text.Encoding.UTF8.GetBytes(text));

    [ForPhones] public static Stream FileOpenStreamRead(string file) => File.OpenRead(file);

    [ForPhones] public static Stream FileOpenStreamWrite(string file) => File.Create(file);

    [ForPhones] public static bool GetIsEnum(Type type) => type.IsEnum;
    [ForPhones] public static bool GetIsClass(Type type) => type.IsClass;
    [ForPhones] public static bool GetIsValueType(Type type) => type.IsValueType;
    [ForPhones] public static bool GetIsPrimitive(Type type) => type.IsPrimitive;
    [ForPhones] public static bool IsAssignableFrom(Type first, Type second) => first.IsAssignableFrom(second);

    /// <summary>Where <see cref="FindType"/> looks after the game itself.</summary>
    public static IReadOnlyList<Assembly> GetLoadedAssemblies() => [typeof(World).Assembly];

    /// <summary>By its full name, whatever version and key follow it. None for an empty name.</summary>
    /// <exception cref="TypeLoadException"/>
    [RequiresUnreferencedCode("A native build holds only the types that its code names.")]
    [ForPhones] public static Type? FindType(string? fullName)
    {
        if (string.IsNullOrEmpty(fullName)) return null;
        string name = s_version.Replace(fullName, "");
        return Type.GetType(name)
            ?? GetLoadedAssemblies().Select(assembly => assembly.GetType(name)).FirstOrDefault(type => type != null)
            ?? throw new TypeLoadException($"Unable to find type {name}.");
    }

    /// <summary>The game's own thread, where everything but loading happens.</summary>
    [ForPhones] public static bool IsMainThread() => World.IsHere;
}
