namespace BobbleRally;

/// <summary>A figure that designers can give for a piece.</summary>
/// <param name="Usual">Calculates the value from the figures before it if the designer gives none.</param>
internal sealed record Figure(string Name, float Least, float Most, Func<float[], float> Usual)
{
    public Figure(string name, float least, float most, float usual) : this(name, least, most, _ => usual) { }
}

/// <summary>
/// A set piece with its own run-up, landing and coins. It begins and ends on level ground, so that pieces can follow each other in any order.
/// </summary>
/// <param name="Name">One or two words, which designers write before the figures.</param>
internal sealed record PieceKind(string Name, Func<float[], IEnumerable<SectionData>> Lay, params Figure[] Figures)
{
    /// <summary>Such as "hop: height 3 to 6, number 1 to 5".</summary>
    public override string ToString() =>
        Figures is [] ? Name : $"{Name}: {string.Join(", ", Figures.Select(figure => $"{figure.Name} {figure.Least:0.##} to {figure.Most:0.##}"))}";
}
