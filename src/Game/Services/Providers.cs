namespace BobbleRally;

/// <summary>
/// Who does on this machine what the game can't do itself: take money, show adverts, know friends. Each is asked for by its interface, and
/// whoever finds none says so honestly. Set before the game starts, and found through <c>World.Own</c>.
/// </summary>
public sealed class Providers
{
    private readonly Dictionary<Type, object> m_providers = [];

    /// <summary>By the names of their interfaces.</summary>
    public IEnumerable<(string Kind, object Provider)> All => m_providers.Select(static provider => (provider.Key.Name, provider.Value));

    /// <summary>Takes the place of the one before.</summary>
    public void Use<T>(T provider) where T : class => m_providers[typeof(T)] = provider;

    /// <summary>None: the machine has no such thing.</summary>
    public T? Find<T>() where T : class => m_providers.GetValueOrDefault(typeof(T)) as T;
}
