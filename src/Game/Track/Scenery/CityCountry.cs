namespace BobbleRally;

/// <summary>Level streets, two below the road, and straight canals.</summary>
public sealed class CityCountry(IGroundLine line) : Country(line)
{
    protected override float EdgeHeight => -0.2f;

    protected override float EdgeWidth => 0.6f;

    protected override float WaterDepth => 5;

    protected override float Winding => 0;

    protected override float HillsAt(float x, float depth) => -2;
}
