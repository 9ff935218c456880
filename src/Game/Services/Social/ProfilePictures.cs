using System.Security.Cryptography;
using System.Text;
using Engine;

namespace BobbleRally;

/// <summary>
/// What players look like in the social network. Each picture is fetched once, however many ask for it, and again when the copy on this
/// machine is a day old.
/// </summary>
public sealed class ProfilePictures : Component
{
    private const int k_mostBytes = 1 << 20;
    private static readonly TimeSpan s_freshFor = TimeSpan.FromDays(1);

    private readonly Dictionary<string, Texture> m_pictures = [];
    private readonly Dictionary<string, List<Action<Texture?>>> m_waiting = [];

    /// <param name="callback">Gets the picture, or none when there is none to be had.</param>
    public void Get(string fbid, Action<Texture?> callback)
    {
        if (fbid == "") return;
        if (m_pictures.TryGetValue(fbid, out var known)) callback(known);
        else if (m_waiting.TryGetValue(fbid, out var others)) others.Add(callback);
        else Fetch(fbid, callback);
    }

    // Named by a hash: an id from outside must never lead to another file.
    internal static string? GetFacebookPicPath(string fbid) => World.Current.DataFolder is { } folder
        ? Path.Combine(folder, "FacebookPics", Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(fbid))) + ".png")
        : null;

    private void Fetch(string fbid, Action<Texture?> callback)
    {
        var (kept, isFresh) = ReadKept(fbid);
        if (kept != null) m_pictures[fbid] = kept;
        if (isFresh)
        {
            callback(kept);
            return;
        }
        m_waiting[fbid] = [callback];
        BraskSocial.Get.FetchFacebookProfilePic(fbid, file => End(fbid, Read(file) is { } picture ? Keep(fbid, file!, picture) : kept));
    }

    private void End(string fbid, Texture? picture)
    {
        if (picture != null) m_pictures[fbid] = picture;
        m_waiting.Remove(fbid, out var waiting);
        foreach (var callback in waiting ?? []) callback(picture);
    }

    private (Texture? Picture, bool IsFresh) ReadKept(string fbid)
    {
        if (GetFacebookPicPath(fbid) is not { } path || !File.Exists(path)) return default;
        try
        {
            var picture = Read(File.ReadAllBytes(path));
            return (picture, picture != null && Time.UtcNow - File.GetLastWriteTimeUtc(path) <= s_freshFor);
        }
        catch (Exception error) when (error.IsDamage())
        {
            BraskCore.LogException(error);
            return default;
        }
    }

    private static Texture Keep(string fbid, byte[] file, Texture picture)
    {
        try
        {
            if (GetFacebookPicPath(fbid) is { } path) new SafeFile(path).Write(file);
        }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogException(error); }
        return picture;
    }

    /// <returns>None for what can't be drawn, or is huge.</returns>
    internal static Texture? Read(byte[]? file) => file is { Length: > 0 and <= k_mostBytes } ? Texture.FromOutside(file) : null;
}
