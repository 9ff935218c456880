using Engine;

namespace BobbleRally;

/// <summary>Ground of any shape: tiles that are bent along the designer's curve.</summary>
internal sealed class HillKind() : SectionKind(LevelSection.LevelSectionType.Hill, "tile")
{
    private const float k_shortest = 1, k_shortestStreamed = 50;        // on streamed tracks, only three hills exist at a time

    public override string Suffix => "Tile";

    public override bool IsStill => true;

    public override Curve LineOf(LevelSection section) => section.m_hillCurve;

    public override void Read(SectionData data, LevelSection section)
    {
        if (data.Curve.Length > 0) section.m_hillCurve = new Curve(data.Curve);
        section.m_noiseOverride = data.Noise != null;
        section.m_noiseAmplitude = data.Noise ?? 1;
    }

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        float length = Track.GetSectionLength(section);
        if (section.HillCurve.Keys[0] is not { Time: 0, Value: 0 }) yield return "the first point of a curve is [0, 0].";
        if (length < k_shortest || !RunsForward(section)) yield return "a hill needs a curve of two points or more, each further right than the one before.";
        if (!track.m_preBuildTrack && length < k_shortestStreamed)
            yield return $"{length:F0} is too short for a track that is built while it is driven. Make hills of at least {k_shortestStreamed}.";
    }

    /// <summary>At quality 0, simpler tiles are used.</summary>
    public override string TemplateOf(Track track) => base.TemplateOf(track) + (track.World.Quality == 0 ? "Low" : "");

    public override void AddTemplates(TrackTheme theme)
    {
        theme.Add("Tile", tile => theme.AddGroundView(tile).Model = theme.ModelOf("ground"));
        theme.Add("TileLow", tile => theme.AddGroundView(tile).Model = theme.ModelOf("ground") + "_low");
    }

    public override ITrackPiece Build(Track track, Template template) => new HillPiece(track, template);

    // A curve sorts its points by itself, so a wrong order is only visible in the designer's data.
    private static bool RunsForward(LevelSection hill)
    {
        var written = hill.m_written?.Curve ?? [];
        return written.Length > 1 && written.Zip(written.Skip(1)).All(pair => pair.First.Time < pair.Second.Time);
    }
}
