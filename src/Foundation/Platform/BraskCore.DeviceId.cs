// The installation's own id. The saved game can't be read without it, so it is kept twice and can be worked out again. Where the three
// differ, the saved game tells which one fits; without one, what two of them agree on holds.
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace BobbleRally;

public sealed partial class BraskCore
{
    private const string k_deviceIdKey = "DeviceId";

    private string? m_deviceId;

    /// <summary>Stays the same for as long as the game is installed: every saved value is bound to it.</summary>
    public static string? DeviceIdentifier() => Get is { } core ? core.m_deviceId ??= core.FindDeviceId() : null;

    private string FindDeviceId()
    {
        string made = MakeDeviceId(), held = World.Preferences.GetString(k_deviceIdKey), id = held == "" ? made : held;
        var file = World.DataFolder is { } folder ? new SafeFile(Path.Combine(folder, "deviceid.dat")) : null;
        try
        {
            if (file != null) id = ReadOrRepair(file, held, made);
            World.Preferences.SetString(k_deviceIdKey, id);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Nothing is replaced now: the file may hold the only id that fits the saved game. Without it, a sound one would seem damaged.
            LogError($"BraskCore: the device id can't be kept: {error.Message}", k_sSystemChannel);
            if (file is { IsUnread: true } && BraskPlayerPrefs.IsSavedByOther(id)) BraskPlayerPrefs.GiveUp(World, "LAST_WORDS_UNREADABLE", error);
        }
        return id;
    }

    // The file may have come here with a saved game, so it decides unless the other two agree.
    private static string ReadOrRepair(SafeFile file, string held, string made)
    {
        string kept = Read(file);
        string id = held == "" ? made : held;
        if (kept != id) id = Array.Find([kept, held, made], BraskPlayerPrefs.IsSavedBy) ?? (kept != "" && held != made ? kept : id);
        if (kept == id)
        {
            Log("BraskCore: retrieved device id from file.", k_sSystemChannel);
            return kept;
        }
        World.Current.DiskWriter.Write(file, Encoding.UTF8.GetBytes(id));
        Log("BraskCore: stored new device id to file.", k_sSystemChannel);
        return id;
    }

    private static string Read(SafeFile file)
    {
        try { return file.Exists ? Encoding.UTF8.GetString(file.Read()) : ""; }
        catch (InvalidDataException) { return ""; }
    }

    // Two players on one machine have a folder each, and are two devices. Where the system doesn't know itself, chance decides.
    private string MakeDeviceId()
    {
        string machine = Machine.Id;
        byte[] seed = machine == "" ? RandomNumberGenerator.GetBytes(32) : Encoding.UTF8.GetBytes($"Bobble Rally {machine} {World.DataFolder}");
        return Convert.ToHexStringLower(SHA256.HashData(seed))[..32];
    }
}
