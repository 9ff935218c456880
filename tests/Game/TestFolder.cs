using Engine;

namespace BobbleRally.Tests;

/// <summary>A temporary data folder. It is deleted after the test.</summary>
public sealed class TestFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("bobble-").FullName;

    public string FileOf(string name) => System.IO.Path.Combine(Path, name);

    /// <summary>A folder that can't be made, as its place is taken by a file.</summary>
    public string Blocked
    {
        get
        {
            File.WriteAllText(FileOf("file"), "");
            return FileOf("file/data");
        }
    }

    /// <summary>From now on, the folder can be made.</summary>
    public void Unblock() => File.Delete(FileOf("file"));

    public World NewWorld(bool worksInBackground = false) =>
        new(new WorldSetup { DataFolder = Path, LoadsInBackground = worksInBackground, Log = (_, _) => { } });

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
