namespace BobbleRally;

/// <summary>How many pictures a second the player sees. Only developers have somebody who counts them.</summary>
public interface IFrameCounter
{
    /// <summary>The fewest and the most since the last reset.</summary>
    int MinFps { get; }
    int MaxFps { get; }

    void ResetFPS();
}
