namespace Engine;

/// <summary>Where each colour stands in the picture that colours all models.</summary>
public sealed record Palette(Dictionary<string, int> Columns)
{
    public const float Width = 64;

    public static Palette Of(World world) => world.Resources.Find<Palette>("models/palette") ?? new Palette([]);

    /// <summary>The u of a colour; v runs from light at 0 to shadow at 1.</summary>
    public float PlaceOf(string color) => (Columns.GetValueOrDefault(color) + 0.5f) / Width;
}
