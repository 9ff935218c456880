using Engine;

namespace BobbleRally;

public interface IBraskUIElemenmt
{
    bool HasFocus { get; }
    IBraskInputProvider_UI? InputProvider { get; set; }
    bool CurrentlyNavigable { get; }
    IBraskUIElemenmt[] NavigableNeighbors { get; }
}

/// <summary>Something on a screen that reads the directions itself.</summary>
public abstract class BraskUIElement : Component, IBraskUIElemenmt
{
    public virtual bool HasFocus => true;
    public virtual IBraskInputProvider_UI? InputProvider { get; set; }
    public virtual bool CurrentlyNavigable => true;
    public virtual IBraskUIElemenmt[] NavigableNeighbors { get; set; } = [];
}
