using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally;

/// <summary>
/// All that a track knows of one kind of section: its line, its values and what can be wrong with them, how it is built in any world,
/// and what depends on the vehicle.
/// </summary>
/// <param name="name">As the log calls its template.</param>
internal abstract class SectionKind(LevelSectionType type, string name)
{
    /// <summary>A wall is as good as upright.</summary>
    protected const float k_fall = 0.01f;

    private const float k_shortest = 1;

    public string Name => name;

    /// <summary>Of its template, after the name of the world.</summary>
    public virtual string Suffix => type.ToString();

    /// <summary>As sets call it that do without. Hills and checkpoints are no obstacles.</summary>
    public virtual Obstacle? AsObstacle => Enum.TryParse<Obstacle>(type.ToString(), out var obstacle) ? obstacle : null;

    /// <summary>A ravine with a bridge is of two kinds.</summary>
    public virtual bool Holds(LevelSection section) => section.m_type == type;

    /// <summary>The line that is driven on. Its time is the distance along the track, its value the height.</summary>
    public virtual Curve LineOf(LevelSection section) => Level(10);

    /// <summary>Vehicles go down there, and the camera with them.</summary>
    public virtual bool HasPit => false;

    /// <summary>There is nothing between its ends, and the land behind opens into a valley.</summary>
    public virtual bool IsOpen => false;

    /// <summary>Where the ground is dug out, from the start of the section: one sees into it from the front.</summary>
    public virtual (float From, float To)? HoleIn(LevelSection section) => null;

    /// <summary>The ground ends here and goes on below.</summary>
    public virtual bool IsWall => false;

    /// <summary>What happens there behind a vehicle is worth seeing, so the camera steps back.</summary>
    public virtual bool HasShowBehind => false;

    /// <summary>Nothing on it moves or breaks, so a new run leaves it as it is.</summary>
    public virtual bool IsStill => false;

    /// <summary>Without its template the track stands all the same.</summary>
    public virtual bool IsOptional => false;

    /// <summary>Takes the values of this kind from what a designer has written.</summary>
    public virtual void Read(SectionData data, LevelSection section) { }

    /// <summary>Sentences that go on after the name of the section.</summary>
    public virtual IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        if (Track.GetSectionLength(section) < k_shortest || section.HillCurve.Keys[0].Time < 0) yield return $"its width must be {k_shortest} or more.";
    }

    /// <summary>The lowest ground.</summary>
    public virtual float LowestOf(LevelSection section)
    {
        var curve = section.HillCurve;
        float lowest = 0, start = curve.Keys[0].Time, end = curve.Keys[^1].Time;
        for (float time = start; time < end - 1; time++) lowest = MathF.Min(lowest, curve.At(time) - curve.At(start) + section.m_startPos.Y);
        return lowest;
    }

    /// <summary>Says how it is built of what a world has.</summary>
    public virtual void AddTemplates(TrackTheme theme) { }

    public virtual string TemplateOf(Track track) => track.m_environmentType + Suffix;

    /// <summary>One piece for one section at a time.</summary>
    public virtual ITrackPiece Build(Track track, Template template) => new InstancePiece(track, track.AddAsset(template), SetUp);

    /// <summary>A line of the section that isn't in its template: for wheels to roll on, to be lost below, or to set something going.</summary>
    public virtual void GenerateCollision(Track track, EdgeCollider collider, LevelSection section) => track.LayGroundLine(collider, section);

    /// <summary>For vehicles that have just come: what its machines do depends on whom they do it to.</summary>
    public virtual void Tune(Track track, Truck player, Truck? ghost) { }

    /// <summary>Gives an instance the values of the section on which it has been laid. It is switched off meanwhile.</summary>
    protected virtual void SetUp(SceneObject instance, LevelSection section) { }

    protected static Curve Level(float length) => new(new CurveKey(0, 0), new CurveKey(length, 0));

    /// <summary>Straight down, and on from there.</summary>
    protected static Curve Drop(float depth, float length) => new(new CurveKey(0, 0), new CurveKey(k_fall, -depth), new CurveKey(length, -depth));
}
