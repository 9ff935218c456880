using Engine;

namespace BobbleRally;

/// <summary>Where to go from an element when nothing lies in that direction.</summary>
public interface IBraskUINavHint
{
    Selectable? Up { get; }
    Selectable? Down { get; }
    Selectable? Left { get; }
    Selectable? Right { get; }
}

public sealed class BraskUINavHint : Component, IBraskUINavHint
{
    public Selectable? Up { get; set; }
    public Selectable? Down { get; set; }
    public Selectable? Left { get; set; }
    public Selectable? Right { get; set; }
}

/// <summary>Leads down again to the element that the focus came up from.</summary>
public sealed class BraskUISelectable : Component, IBraskUINavHint
{
    public Selectable? Up => null;
    public Selectable? Down { get; private set; }
    public Selectable? Left => null;
    public Selectable? Right => null;

    public void RememberUp(Selectable upFrom) => Down = upFrom;
}
