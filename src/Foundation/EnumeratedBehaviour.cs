using Engine;

namespace BobbleRally;

/// <summary>A component with a registry of its instances: it knows all living ones of its kind.</summary>
public abstract class EnumeratedBehaviour<T> : Component where T : EnumeratedBehaviour<T>
{
    public static IEnumerable<T> AllInstances() => World.Current.FindAll<T>().Cast<T>();

    [ForPhones] public static T First() => AllInstances().First();
}
