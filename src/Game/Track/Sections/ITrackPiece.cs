namespace BobbleRally;

/// <summary>The objects for one section. They can be moved to another section of the same kind.</summary>
internal interface ITrackPiece
{
    /// <summary>Moves the piece to a section, and resets it.</summary>
    void Lay(LevelSection section);
}
