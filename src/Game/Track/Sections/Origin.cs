namespace BobbleRally;

/// <summary>Where a section was written.</summary>
/// <param name="Track">Its file.</param>
/// <param name="Number">Of the section there, or of the piece, from 1.</param>
/// <param name="Piece">As it was written; none for a section.</param>
internal sealed record Origin(string Track, int Number, string? Piece = null)
{
    /// <summary>For who has to mend it.</summary>
    public override string ToString() => $"tracks/{Track}.json, " + (Piece == null ? $"section {Number}" : $"piece {Number}, {Piece}");
}
