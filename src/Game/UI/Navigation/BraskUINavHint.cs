using Engine;

namespace BobbleRally;

/// <summary>Where the focus goes when there is no element in the pressed direction.</summary>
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

/// <summary>Leads down again to the element from which the focus came up.</summary>
public sealed class BraskUISelectable : Component, IBraskUINavHint
{
    public Selectable? Up => null;
    public Selectable? Down { get; private set; }
    public Selectable? Left => null;
    public Selectable? Right => null;

    [ForPhones] public void RememberUp(Selectable upFrom) => Down = upFrom;
}
