// Where files lie and how much room there is.
using Engine;

namespace BobbleRally;

public sealed partial class BraskCore
{
    private string? m_passingFolder;

    /// <summary>The game's own folder, with a slash at its end. A game that leaves nothing behind has one for as long as it runs.</summary>
    public static string GetGameStorageDirectory() => (World.Current.DataFolder ?? Get.PassingFolder) + "/";

    /// <summary>The player's pictures. The game's own folder when the system names none, or when the game leaves nothing behind.</summary>
    public static string GetPictureStorageDirectory()
    {
        string pictures = World.Current.DataFolder == null ? "" : Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        return pictures == "" ? GetGameStorageDirectory().TrimEnd('/') : pictures;
    }

    /// <summary>In bytes.</summary>
    public static long GetFreeStorageBytes() => new DriveInfo(GetGameStorageDirectory()).AvailableFreeSpace;

    public static long GetTotalStorageBytes() => new DriveInfo(GetGameStorageDirectory()).TotalSize;

    private string PassingFolder => m_passingFolder ??= Directory.CreateTempSubdirectory("bobble-rally-").FullName;

    protected override void OnDestroyed()
    {
        if (m_passingFolder != null) Directory.Delete(m_passingFolder, recursive: true);
    }
}
