namespace Engine;

/// <summary>A component that has a place on a canvas.</summary>
public abstract class Widget : Component
{
    public Box Box => field ??= Owner.GetOrAdd<Box>();
}
