namespace BobbleRally;

/// <summary>What the scenery needs to know about the track.</summary>
public interface IGroundLine
{
    /// <summary>The x of the track's start and end. The ground goes on beyond them at the same height.</summary>
    float Start { get; }
    float End { get; }

    /// <summary>Stretches without ground, where the land behind opens into a valley.</summary>
    IReadOnlyList<(float From, float To)> Ravines { get; }

    /// <summary>Stretches where the ground is dug out, so that nothing can be buried in its front.</summary>
    IReadOnlyList<(float From, float To)> Holes => [];

    /// <summary>The track's place in an endless landscape. Tracks with different places have different hills and trees.</summary>
    float Landscape => 0;

    /// <summary>Stretches where spectators stand beside the track, and nothing grows.</summary>
    IReadOnlyList<(float From, float To)> Audience => [];

    /// <summary>Where the road ends and vehicles jump.</summary>
    IReadOnlyList<float> Jumps => [];

    float HeightAt(float x);

    /// <summary>Whether there is ground with a road at x, and not an obstacle or a gap.</summary>
    bool IsRoad(float x) => true;

    /// <summary>
    /// Whether something may stand behind the far lane at x: nothing else draws the eye there, such as an obstacle, its sign, or coins in the air.
    /// </summary>
    bool HasRoomBeside(float x) => true;
}
