using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Pads that aren't made for the Xbox: those of its kind need no list on Windows. Their firmware isn't a part of the id.</summary>
internal static partial class WindowsPads
{
    private const int k_usb = 3;
    private const uint k_hasCross = 0x10;

    public static IEnumerable<Pad> Here
    {
        get
        {
            for (uint place = 0, count = CountPlaces(); place < count; place++)
                if (Describe(place, out var pad, Marshal.SizeOf<Description>()) == 0)
                    yield return new Pad(Pad.IdOf(k_usb, pad.Maker, pad.Product, 0), "", pad.Buttons, pad.Axes, (pad.Abilities & k_hasCross) != 0 ? 1 : 0);
        }
    }

    [LibraryImport("winmm", EntryPoint = "joyGetNumDevs")]
    private static partial uint CountPlaces();

    [LibraryImport("winmm", EntryPoint = "joyGetDevCapsW")]
    private static partial int Describe(nuint place, out Description description, int size);

    // Between these are names and ranges.
    [StructLayout(LayoutKind.Explicit, Size = 728)]
    private struct Description
    {
        [FieldOffset(0)] public ushort Maker;
        [FieldOffset(2)] public ushort Product;
        [FieldOffset(92)] public int Buttons;
        [FieldOffset(128)] public uint Abilities;
        [FieldOffset(136)] public int Axes;
    }
}
