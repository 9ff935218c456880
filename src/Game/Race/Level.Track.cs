/*
 * Answers questions about the track by passing them on to the Track that the level holds, so
 * callers needn't reach for it themselves. No answer is kept here: each is read from the track
 * when asked. Only the coins' total comes from m_pickups, and the version from the stage's data.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

// What others ask a level about its track.
public sealed partial class Level
{
    /// <summary>
    /// Create sets it directly after adding the component. OnCreated builds the pickups and the
    /// launcher from it, so it must be set by then.
    /// </summary>
    public Track Track { get; private set; } = null!;

    public override IGroundLine Line => Track.Line;

    public override SceneObject? StartPlatform => StartlineSection?.m_startPlatform;

    public StartlineSection? StartlineSection => Track.StartlineSection;

    public override Curve HillCurveCombined => Track.HillCurveCombined;

    public override float LowestPointInLevel => Track.LowestPointInLevel;

    internal List<LevelSection> m_levelSections => Track.m_levelSections;

    /// <summary>What all coins together are worth.</summary>
    public int GetCoinsTotal() => m_pickups.Worth;

    internal EnvironmentType m_environmentType => Track.m_environmentType;

    public override EnvironmentType Environment => Track.m_environmentType;

    /// <summary>Off: the track is only worked out, and nothing of it is built.</summary>
    internal bool m_render
    {
        get => Track.m_render;
        set => Track.m_render = value;
    }

    private IReadOnlyList<int> m_checkPointDistances => Track.CheckpointDistances;

    public override bool HasShowBehind(float x) => Track.HasShowBehind(x);
    public override bool HasLoadOverhead(float x) => Track.HasLoadOverhead(x);

    public override Spectacle? SpectacleAt(Vector2 place, bool isPlayer) => Track.SpectacleAt(place, isPlayer);

    public override Stop? StopAfter(float x) => Track.StopAfter(x);

    public override float? WaterAt(float x) => Track.WaterAt(x);

    /// <summary>
    /// 0 for a level without StageInfo.
    /// </summary>
    public override int Version => StageInfo?.Data.Version ?? 0;

    public override float GetLevelDistance() => Track.GetLevelDistance();
}
