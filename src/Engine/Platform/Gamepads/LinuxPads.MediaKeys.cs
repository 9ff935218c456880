using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

// Some pads have keys of a keyboard, too, such as "Share" on those of an Xbox. The drawing library looks them up in front of its list of buttons, where
// anything may stand, and takes them for A. So the kernel is asked not to tell the game of them.
internal static partial class LinuxPads
{
    private const string k_openFiles = "/proc/self/fd";
    private const int k_setMask = 0x40104593, k_keys = 1, k_numKeys = 0x300;

    /// <summary>On all devices that the drawing library has open by now. Other programs still hear these keys.</summary>
    public static void HideMediaKeys()
    {
        byte[] heard = new byte[k_numKeys / 8];
        heard.AsSpan(k_firstButton / 8).Fill(byte.MaxValue);
        foreach (string file in Directory.GetFiles(k_openFiles).Where(IsDevice)) Mask(int.Parse(Path.GetFileName(file), CultureInfo.InvariantCulture), heard);
    }

    // Another thread may just have closed it.
    private static bool IsDevice(string file)
    {
        try { return File.ResolveLinkTarget(file, returnFinalTarget: false)?.Name.StartsWith("event", StringComparison.Ordinal) == true; }
        catch (IOException) { return false; }
    }

    private static unsafe void Mask(int file, byte[] heard)
    {
        fixed (byte* codes = heard)
        {
            var mask = new InputMask { Type = k_keys, Size = (uint)heard.Length, Codes = (ulong)codes };
            _ = Control(file, k_setMask, &mask);
        }
    }

    private struct InputMask
    {
        public uint Type, Size;
        public ulong Codes;
    }

    [LibraryImport("libc", EntryPoint = "ioctl")] private static unsafe partial int Control(int file, nuint request, InputMask* mask);
}
