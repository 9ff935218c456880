// What the program is called, what the device can, and what it reaches.
using System.Reflection;
using Engine;

namespace BobbleRally;

public sealed partial class BraskCore
{
    public enum ConnectionType { Unknown = -1, None, Wifi, Mobile2G, Mobile3G, Mobile4G, Mobile5G }

    /// <summary>
    /// The online service can run inside the game, so no network card is asked: it is there until this is set to false.
    /// </summary>
    public static bool IsInternetAvailable
    {
        get => !World.Current.Own<Device>().IsOffline;
        set => World.Current.Own<Device>().IsOffline = !value;
    }

    [ForPhones] public static ConnectionType GetConnectionType() => IsInternetAvailable ? ConnectionType.Wifi : ConnectionType.None;

    /// <summary>"1.0.0": the service compares the third number.</summary>
    public static string GetBundleVersion() => Assembly.GetExecutingAssembly().GetName().Version!.ToString(3);

    public static string GetBundleIdentifier() => "com.bobblerally.game";

    public static string GetProductName() => "Bobble Rally";

    public static string VendorIdentifier() => DeviceIdentifier() ?? "";

    /// <summary>Desktops have none, which is as well.</summary>
    public static string AdvertisingIdentifier() => "";

    public static string AdvertisingIdentifierWithFallback() => VendorIdentifier();

    /// <summary>In bytes.</summary>
    [ForPhones] public static long GetTotalMemAvailable() => Machine.Memory;

    [ForPhones] public static long GetTotalMemFree() => Math.Max(Machine.Memory - GC.GetGCMemoryInfo().MemoryLoadBytes, 0);

    public static long GetProcessMemUsed() => Environment.WorkingSet;

    /// <summary>What the program was started with.</summary>
    [ForPhones] public static string[] GetCommandLineArgs() => Environment.GetCommandLineArgs();

    /// <summary>Opens it in the player's browser.</summary>
    public static void ShowWebPage(string url)
    {
        if (!Machine.Open(url)) LogWarning($"BraskCore: nothing opens \"{url}\"", k_sSystemChannel);
    }

    /// <summary>
    /// For other threads, which have no game of their own: hand them the core. The action runs at the end of a frame, in turn.
    /// </summary>
    [ForPhones] public void ExecuteOnMainThread(Action action) => World.Post(action);

    /// <summary>To every active component that listens, wherever it is.</summary>
    [ForPhones] public static void GlobalBroadcastMessage(string message, object? parameter = null)
    {
        foreach (var root in World.Current.Roots.ToArray())
            foreach (var listener in root.FindAllBelow<IBroadcastListener>())
                listener.OnBroadcast(message, parameter);
    }
}

public interface IBroadcastListener
{
    void OnBroadcast(string message, object? parameter);
}
