/*
 * Holds a colour as four floats that nothing limits while they are mixed or multiplied; only ToRgb
 * cuts them to whole bytes.
 */
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>Shares of red, green, blue and cover. Above 1 is allowed: a tint can brighten.</summary>
[JsonConverter(typeof(ColorText))]
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    /// <summary>
    /// Clear is white, so fading White to it changes only the cover.
    /// </summary>
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(1, 1, 1, 0);

    /// <summary>0xRRGGBB</summary>
    public static Color Rgb(uint code, float alpha = 1) => new((code >> 16 & 255) / 255f, (code >> 8 & 255) / 255f, (code & 255) / 255f, alpha);

    /// <summary>0xRRGGBB, without the cover.</summary>
    public uint ToRgb() => Byte(R) << 16 | Byte(G) << 8 | Byte(B);

    /// <summary>
    /// Not clamped: a share outside 0 to 1 goes beyond both colours.
    /// </summary>
    public static Color Blend(Color from, Color to, float share) => new(
        float.Lerp(from.R, to.R, share), float.Lerp(from.G, to.G, share), float.Lerp(from.B, to.B, share), float.Lerp(from.A, to.A, share));

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// Without the clamp, 1.5 would spill into the next channel's bits; so it gives 255, and 0.5
    /// gives 128.
    /// </summary>
    private static uint Byte(float share) => (uint)MathF.Round(Math.Clamp(share, 0, 1) * 255);
}
