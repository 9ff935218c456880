namespace BobbleRally;

/// <summary>A number of a piece.</summary>
/// <param name="Usual">When it isn't given. It may follow from those before it.</param>
internal sealed record Figure(string Name, float Least, float Most, Func<float[], float> Usual)
{
    public Figure(string name, float least, float most, float usual) : this(name, least, most, _ => usual) { }
}

/// <summary>A set piece with its own run-up, landing and coins. It begins and ends on the level, so any may follow any.</summary>
/// <param name="Name">One word or two, as designers write it before the figures.</param>
internal sealed record PieceKind(string Name, Func<float[], IEnumerable<SectionData>> Lay, params Figure[] Figures)
{
    /// <summary>"hop: height 3 to 6, number 1 to 5"</summary>
    public override string ToString() =>
        Figures is [] ? Name : $"{Name}: {string.Join(", ", Figures.Select(figure => $"{figure.Name} {figure.Least:0.##} to {figure.Most:0.##}"))}";
}
