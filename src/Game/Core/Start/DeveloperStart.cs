namespace BobbleRally;

/// <summary>What a developer starts the game with, besides the scene.</summary>
public sealed class DeveloperStart
{
    /// <summary>To begin at, by name; none for the menus.</summary>
    public string? Stage { get; set; }

    /// <summary>To drive, by name; none for the starter.</summary>
    public string? Vehicle { get; set; }
}
