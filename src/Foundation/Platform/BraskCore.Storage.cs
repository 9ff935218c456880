// Where files lie and how much room there is.
using Engine;

namespace BobbleRally;

public sealed partial class BraskCore
{
    private const float k_gigabyte = 1 << 30;

    private string? m_storageFolder;

    /// <summary>The game's own folder, with a slash at its end. A game that leaves nothing behind has one for as long as it runs.</summary>
    public static string GetGameStorageDirectory() => Get.StorageFolder + "/";

    /// <summary>A folder inside of it. If it can't be made, there is nothing to read in it, and whoever writes there hears why.</summary>
    public static string GetGameStorageDirectory(string name) => Make(GetGameStorageDirectory() + name);

    /// <summary>The player's pictures. The game's own folder when the system names none, or when the game leaves nothing behind.</summary>
    public static string GetPictureStorageDirectory()
    {
        string pictures = World.Current.DataFolder == null ? "" : Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        return pictures == "" ? GetGameStorageDirectory().TrimEnd('/') : pictures;
    }

    /// <summary>In bytes.</summary>
    public static long GetFreeStorageBytes() => new DriveInfo(GetGameStorageDirectory()).AvailableFreeSpace;

    public static long GetTotalStorageBytes() => new DriveInfo(GetGameStorageDirectory()).TotalSize;

    private string StorageFolder => m_storageFolder ??=
        World.DataFolder == null ? Directory.CreateTempSubdirectory("bobble-rally-").FullName : Make(Path.GetFullPath(World.DataFolder));

    protected override void OnDestroyed()
    {
        if (World.DataFolder == null && m_storageFolder != null) Directory.Delete(m_storageFolder, recursive: true);
    }

    private static string Make(string folder)
    {
        try { Directory.CreateDirectory(folder); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
        return folder;
    }
}
