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
    public Paints With(int column, Color color)
    {
        var paint = new Paint(column + 1, color);
        return First.IsFor(column) || First.Number == 0 ? this with { First = paint }
            : Second.IsFor(column) || Second.Number == 0 ? this with { Second = paint }
            : this with { Third = paint };
    }

    /// <summary>As the shaders want them.</summary>
    public void CopyTo(Span<Vector4> paints) => (paints[0], paints[1], paints[2]) = (First.ForShader, Second.ForShader, Third.ForShader);

    /// <param name="Number">The column of the palette, counted from 1; 0 for none.</param>
    private readonly record struct Paint(int Number, Color Color)
    {
        public Vector4 ForShader => new(Color.R, Color.G, Color.B, Number - 1);

        public bool IsFor(int column) => Number == column + 1;
    }
}
