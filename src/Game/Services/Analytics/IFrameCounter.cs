namespace BobbleRally;

/// <summary>Frames per second, as the player sees them. Only developers have a counter (--dev).</summary>
public interface IFrameCounter
{
    /// <summary>The lowest and highest value since the last reset.</summary>
    int MinFps { get; }
    int MaxFps { get; }

    void ResetFPS();
}
