namespace BobbleRally;

/// <summary>What stands on one section, and can be carried to another of the same kind.</summary>
internal interface ITrackPiece
{
    /// <summary>Puts it on a section as if it had just been built.</summary>
    void Lay(LevelSection section);
}
