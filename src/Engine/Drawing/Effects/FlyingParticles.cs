namespace Engine;

/// <summary>The particle systems of a world that have something to show: a few of many.</summary>
internal sealed class FlyingParticles
{
    private static readonly Comparer<ParticleSystem> s_oldestFirst = Comparer<ParticleSystem>.Create((a, b) => a.Id.CompareTo(b.Id));

    public List<ParticleSystem> Systems { get; } = [];

    public void Add(ParticleSystem system) => Systems.Insert(~Systems.BinarySearch(system, s_oldestFirst), system);

    public void Remove(ParticleSystem system) => Systems.Remove(system);
}
