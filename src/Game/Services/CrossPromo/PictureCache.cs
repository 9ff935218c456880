using System.Security.Cryptography;
using System.Text;
using Engine;

namespace BobbleRally;

/// <summary>Pictures from the web, stored on this machine by their addresses.</summary>
internal sealed class PictureCache
{
    // The same picture is often shown in several places, so it is read only once.
    private (string Url, Texture Picture)? m_latest;

    public static PictureCache Here => World.Current.Own<PictureCache>();

    public static bool Has(string url) => File.Exists(PathOf(url));

    /// <returns>Null when the picture isn't stored. A damaged file is deleted, so that the picture is downloaded again.</returns>
    public Texture? Find(string url)
    {
        if (m_latest?.Url == url) return m_latest?.Picture;
        if (!Has(url)) return null;
        try
        {
            if (Texture.FromOutside(File.ReadAllBytes(PathOf(url)!)) is { } picture) return Remember(url, picture);
            File.Delete(PathOf(url)!);
        }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogException(error); }
        return null;
    }

    /// <returns>False when the file couldn't be written.</returns>
    public bool Keep(string url, byte[] file, Texture picture)
    {
        if (PathOf(url) is not { } path) return false;
        try
        {
            new SafeFile(path).Write(file);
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
    internal static string? PathOf(string url) => World.Current.DataFolder is { } folder
        ? Path.Combine(folder, "Promotions", Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url))) + ".png")
        : null;

    private Texture Remember(string url, Texture picture)
    {
        m_latest = (url, picture);
        return picture;
    }
}
