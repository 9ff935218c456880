using System.Text;
using Engine;

namespace BobbleRally;

public sealed partial class BraskCore
{
    private string? m_deviceId;

    /// <summary>Stays the same for as long as the game is installed: every saved value is bound to it.</summary>
    public static string? DeviceIdentifier() => Get is { } core ? core.m_deviceId ??= core.FindDeviceId() : null;

    // Kept twice, since the saved game can't be read without it.
    private string FindDeviceId()
    {
        const string k_key = "DeviceId";
        var file = World.DataFolder is { } folder ? new SafeFile(Path.Combine(folder, "deviceid.dat")) : null;
        string id = file is { Exists: true } ? Encoding.UTF8.GetString(file.Read()) : "";
        if (id == "")
        {
            id = World.Preferences.GetString(k_key, Guid.NewGuid().ToString("N"));
            file?.Write(Encoding.UTF8.GetBytes(id));
        }
        World.Preferences.SetString(k_key, id);
        return id;
    }
}
