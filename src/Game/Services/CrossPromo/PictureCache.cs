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

    /// <returns>Null when the picture isn't stored. One that is damaged isn't stored any more, so it is downloaded again.</returns>
    public Texture? Find(string url)
    {
        if (m_latest?.Url == url) return m_latest?.Picture;
        if (PathOf(url) is not { } path) return null;
        return World.Current.DiskReader.Read(new SafeFile(path), Understand, WebClient.k_mostBytes) is { } picture ? Remember(url, picture) : null;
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

    private static Texture Understand(byte[] file) => Texture.FromOutside(file) ?? throw new InvalidDataException("It is no picture.");

    private Texture Remember(string url, Texture picture)
    {
        m_latest = (url, picture);
        return picture;
    }
}
