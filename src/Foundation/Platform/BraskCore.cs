// The platform core. This file: what it is made of, and what kind of device the game takes the machine for. Logging, texts,
// the language, power, the device id, files, pictures and what only phones have stand in files of their own.
using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Everything the game asks the platform: logging, texts, the device, storage. Most of it answers before the core exists.</summary>
public sealed partial class BraskCore : BraskSingleton<BraskCore>
{
    // The game's choices of buttons, providers and screens were made for Android; a desktop plays along as a tablet or a TV.
    [ForPhones] public static bool IsDeviceAndroid => true;
    [ForPhones] public static bool IsDeviceIOS => false;
    public static bool IsDeviceTVOS => false;
    public static bool IsDeviceAmazon => false;
    [ForPhones] public static bool IsDeviceEditor => false;
    public static bool IsDeviceAmazonTV => IsDeviceTV && IsDeviceAmazon;

    /// <summary>Played from a sofa, without a pointer.</summary>
    public static bool IsDeviceTV
    {
        get => World.Current.Own<Device>().IsTV;
        set => World.Current.Own<Device>().IsTV = value;
    }

    public static bool IsDevelopmentBuild
    {
        get => World.Current.Own<Device>().IsForDevelopers;
        set => World.Current.Own<Device>().IsForDevelopers = value;
    }

    private static BraskCoreConfig Config => World.Current.Resources.Find<BraskCoreConfig>("core") ?? BraskCoreConfig.Empty;

    protected override void OnCreated()
    {
        foreach (var channel in Config.LogChannels) m_dictLogChannels.TryAdd(channel.Name, channel.Active);
        if (IsDeviceTV) Log("Android TV device detected.", k_sSystemChannel);
        LogSystemSpecs();
        if (Directory.Exists(World.DataFolder)) LogStorage();
    }

    // The first thing to look at when a player reports a fault.
    private void LogSystemSpecs() => Log($"""
        System Specs:
          MANUFACTURER: {Machine.Manufacturer}
          DEVICE: {Machine.Model}
          OS: {Machine.SystemName} ({Machine.SystemVersion.ToString(CultureInfo.InvariantCulture)})
          CPU: x{Environment.ProcessorCount}
          GPU: {World.Screen.GraphicsCard}
          SYSMEM: {Machine.Memory / k_megabyte} MB
        """, k_sSystemChannel);

    private static void LogStorage()
    {
        Log($"AVAILABLE STORAGE: {GetFreeStorageBytes() / k_gigabyte:0.00}GB ({GetFreeStorageBytes():0,0} bytes)");
        Log($"TOTAL STORAGE: {GetTotalStorageBytes() / k_gigabyte:0.00}GB ({GetTotalStorageBytes():0,0} bytes)");
    }

    // What is known before the core exists.
    private sealed class Device
    {
        public bool IsTV { get; set; }
        public bool IsForDevelopers { get; set; }
        public bool IsOffline { get; set; }
        public int? Power { get; set; }
    }
}
