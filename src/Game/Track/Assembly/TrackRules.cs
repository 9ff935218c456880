namespace BobbleRally;

/// <summary>What the random tracks of each set are made of. Whoever reads the sets fills it.</summary>
internal sealed class TrackRules
{
    public IReadOnlyList<(EnvironmentType Environment, Obstacle[] Without)?> OfSets { get; set; } = [];
}
