namespace Engine;

/// <summary>A component that has a place on a canvas.</summary>
public abstract class Widget : Component
{
    private Box? m_box;

    public Box Box => m_box ??= Owner.GetOrAdd<Box>();
}
