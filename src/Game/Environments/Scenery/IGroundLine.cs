namespace BobbleRally;

/// <summary>What the scenery has to know of the track that it surrounds.</summary>
public interface IGroundLine
{
    /// <summary>Where the track begins and ends. Beyond, the ground goes on at the same height.</summary>
    float Start { get; }
    float End { get; }

    /// <summary>Stretches without ground. The land behind them opens into a valley.</summary>
    IReadOnlyList<(float From, float To)> Ravines { get; }

    /// <summary>Stretches where the ground is dug out, so that nothing can lie buried in its front.</summary>
    IReadOnlyList<(float From, float To)> Holes => [];

    /// <summary>Where in an endless land it lies: tracks that are far from each other see other hills and trees.</summary>
    float Landscape => 0;

    /// <summary>Where people stand beside the track, and nothing grows.</summary>
    IReadOnlyList<(float From, float To)> Audience => [];

    float HeightAt(float x);
}
