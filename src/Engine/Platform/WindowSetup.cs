namespace Engine;

public sealed record WindowSetup
{
    public string Title { get; init; } = "";
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;

    /// <summary>The size is only a proposal: on a large display it opens larger, and full screen if the player has left it so.</summary>
    public bool GrowsWithDisplay { get; init; }

    /// <summary>The file of a picture for the title bar and the list of windows. None: the system's own.</summary>
    public string? Icon { get; init; }

    public bool IsFullscreen { get; init; }

    /// <summary>Pictures follow each other as fast as the machine can, to measure it.</summary>
    public bool IsUncapped { get; init; }
}
