using System.Security.Cryptography;
using System.Text;
using Engine;

namespace BobbleRally;

/// <summary>The latest pictures from the web, stored on this machine by their addresses.</summary>
internal sealed class PictureCache
{
    private const int k_most = 10;

    // The same picture is often shown in several places, so it is read only once.
    private (string Url, Texture Picture)? m_latest;

    public static PictureCache Here => World.Current.Own<PictureCache>();

    private static string? FolderHere => World.Current.DataFolder is { } folder ? Path.Combine(folder, "Promotions") : null;

    /// <returns>Null when the picture isn't stored. One that is damaged isn't stored any more, so it is downloaded again.</returns>
    public Texture? Find(string url)
    {
        if (m_latest?.Url == url) return m_latest?.Picture;
        if (PathOf(url) is not { } path) return null;
        if (World.Current.DiskReader.Read(new SafeFile(path), Understand, WebClient.k_mostBytes) is not { } picture) return null;
        Renew(path);
        return Remember(url, picture);
    }

    /// <returns>False when the file couldn't be written.</returns>
    public bool Keep(string url, byte[] file, Texture picture)
    {
        if (PathOf(url) is not { } path) return false;
        try
        {
            new SafeFile(path).Write(file);
            DeleteOldest();
            Remember(url, picture);
            return true;
        }
        catch (Exception error) when (error.IsDamage())
        {
            BraskCore.LogException(error);
            return false;
        }
    }

    // The file's name is a hash, so an address from outside can never lead to another file.
    internal static string? PathOf(string url) =>
        FolderHere is { } folder ? Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url))) + ".png") : null;

    // As long as a picture is shown, it counts as new.
    private static void Renew(string path)
    {
        try { File.SetLastWriteTimeUtc(path, DateTime.UtcNow); }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogException(error); }
    }

    // A service can have a new one at each start. Damaged ones count, too.
    private static void DeleteOldest()
    {
        foreach (var file in new DirectoryInfo(FolderHere!).GetFiles().OrderByDescending(static file => file.LastWriteTimeUtc).Skip(k_most)) file.Delete();
    }

    private static Texture Understand(byte[] file) => Texture.FromOutside(file) ?? throw new InvalidDataException("It is no picture.");

    private Texture Remember(string url, Texture picture)
    {
        m_latest = (url, picture);
        return picture;
    }
}
