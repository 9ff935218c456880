// The installation's own id. The saved game can't be read without it, so it is kept twice, and worked out again when both are lost.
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
        string id = World.Preferences.GetString(k_deviceIdKey, MakeDeviceId());
        if (World.DataFolder is { } folder) id = ReadOrKeep(new SafeFile(Path.Combine(folder, "deviceid.dat")), id);
        World.Preferences.SetString(k_deviceIdKey, id);
        return id;
    }

    // A file that is there but can't be read now isn't replaced: it may hold the only id that fits the saved game.
    private static string ReadOrKeep(SafeFile file, string id)
    {
        try
        {
            if (file.Exists && Encoding.UTF8.GetString(file.Read()) is { Length: > 0 } kept)
            {
                Log("BraskCore: retrieved device id from file.", k_sSystemChannel);
                return kept;
            }
            file.Write(Encoding.UTF8.GetBytes(id));
            Log("BraskCore: stored new device id to file.", k_sSystemChannel);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LogError($"BraskCore: the device id can't be kept: {error.Message}", k_sSystemChannel);
        }
        return id;
    }

    // Two players on one machine have a folder each, and are two devices. Where the system doesn't know itself, chance decides.
    private string MakeDeviceId()
    {
        string machine = Machine.Id;
        byte[] seed = machine == "" ? RandomNumberGenerator.GetBytes(32) : Encoding.UTF8.GetBytes($"Bobble Rally {machine} {World.DataFolder}");
        return Convert.ToHexStringLower(SHA256.HashData(seed))[..32];
    }
}
