// How much the machine can do, for the quality of the picture.
using Engine;

namespace BobbleRally;

public sealed partial class BraskCore
{
    private const long k_megabyte = 1 << 20;

    /// <summary>From 0, which is weak, to 3. What designers say about the device outweighs its graphics card, and that its processor.</summary>
    public static int GetDevicePowerIndex()
    {
        var device = World.Current.Own<Device>();
        if (device.Power is { } known) return known;
        int power = PowerOf(Environment.ProcessorCount, Machine.Memory / k_megabyte);
        string card = World.Current.Screen.GraphicsCard, model = Machine.Model;
        power = LastMatch(Config.GpuQualityCategories, name => card.StartsWith(name, StringComparison.OrdinalIgnoreCase)) ?? power;
        power = LastMatch(Config.DeviceQualityCategories, name => name == model) ?? power;
        Log($"BraskCore: Device Power Index {power}", k_sSystemChannel);
        return power;
    }

    /// <summary>For a scene's <see cref="BraskHardwareProfile"/>, which outweighs all else.</summary>
    internal static void SetDevicePowerIndex(int power) => World.Current.Own<Device>().Power = power;

    private static int PowerOf(int processors, long megabytes)
    {
        if (processors >= 4 && megabytes >= 3072) return 2;
        return processors > 1 && megabytes >= 2048 ? 1 : 0;
    }

    private static int? LastMatch(string[][] categories, Predicate<string> matches) =>
        Array.FindLastIndex(categories, names => Array.Exists(names, matches)) is var place and >= 0 ? place : null;
}
