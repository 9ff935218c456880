using Engine;

namespace BobbleRally;

public interface IBraskUIElemenmt
{
    bool HasFocus { get; }
    IBraskInputProvider_UI? InputProvider { get; set; }
    bool CurrentlyNavigable { get; }
    IBraskUIElemenmt[] NavigableNeighbors { get; }
}

/// <summary>Base for elements that read the direction keys themselves.</summary>
public abstract class BraskUIElement : Component, IBraskUIElemenmt
{
    public virtual bool HasFocus => true;
    public virtual IBraskInputProvider_UI? InputProvider { get; set; }
    public virtual bool CurrentlyNavigable => true;
    public virtual IBraskUIElemenmt[] NavigableNeighbors { get; set; } = [];
}
