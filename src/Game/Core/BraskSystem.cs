using Engine;

namespace BobbleRally;

/// <summary>Whole files of the game's own folder. What can't be read or written is an error for the caller.</summary>
public static class BraskSystem
{
    public static bool FileExists(string file) => File.Exists(file);

    public static void FileDelete(string file) => File.Delete(file);

    /// <summary>-1 for one that isn't there.</summary>
    public static long FileGetSize(string file) => File.Exists(file) ? new FileInfo(file).Length : -1;

    public static byte[] FileReadAllBytes(string file) => File.ReadAllBytes(file);

    public static string FileReadAllText(string file) => File.ReadAllText(file);

    /// <summary>The old content or the new, whatever happens meanwhile.</summary>
    public static void FileWriteAllBytes(string file, byte[] bytes) => new SafeFile(file).Write(bytes);

    public static void FileWriteAllText(string file, string text) => FileWriteAllBytes(file, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>By its full name, whatever version and key follow it.</summary>
    /// <exception cref="TypeLoadException"/>
    public static Type FindType(string fullName)
    {
        string name = fullName.Split(',')[0];
        return Type.GetType(name) ?? throw new TypeLoadException($"Unable to find type {name}.");
    }

    /// <summary>The game's own thread, where everything but loading happens.</summary>
    public static bool IsMainThread() => World.IsHere;
}
