using Engine;

namespace BobbleRally;

public record struct MinMaxRange(float MinValue, float MaxValue);

/// <summary>A curve and the inputs that it covers.</summary>
public sealed record RangedCurve(float XMin = 0, float XMax = 1, float Length = 1)
{
    public Curve Curve { get; init; } = new(new CurveKey(0, 0), new CurveKey(1, 1));
}
