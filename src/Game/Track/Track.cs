// The track of a level: a list of sections, laid end to end along x, and all objects built for them.
//   Track.Configuration   the designer's settings
//   Track.Assembly        joins the sections: the track's own, those of other tracks, or random chunks
//   Track.Random          a track made of chunks
//   Track.Geometry        where each section lies, and the shape of the ground
//   Track.Collision       lines that wheels roll on, or below which vehicles are lost
//   Track.Sections        builds the objects of the track
//   Track.Stops           all that players have to brake for
//   Track.Spectacles      where the camera shows a vehicle as a whole
//   Track.Props           props, in Props
//   Track.Loops           moves vehicles sideways in loops, in Obstacles/Loop
//   Track.Ravines         where their bridges are, in Obstacles/Ravine
//   Track.CarCrushing     parked cars, in Obstacles/CarCrushing
using Engine;

namespace BobbleRally;

public sealed partial class Track
{
    private readonly SceneObject m_owner;

    /// <param name="owner">The object below which everything is built.</param>
    public Track(SceneObject owner, string name, LevelData data)
    {
        m_owner = owner;
        Configure(name, data);
        Assemble();
        Line = new TrackLine(this);
    }

    public World World => m_owner.World;

    /// <summary>The name of the track's file.</summary>
    public string Name => m_owner.Name;

    /// <summary>The pieces as they are written in the track's file.</summary>
    internal string[] Pieces => [.. m_levelSections.Select(section => section.m_origin).Distinct().Select(origin => origin.Piece ?? "")];

    /// <summary>The line that the land behind the track follows.</summary>
    public IGroundLine Line { get; }

    /// <summary>The names of all tracks, including those that are only parts of others.</summary>
    public static IEnumerable<string> AllNames(World world) =>
        world.Resources.RecordsIn("tracks").Except([PathOf("chunks")]).Select(path => path["tracks/".Length..]);

    internal static string PathOf(string name) => $"tracks/{name}";
}
