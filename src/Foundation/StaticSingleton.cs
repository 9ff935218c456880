using Engine;

namespace BobbleRally;

/// <summary>The one T of this game that is no component.</summary>
public static class StaticSingleton<T> where T : class, new()
{
    [ForPhones] public static T Instance => World.Current.Own<T>();
}
