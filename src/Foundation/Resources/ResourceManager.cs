using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>
/// Assets by path, none for an empty one. Unless told otherwise, the world's store keeps what it has read, so callers ask each time.
/// </summary>
public static class ResourceManager
{
    public static T? LoadResource<T>(string? path, bool cache = true) where T : class =>
        string.IsNullOrEmpty(path) ? null : World.Current.Resources.Find<T>(path, keeps: cache);

    /// <summary>To be run as a routine. What has been read before is handed over at once. For an empty path there is no answer.</summary>
    public static IEnumerator LoadResourceAsync<T>(string? path, Action<T?> onComplete, bool cache = true) where T : class
    {
        if (string.IsNullOrEmpty(path)) yield break;
        var loading = World.Current.Resources.Load<T>(path, keeps: cache);
        if (!loading.IsOver) yield return loading;
        onComplete(loading.Asset);
    }

    // Nothing has to be downloaded: what might come in a pack of its own lies with everything else.
    [ForPhones] public static T? LoadResourceDLC<T>(string? path, bool cache = true) where T : class => LoadResource<T>(path, cache);

    /// <summary>To be run as a routine. Answers for an empty path, too.</summary>
    [ForPhones] public static IEnumerator LoadResourceDLCAsync<T>(string? path, Action<T?> onComplete, bool cache = true) where T : class
    {
        if (string.IsNullOrEmpty(path)) onComplete(null);
        else yield return LoadResourceAsync(path, onComplete, cache);
    }

    /// <summary>What couldn't be read is looked for again.</summary>
    /// <param name="unloadUnusedAssets">Lets go of all that is no longer in use, too. The game stands still for a moment.</param>
    [ForPhones] public static void ClearCache(bool unloadUnusedAssets)
    {
        World.Current.Resources.ForgetFailures();
        if (unloadUnusedAssets) World.Current.Resources.ForgetUnused();
    }

    /// <summary>A new object with nothing but this component.</summary>
    [ForPhones] public static T Create<T>(string name) where T : Component, new() => World.Current.Create(name).Add<T>();

    /// <summary>The same component of a copy of the whole object.</summary>
    [ForPhones] public static T? Create<T>(T? original, string name = "") where T : Component
    {
        if (!original.IsAlive())
        {
            World.Current.Log(LogKind.Error, "Cannot create a clone of an instance if the original is null!");
            return null;
        }
        var copy = World.Current.Copy(original.Owner);
        if (name != "") copy.Name = name;
        return copy.Get<T>();
    }
}
