using System.Security.Cryptography;
using System.Text;
using Engine;
using ESocialProvider = BobbleRally.BraskSocial.ESocialProvider;

namespace BobbleRally;

/// <summary>
/// Players' pictures from the social network and the game services. Each is downloaded once, however many callers ask for it, and again
/// when the copy on this machine is a day old.
/// </summary>
public sealed class ProfilePictures : Component
{
    private const int k_mostBytes = 1 << 20;
    private static readonly TimeSpan s_freshFor = TimeSpan.FromDays(1);

    private readonly Dictionary<Account, Texture> m_pictures = [];
    private readonly Dictionary<Account, List<Action<Texture?>>> m_waiting = [];

    /// <param name="callback">Gets the picture, or null if there is none.</param>
    public void Get(ESocialProvider provider, string id, Action<Texture?> callback)
    {
        var account = new Account(provider, id);
        if (id == "") return;
        if (m_pictures.TryGetValue(account, out var known)) callback(known);
        else if (m_waiting.TryGetValue(account, out var others)) others.Add(callback);
        else Fetch(account, callback);
    }

    // The file's name is a hash, so an id from outside can never lead to another file.
    internal static string? GetFacebookPicPath(string fbid) => PathOf(new(ESocialProvider.k_eFacebook, fbid));

    private static string? PathOf(Account account) => World.Current.DataFolder is { } folder
        ? Path.Combine(
            folder, account.Provider == ESocialProvider.k_eFacebook ? "FacebookPics" : "GameServicesPics",
            Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(account.Id))) + ".png")
        : null;

    private void Fetch(Account account, Action<Texture?> callback)
    {
        var (kept, isFresh) = ReadKept(account);
        if (kept != null) m_pictures[account] = kept;
        if (isFresh)
        {
            callback(kept);
            return;
        }
        m_waiting[account] = [callback];
        BraskSocial.Get.FetchProfilePic(account.Provider, account.Id, file => End(account, Read(file) is { } picture ? Keep(account, file!, picture) : kept));
    }

    private void End(Account account, Texture? picture)
    {
        if (picture != null) m_pictures[account] = picture;
        m_waiting.Remove(account, out var waiting);
        foreach (var callback in waiting ?? []) callback(picture);
    }

    private (Texture? Picture, bool IsFresh) ReadKept(Account account)
    {
        if (PathOf(account) is not { } path) return default;
        var file = new SafeFile(path);
        var picture = World.DiskReader.Read(file, static content => Read(content) ?? throw new InvalidDataException("It is no picture."));
        return (picture, picture != null && Time.UtcNow - file.WrittenUtc <= s_freshFor);
    }

    private static Texture Keep(Account account, byte[] file, Texture picture)
    {
        try
        {
            if (PathOf(account) is { } path) new SafeFile(path).Write(file);
        }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogException(error); }
        return picture;
    }

    /// <returns>Null when the file is no picture, or too large.</returns>
    internal static Texture? Read(byte[]? file) => file is { Length: > 0 and <= k_mostBytes } ? Texture.FromOutside(file) : null;

    /// <param name="Id">The player's id at the provider.</param>
    private readonly record struct Account(ESocialProvider Provider, string Id);
}
