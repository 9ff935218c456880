namespace Engine;

public sealed record WindowSetup
{
    public string Title { get; init; } = "";
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;
    public bool IsFullscreen { get; init; }

    /// <summary>Pictures follow each other as fast as the machine can, to measure it.</summary>
    public bool IsUncapped { get; init; }

    /// <summary>Namespaces that no player ever needs: their code isn't translated while the game starts.</summary>
    public IReadOnlyList<string> ForDevelopers { get; init; } = [];
}
