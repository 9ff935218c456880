using System.Numerics;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally;

/// <summary>
/// Everything that a track knows of one kind of section: its line, its values and possible mistakes in them, how it is built in
/// each world, and what depends on the vehicle.
/// </summary>
/// <param name="name">The name of its template in the log.</param>
internal abstract class SectionKind(LevelSectionType type, string name)
{
    /// <summary>The width of a wall, which is practically vertical.</summary>
    protected const float k_fall = 0.01f;

    private const float k_shortest = 1;

    public string Name => name;

    /// <summary>The template's name without the world at its beginning.</summary>
    public virtual string Suffix => type.ToString();

    /// <summary>This kind as an obstacle that sets can exclude. Null for hills and checkpoints, which aren't obstacles.</summary>
    public virtual Obstacle? AsObstacle => Enum.TryParse<Obstacle>(type.ToString(), out var obstacle) ? obstacle : null;

    /// <summary>Whether the section belongs to this kind. A ravine with a bridge belongs to two.</summary>
    public virtual bool Holds(LevelSection section) => section.m_type == type;

    /// <summary>The line of the ground. Its time is the distance along the track, its value the height.</summary>
    public virtual Curve LineOf(LevelSection section) => Level(10);

    /// <summary>Vehicles drive down into this section, and the camera follows them.</summary>
    public virtual bool HasPit => false;

    /// <summary>There is no ground between its ends, and the land behind it opens into a valley.</summary>
    public virtual bool IsOpen => false;

    /// <summary>The part of the section where the ground is dug out, so that the camera sees into the hole. Null without a hole.</summary>
    public virtual (float From, float To)? HoleIn(LevelSection section) => null;

    /// <summary>The ground ends here and goes on further down.</summary>
    public virtual bool IsWall => false;

    /// <summary>Something worth seeing happens behind the vehicle, so the camera moves back.</summary>
    public virtual bool HasShowBehind => false;

    /// <summary>As in <see cref="Course.SpectacleAt"/>, for a vehicle that is at this place seen from the section's start.</summary>
    public virtual Course.Spectacle? SpectacleAt(Vector2 place) => null;

    /// <summary>Nothing in it moves or breaks, so it needn't be reset for a new run.</summary>
    public virtual bool IsStill => false;

    /// <summary>If its template is missing, the track is built without it.</summary>
    public virtual bool IsOptional => false;

    /// <summary>Copies the values of this kind from the designer's data.</summary>
    public virtual void Read(SectionData data, LevelSection section) { }

    /// <summary>Each message continues a sentence that begins with the name of the section.</summary>
    public virtual IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        if (Track.GetSectionLength(section) < k_shortest || section.HillCurve.Keys[0].Time < 0) yield return $"its width must be {k_shortest} or more.";
    }

    /// <summary>The height of the lowest ground.</summary>
    public virtual float LowestOf(LevelSection section)
    {
        var curve = section.HillCurve;
        float lowest = 0, start = curve.Keys[0].Time, end = curve.Keys[^1].Time;
        for (float time = start; time < end - 1; time++) lowest = MathF.Min(lowest, curve.At(time) - curve.At(start) + section.m_startPos.Y);
        return lowest;
    }

    /// <summary>Adds the templates from which this kind is built in one world.</summary>
    public virtual void AddTemplates(TrackTheme theme) { }

    public virtual string TemplateOf(Track track) => track.m_environmentType + Suffix;

    /// <summary>Builds a piece, which stands on one section at a time.</summary>
    public virtual ITrackPiece Build(Track track, Template template) => new InstancePiece(track, track.AddAsset(template), SetUp);

    /// <summary>Adds a line that isn't in the template: for wheels to roll on, to mark where vehicles are lost, or to trigger something.</summary>
    public virtual void GenerateCollision(Track track, EdgeCollider collider, LevelSection section) => track.LayGroundLine(collider, section);

    /// <summary>Adapts the machines of this kind to the vehicles of the next race.</summary>
    public virtual void Tune(Track track, Truck player, Truck? ghost) { }

    /// <summary>Applies the values of a section to the obstacle, which is switched off meanwhile.</summary>
    protected virtual void SetUp(SceneObject instance, LevelSection section) { }

    protected static Curve Level(float length) => new(new CurveKey(0, 0), new CurveKey(length, 0));

    /// <summary>A line that goes straight down, and level from there.</summary>
    protected static Curve Drop(float depth, float length) => new(new CurveKey(0, 0), new CurveKey(k_fall, -depth), new CurveKey(length, -depth));
}
