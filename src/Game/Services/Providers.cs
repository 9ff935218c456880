namespace BobbleRally;

/// <summary>
/// Implementations for this machine of what the game can't do itself, such as taking money, showing adverts or knowing friends.
/// The program adds them before the game starts; the game finds them by their interfaces, through <c>World.Own</c>. If one is
/// missing, the game says so or hides the feature.
/// </summary>
public sealed class Providers
{
    private readonly Dictionary<Type, object> m_providers = [];

    /// <summary>Each with the name of its interface.</summary>
    public IEnumerable<(string Kind, object Provider)> All => m_providers.Select(static provider => (provider.Key.Name, provider.Value));

    /// <summary>Replaces an earlier provider of the same interface.</summary>
    public void Use<T>(T provider) where T : class => m_providers[typeof(T)] = provider;

    /// <summary>Null when this machine has none.</summary>
    public T? Find<T>() where T : class => m_providers.GetValueOrDefault(typeof(T)) as T;
}
