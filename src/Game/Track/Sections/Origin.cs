namespace BobbleRally;

/// <summary>Where in the content a section is written, for messages to designers.</summary>
/// <param name="Track">The name of its file.</param>
/// <param name="Number">The number of the section or piece in that file, from 1.</param>
/// <param name="Piece">The piece as it is written; null for a handmade section.</param>
internal sealed record Origin(string Track, int Number, string? Piece = null)
{
    /// <summary>How messages name this place.</summary>
    public override string ToString() => $"tracks/{Track}.json, " + (Piece == null ? $"section {Number}" : $"piece {Number}, {Piece}");
}
