using System.Numerics;

namespace Engine;

/// <summary>Material overrides: up to three colours that a copy of a model has instead of the palette's.</summary>
internal readonly record struct Paints
{
    public const int Most = 3;

    private Paint First { get; init; }
    private Paint Second { get; init; }
    private Paint Third { get; init; }

    public Color? Of(int column) =>
        First.IsFor(column) ? First.Color : Second.IsFor(column) ? Second.Color : Third.IsFor(column) ? Third.Color : null;

    /// <summary>A fourth takes the place of the third.</summary>
    public Paints With(int column, Color color, bool isMetal = false)
    {
        var paint = new Paint(column + 1, color, isMetal);
        var others = Without(column);
        return others.First.Number == 0 ? others with { First = paint }
            : others.Second.Number == 0 ? others with { Second = paint }
            : others with { Third = paint };
    }

    public Paints Without(int column) =>
        First.IsFor(column) ? this with { First = default } : Second.IsFor(column) ? this with { Second = default }
            : Third.IsFor(column) ? this with { Third = default } : this;

    /// <summary>As the shaders want them.</summary>
    public void CopyTo(Span<Vector4> paints)
    {
        paints[0] = First.ForShader;
        paints[1] = Second.ForShader;
        paints[2] = Third.ForShader;
    }

    /// <param name="Number">The column of the palette, counted from 1; 0 for none.</param>
    private readonly record struct Paint(int Number, Color Color, bool IsMetal)
    {
        // Half a column further is how the shaders know metal.
        public Vector4 ForShader => new(Color.R, Color.G, Color.B, Number - 1 + (IsMetal ? 0.5f : 0));

        public bool IsFor(int column) => Number == column + 1;
    }
}
