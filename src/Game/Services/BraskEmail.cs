using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Begins a mail in the player's own program. Whether it is ever sent, only the player knows.</summary>
public static class BraskEmail
{
    private const long k_megabyte = 1 << 20;

    public enum EmailStatus { kSent, kEmailClientUnavailble }

    public static EmailStatus Send(string sEmailAddress, string sSubject, string sBody) =>
        Machine.Open(AddressOf(sEmailAddress, sSubject, sBody)) ? EmailStatus.kSent : EmailStatus.kEmailClientUnavailble;

    /// <summary>What faults depend on. Nothing here says who the player is.</summary>
    public static IEnumerable<(string Name, string Value)> GetDeviceDetailsMetadata()
    {
        yield return ("version", BraskCore.GetBundleVersion());
        yield return ("os", Machine.SystemName);
        yield return ("device", $"{Machine.Manufacturer} {Machine.Model}".Trim());
        yield return ("cpu", string.Create(CultureInfo.InvariantCulture, $"x{Environment.ProcessorCount}"));
        yield return ("gpu", World.Current.Screen.GraphicsCard);
        yield return ("sysmem", string.Create(CultureInfo.InvariantCulture, $"{Machine.Memory / k_megabyte} MB"));
    }

    /// <summary>Such an address can hold a text, but no file.</summary>
    internal static string AddressOf(string address, string subject, string body) =>
        $"mailto:{Uri.EscapeDataString(address).Replace("%40", "@", StringComparison.Ordinal)}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body.ReplaceLineEndings("\r\n"))}";
}
