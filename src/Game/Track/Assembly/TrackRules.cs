namespace BobbleRally;

/// <summary>What random tracks of each set may consist of. Filled when the sets are read.</summary>
internal sealed class TrackRules
{
    public IReadOnlyList<(EnvironmentType Environment, Obstacle[] Without)?> OfSets { get; set; } = [];
}
