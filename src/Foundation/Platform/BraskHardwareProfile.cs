using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally;

/// <summary>What a scene asks of certain devices, by their model. Where none applies, the device's own power decides.</summary>
public sealed class BraskHardwareProfile : Component
{
    // The kinds of device that the profile is for.
    public bool OnAmazon { get; set; }
    public bool OnAmazonTV { get; set; }
    public bool OnAndroid { get; set; }
    public bool OnAndroidTV { get; set; }

    /// <summary>Regular expressions. Without any it applies to nothing.</summary>
    public string[] ModelMatch { get; set; } = [];

    public int PowerLevel { get; set; }

    /// <summary>The world is painted no higher than this.</summary>
    public int MaxVerticalResolution { get; set; } = int.MaxValue;
    public bool RenderShadows { get; set; } = true;

    private bool IsForThisKind =>
        OnAmazon && BraskCore.IsDeviceAmazon || OnAmazonTV && BraskCore.IsDeviceAmazonTV
        || OnAndroid && !BraskCore.IsDeviceAmazon || OnAndroidTV && BraskCore.IsDeviceTV && !BraskCore.IsDeviceAmazonTV;

    protected override void OnCreated() => IsEnabled = IsForThisKind && ModelMatch.Any(pattern => Regex.IsMatch(Machine.Model, pattern));

    protected override void OnStarted()
    {
        BraskCore.SetDevicePowerIndex(PowerLevel);
        World.Quality = Math.Clamp(PowerLevel, 0, 2);
        BraskHardwareProfiles.MostLines = Math.Min(BraskHardwareProfiles.MostLines, MaxVerticalResolution);
    }
}

public static class BraskHardwareProfiles
{
    /// <summary>The lowest limit of all profiles that apply.</summary>
    public static int MostLines
    {
        get => World.Current.Own<Limits>().MostLines;
        internal set => World.Current.Own<Limits>().MostLines = value;
    }

    /// <summary>Off only when all profiles that apply are against shadows.</summary>
    public static bool AnyShadows()
    {
        var applying = World.Current.FindAll<BraskHardwareProfile>().Where(profile => profile.IsEnabled).Cast<BraskHardwareProfile>().ToList();
        return applying.Count == 0 || applying.Any(profile => profile.RenderShadows);
    }

    private sealed class Limits
    {
        public int MostLines { get; set; } = int.MaxValue;
    }
}
