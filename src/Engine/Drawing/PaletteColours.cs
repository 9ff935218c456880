using System.Text.Json.Serialization;

namespace Engine;

/// <summary>Other colours for some columns of the palette. They are painted before anything is drawn, so they cost nothing.</summary>
public sealed record PaletteColours
{
    /// <summary>A column's colour; its shadows and lights follow.</summary>
    public Dictionary<string, Color> Plain { get; set; } = [];

    /// <summary>For land and mountains, which take their colour from height.</summary>
    public Dictionary<string, RampStop[]> Ramps { get; set; } = [];
}

/// <summary>Written as [0.2, "86c04a"].</summary>
/// <param name="At">Share of the height.</param>
[JsonConverter(typeof(RampText))]
public readonly record struct RampStop(float At, Color Color);
