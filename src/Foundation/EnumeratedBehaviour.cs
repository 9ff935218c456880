using Engine;

namespace BobbleRally;

/// <summary>A component that knows all living ones of its kind.</summary>
public abstract class EnumeratedBehaviour<T> : Component where T : EnumeratedBehaviour<T>
{
    public static IEnumerable<T> AllInstances() => World.Current.FindAll<T>().Cast<T>();

    public static T First() => AllInstances().First();
}
