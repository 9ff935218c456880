namespace BobbleRally.Studio;

/// <param name="Takes">As <see cref="Words"/> reads them.</param>
/// <param name="Does">What one gets to know by it.</param>
/// <param name="Run">The answer is how much there is to mend.</param>
internal sealed record Command(string Name, string Takes, string Does, Func<Words, int> Run)
{
    public Command(string name, string takes, string does, Action<Words> run) : this(name, takes, does, words =>
    {
        run(words);
        return 0;
    })
    {
    }

    /// <summary>As one types it.</summary>
    public string Usage => $"{Name} {Takes}".TrimEnd();

    public bool IsCalledBy(string[] typed) => typed.Take(Name.Count(letter => letter == ' ') + 1).SequenceEqual(Name.Split(' '));

    public Words Read(string[] typed) => new(Takes, typed[Name.Split(' ').Length..]);
}
