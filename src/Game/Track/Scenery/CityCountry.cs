namespace BobbleRally;

/// <summary>Level streets, two below the road.</summary>
public sealed class CityCountry(IGroundLine line) : Country(line)
{
    protected override float EdgeHeight => -0.2f;

    protected override float EdgeWidth => 0.6f;

    protected override float HillsAt(float x, float depth) => -2;
}
