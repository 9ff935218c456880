using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Opens a new mail in the player's mail program. The game never learns whether it is sent.</summary>
public static class BraskEmail
{
    private const long k_megabyte = 1 << 20;

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(0.7);

    public enum EmailStatus { kSent, kEmailClientUnavailble }

    public static EmailStatus Send(string sEmailAddress, string sSubject, string sBody) =>
        Machine.Open(AddressOf(sEmailAddress, sSubject, sBody), s_patience) ? EmailStatus.kSent : EmailStatus.kEmailClientUnavailble;

    /// <summary>Details of the machine that help to find a fault. None of them identifies the player.</summary>
    public static IEnumerable<(string Name, string Value)> GetDeviceDetailsMetadata()
    {
        yield return ("version", BraskCore.GetBundleVersion());
        yield return ("os", Machine.SystemName);
        yield return ("device", $"{Machine.Manufacturer} {Machine.Model}".Trim());
        yield return ("cpu", string.Create(CultureInfo.InvariantCulture, $"x{Environment.ProcessorCount}"));
        yield return ("gpu", World.Current.Screen.GraphicsCard);
        yield return ("sysmem", string.Create(CultureInfo.InvariantCulture, $"{Machine.Memory / k_megabyte} MB"));
    }

    /// <summary>A mailto address can hold a text, but no attachment.</summary>
    internal static string AddressOf(string address, string subject, string body) =>
        $"mailto:{Uri.EscapeDataString(address).Replace("%40", "@", StringComparison.Ordinal)}"
        + $"?subject={Uri.EscapeDataString(subject)}"
        + $"&body={Uri.EscapeDataString(body.ReplaceLineEndings("\r\n"))}";
}
