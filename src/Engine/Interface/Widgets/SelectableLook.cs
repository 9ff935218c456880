namespace Engine;

public enum SelectableState { Normal, Highlighted, Pressed, Disabled }

internal static class SelectableStates
{
    public static T Choose<T>(this SelectableState state, T normal, T highlighted, T pressed, T disabled) => state switch
    {
        SelectableState.Highlighted => highlighted,
        SelectableState.Pressed => pressed,
        SelectableState.Disabled => disabled,
        _ => normal,
    };
}

/// <summary>How an element shows its state by itself. For another way, listen to <see cref="Selectable.StateChanged"/>.</summary>
public enum Transition { None, Tint, Sprite, Animation }

public sealed record StateTints(Color Normal, Color Highlighted, Color Pressed, Color Disabled)
{
    public static readonly StateTints Default =
        new(Color.White, new Color(1.08f, 1.08f, 1.08f), new Color(0.8f, 0.8f, 0.8f), new Color(0.75f, 0.75f, 0.75f, 0.6f));

    public Color Of(SelectableState state) => state.Choose(Normal, Highlighted, Pressed, Disabled);
}

/// <summary>The animator's triggers for each state. A screen may give an element others at any time.</summary>
public sealed record StateTriggers(
    string Normal = "Normal", string Highlighted = "Highlighted", string Pressed = "Pressed", string Disabled = "Disabled")
{
    public string Of(SelectableState state) => state.Choose(Normal, Highlighted, Pressed, Disabled);
}

public enum NavigationMode
{
    None,

    /// <summary>To the nearest element in the direction pressed, where no link leads to another.</summary>
    Automatic,

    /// <summary>Only along the four links.</summary>
    Explicit,
}

/// <summary>Where keys and gamepad lead from an element.</summary>
public readonly record struct Navigation(
    NavigationMode Mode, Selectable? Up = null, Selectable? Down = null, Selectable? Left = null, Selectable? Right = null)
{
    public Selectable? To(MoveDirection direction) => direction switch
    {
        MoveDirection.Up => Up,
        MoveDirection.Down => Down,
        MoveDirection.Left => Left,
        MoveDirection.Right => Right,
        _ => null,
    };

    public Navigation With(MoveDirection direction, Selectable? to) => direction switch
    {
        MoveDirection.Up => this with { Up = to },
        MoveDirection.Down => this with { Down = to },
        MoveDirection.Left => this with { Left = to },
        MoveDirection.Right => this with { Right = to },
        _ => this,
    };
}

/// <summary>Sprites for the states that have their own; the others show the element's usual one.</summary>
public sealed record StateSprites(Sprite? Highlighted = null, Sprite? Pressed = null, Sprite? Disabled = null)
{
    public Sprite? Of(SelectableState state) => state.Choose(null, Highlighted, Pressed, Disabled);
}
