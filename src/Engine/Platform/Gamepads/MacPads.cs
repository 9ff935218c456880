/*
 * Walks IOKit's list of HID devices and makes a Pad of each whose primary usage is that of a
 * joystick, gamepad or the like. Read fetches one number of a device through CoreFoundation, for
 * the filter as well as for the id. The names stay empty, so PadTeacher can't match a pad by name
 * and doesn't turn it away. Handles from both libraries are counted by hand, so each one obtained
 * here has to be given back.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Reads the registry of devices. It would take long to count their buttons, so they are taken for what most pads are.</summary>
internal static partial class MacPads
{
    private const string k_devices = "/System/Library/Frameworks/IOKit.framework/IOKit";
    private const string k_values = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";
    private const int k_usb = 3, k_desktop = 1, k_joystick = 4, k_gamepad = 5, k_others = 8;
    /// <summary>
    /// PadLayouts.FindUsual passes over layouts that need more than this: one that uses b12 needs
    /// 13 buttons and doesn't fit.
    /// </summary>
    private const int k_usualButtons = 12, k_usualAxes = 4;
    private const uint k_utf8 = 0x08000100;
    private const int k_int = 3;

    public static List<Pad> Here
    {
        get
        {
            var pads = new List<Pad>();
            // The call uses up the matching dictionary, which therefore isn't released here.
            if (FindAll(0, Matching("IOHIDDevice"), out uint devices) != 0) return pads;
            for (uint device = Next(devices); device != 0; device = Next(devices))
            {
                if (Read(device, "PrimaryUsagePage") == k_desktop && Read(device, "PrimaryUsage") is k_joystick or k_gamepad or k_others)
                    pads.Add(new Pad(IdOf(device), "", k_usualButtons, k_usualAxes, Crosses: 1));
                // Next hands over a reference with each device, so those that are no pads are
                // released as well.
                Release(device);
            }
            Release(devices);
            return pads;
        }
    }

    private static string IdOf(uint device) => Pad.IdOf(k_usb, Read(device, "VendorID"), Read(device, "ProductID"), Read(device, "VersionNumber"));

    /// <summary>
    /// A property that the device lacks reads as 0, which matches none of the usages above.
    /// </summary>
    private static int Read(uint device, string property)
    {
        nint name = NewText(0, property, k_utf8);
        nint value = ValueOf(device, name, 0, 0);
        LetGo(name);
        if (value == 0) return 0;
        // The type has to agree with the 32-bit int that receives the number.
        NumberOf(value, k_int, out int number);
        LetGo(value);
        return number;
    }

    [LibraryImport(k_devices, EntryPoint = "IOServiceMatching", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Matching(string kind);

    [LibraryImport(k_devices, EntryPoint = "IOServiceGetMatchingServices")]
    private static partial int FindAll(uint port, nint matching, out uint devices);

    [LibraryImport(k_devices, EntryPoint = "IOIteratorNext")]
    private static partial uint Next(uint devices);

    [LibraryImport(k_devices, EntryPoint = "IOObjectRelease")]
    private static partial void Release(uint thing);

    [LibraryImport(k_devices, EntryPoint = "IORegistryEntryCreateCFProperty")]
    private static partial nint ValueOf(uint device, nint name, nint allocator, uint options);

    [LibraryImport(k_values, EntryPoint = "CFStringCreateWithCString", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint NewText(nint allocator, string text, uint encoding);

    [LibraryImport(k_values, EntryPoint = "CFNumberGetValue")]
    private static partial byte NumberOf(nint value, nint type, out int number);

    [LibraryImport(k_values, EntryPoint = "CFRelease")]
    private static partial void LetGo(nint value);
}
