using Engine;

namespace BobbleRally;

/// <summary>Base for obstacles that lead over a pit, from level ground to level ground. Each lane has a copy.</summary>
internal abstract class PitKind(LevelSection.LevelSectionType type, string name, float length, string sign) : SectionKind(type, name)
{
    public override bool HasPit => true;

    public override bool IsOpen => true;

    public override Curve LineOf(LevelSection section) => Level(length);

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track) => Pit.MistakesBeside(section, track);

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, section =>
    {
        AddPit(section, theme);
        WarningSign.AddTo(section, theme, sign);
        foreach (var lane in Lane.Both)
            lane.AddTo(section, half =>
            {
                var ground = half.Add<Body>();
                ground.Motion = BodyMotion.Static;
                Build(half, ground, lane, theme);
            });
    });

    protected virtual void AddPit(SceneObject section, TrackTheme theme) => Pit.AddTo(section, theme, length);

    /// <param name="ground">The fixed body to which hinges are attached.</param>
    protected abstract void Build(SceneObject half, Body ground, Lane lane, TrackTheme theme);
}
