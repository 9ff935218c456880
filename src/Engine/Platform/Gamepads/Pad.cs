using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>A gamepad, or something like it, as the system describes it.</summary>
/// <param name="Id">Bus, maker, product and version of the firmware, each as four digits with the lower byte first, and zeros between them.</param>
/// <param name="Buttons">None for what is no gamepad at all.</param>
/// <param name="Axes">Sticks and triggers have them, crosses are counted apart.</param>
internal sealed record Pad(string Id, string Name, int Buttons, int Axes, int Crosses)
{
    public const int k_idLength = 32;

    private const int k_letters = 11;

    public static string IdOf(int bus, int maker, int product, int version) =>
        $"{Digits(bus)}0000{Digits(maker)}0000{Digits(product)}0000{Digits(version)}0000";

    /// <summary>For a pad that doesn't tell its numbers.</summary>
    public static string IdOf(int bus, string name)
    {
        var letters = new byte[k_letters];
        Encoding.UTF8.GetBytes(name).AsSpan(0, Math.Min(Encoding.UTF8.GetByteCount(name), k_letters)).CopyTo(letters);
        return $"{Digits(bus)}0000{Convert.ToHexStringLower(letters)}00";
    }

    /// <summary>The same model on the same bus, whatever its firmware.</summary>
    public static bool AreOneModel(string id, string other) => id.AsSpan(0, 24).SequenceEqual(other.AsSpan(0, 24));

    public static int VersionOf(string id) => int.Parse($"{id[26..28]}{id[24..26]}", NumberStyles.HexNumber, CultureInfo.InvariantCulture);

    private static string Digits(int number) => $"{(byte)number:x2}{(byte)(number >> 8):x2}";
}
