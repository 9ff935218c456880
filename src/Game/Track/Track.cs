// The track of a level: a list of sections laid end to end along x, and all that is built for them.
//   Track.Configuration   what designers say about it
//   Track.Assembly        its sections: its own, those of other tracks, or chunks by chance
//   Track.Random          a track made of chunks
//   Track.Geometry        where each section lies, and the shape of the ground
//   Track.Collision       lines for wheels to roll on, and to be lost below
//   Track.Sections        what is built for it
//   Track.Props           loose things, in Props
//   Track.Loops           where vehicles drive in loops, in Obstacles/Loop
using Engine;

namespace BobbleRally;

public sealed partial class Track
{
    private readonly SceneObject m_owner;

    /// <param name="owner">Everything that is built hangs below it.</param>
    public Track(SceneObject owner, string name, LevelData data)
    {
        m_owner = owner;
        Configure(name, data);
        Assemble();
        Line = new TrackLine(this);
    }

    public World World => m_owner.World;

    /// <summary>Of its file.</summary>
    public string Name => m_owner.Name;

    /// <summary>As they stand in its file.</summary>
    internal string[] Pieces => [.. m_levelSections.Select(section => section.m_origin).Distinct().Select(origin => origin.Piece ?? "")];

    /// <summary>What the land behind it follows.</summary>
    public IGroundLine Line { get; }

    /// <summary>Stages and parts of stages.</summary>
    public static IEnumerable<string> AllNames(World world) =>
        world.Resources.RecordsIn("tracks").Except([PathOf("chunks")]).Select(path => path["tracks/".Length..]);

    internal static string PathOf(string name) => $"tracks/{name}";
}
