namespace BobbleRally;

/// <summary>A bar in the garage that is drawn by hand instead of reckoned: shares from 0 to 1.</summary>
public sealed record BarRange(float Min, float MaxPreSC, float MaxPostSC);
