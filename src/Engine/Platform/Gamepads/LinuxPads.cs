/*
 * Turns the kernel's text list of input devices into Pad records for PadTeacher. Read cuts the
 * text into one block per device at the blank lines, and ReadDevice picks values and bit masks out
 * of each. Devices that are no pads come out too, with no buttons.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads what the kernel tells of its input devices.</summary>
internal static partial class LinuxPads
{
    private const string k_devices = "/proc/bus/input/devices";
    private const int k_firstButton = 0x100, k_firstOfPads = 0x120, k_lastOfPads = 0x13f;       // keyboards, mice and remote controls have others
    private const int k_firstCross = 0x10, k_lastCross = 0x17;

    public static IEnumerable<Pad> Here => Read(File.ReadAllText(k_devices));

    internal static IEnumerable<Pad> Read(string devices) => devices.Split("\n\n", StringSplitOptions.RemoveEmptyEntries).Select(ReadDevice);

    private static Pad ReadDevice(string device)
    {
        string name = ValueOf(device, "Name=").Trim('"');
        int bus = Number("Bus="), maker = Number("Vendor="), product = Number("Product="), version = Number("Version=");
        // A missing number reads as 0, and one 0 among these three is enough to build the id from
        // the name.
        string id = maker != 0 && product != 0 && version != 0 ? Pad.IdOf(bus, maker, product, version) : Pad.IdOf(bus, name);
        var axes = BitsOf(ValueOf(device, "ABS="));
        var keys = BitsOf(ValueOf(device, "KEY="));
        bool isPad = keys.Exists(static key => key is >= k_firstOfPads and <= k_lastOfPads);
        int ofCrosses = axes.Count(static axis => axis is >= k_firstCross and <= k_lastCross);
        // With 0 buttons, PadLayouts.Find gives no layout. Two axes make one cross.
        return new Pad(id, name, isPad ? keys.Count(static key => key >= k_firstButton) : 0, axes.Count - ofCrosses, ofCrosses / 2);

        // The leading "0" lets a missing value parse as 0.
        int Number(string key) => int.Parse("0" + ValueOf(device, key).Split(' ')[0], NumberStyles.HexNumber, CultureInfo.InvariantCulture);
    }

    private static string ValueOf(string device, string key)
    {
        int start = device.IndexOf(key, StringComparison.Ordinal);
        return start < 0 ? "" : device[(start + key.Length)..].Split('\n')[0];
    }

    // Words of 64 bits, the highest first.
    private static List<int> BitsOf(string mask)
    {
        var bits = new List<int>();
        string[] words = mask.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // In "7fdb000000000000 0 0 0 0" the first word gets i = 4, and its lowest set bit, 48,
        // gives 4 * 64 + 48 = 304 = 0x130.
        for (int i = 0; i < words.Length; i++)
            for (ulong word = ulong.Parse(words[^(i + 1)], NumberStyles.HexNumber, CultureInfo.InvariantCulture); word != 0; word &= word - 1)
                bits.Add(i * 64 + BitOperations.TrailingZeroCount(word));
        return bits;
    }
}
