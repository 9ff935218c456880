using Engine;

namespace BobbleRally;

/// <summary>How the sections of one kind are built.</summary>
/// <param name="Name">As the log calls it.</param>
/// <param name="Suffix">Of its template, after the name of the environment.</param>
/// <param name="Holds">Which sections are of this kind. A ravine with a bridge is of two.</param>
internal sealed record SectionKind(string Name, string Suffix, Predicate<LevelSection> Holds, Func<Track, Template, ITrackPiece> Build)
{
    /// <summary>Nothing on it moves or breaks, so a new run leaves it as it is.</summary>
    public bool IsStill { get; init; }

    /// <summary>Without its template the track stands all the same.</summary>
    public bool IsOptional { get; init; }

    /// <summary>The plainest quality takes a leaner template: "ForestTileLow".</summary>
    public bool HasLowSister { get; init; }

    /// <summary>Those that the game can build so far.</summary>
    public static SectionKind[] All { get; } =
    [
        new("tile", "Tile", Is(LevelSection.LevelSectionType.Hill), (track, template) => new HillPiece(track, template))
        {
            IsStill = true, HasLowSister = true,
        },
        Simple("checkpoint", "Checkpoint", Is(LevelSection.LevelSectionType.Checkpoint)) with { IsStill = true },
        new("ravine tile", "Ravine", Is(LevelSection.LevelSectionType.Ravine), (track, template) => new RavinePiece(track, template)) { IsStill = true },
        new("bridge section", "BridgeSection", section => section.HasRopeBridge, (track, template) => new RopeBridge(track, template)) { IsOptional = true },
        Simple("loop", "Loop", IsLoop(LevelSection.LoopType.Standard), LoopSection.Set),
        Simple("loop", "LoopSplit", IsLoop(LevelSection.LoopType.Split)) with { IsStill = true },
        Simple("loop", "LoopDouble", IsLoop(LevelSection.LoopType.Double), LoopSection.Set),
        Simple("booster", "Booster", Is(LevelSection.LevelSectionType.Booster), BoosterSection.Set),
    ];

    public string TemplateOf(Track track) => $"{track.m_environmentType}{Suffix}{(HasLowSister && track.World.Quality == 0 ? "Low" : "")}";

    private static SectionKind Simple(string name, string suffix, Predicate<LevelSection> holds, Action<SceneObject, LevelSection>? set = null) =>
        new(name, suffix, holds, (track, template) => new InstancePiece(track.AddAsset(template), set));

    private static Predicate<LevelSection> Is(LevelSection.LevelSectionType type) => section => section.m_type == type;

    private static Predicate<LevelSection> IsLoop(LevelSection.LoopType type) =>
        section => section.m_type == LevelSection.LevelSectionType.Loop && section.m_loopType == type;
}
