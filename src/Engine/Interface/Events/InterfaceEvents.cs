using System.Numerics;

namespace Engine;

/// <summary>What happens to an element. The handler that has dealt with it says so, and later ones can tell.</summary>
public class InterfaceEvent
{
    public bool IsUsed { get; private set; }

    public void Use() => IsUsed = true;

    internal void Renew() => IsUsed = false;
}

public enum MoveDirection { Left, Up, Right, Down, None }

public static class MoveDirections
{
    public static MoveDirection Opposite(this MoveDirection direction) => direction switch
    {
        MoveDirection.Left => MoveDirection.Right,
        MoveDirection.Right => MoveDirection.Left,
        MoveDirection.Up => MoveDirection.Down,
        MoveDirection.Down => MoveDirection.Up,
        _ => MoveDirection.None,
    };
}

public sealed class MoveEvent : InterfaceEvent
{
    public MoveDirection Direction { get; init; }

    /// <summary>The player has pressed the direction some time ago, and still holds it.</summary>
    public bool IsRepeated { get; init; }
}

/// <summary>One pointer: the mouse, or a finger. The same object accompanies it as long as it is there.</summary>
public sealed class PointerEvent : InterfaceEvent
{
    public const int Mouse = -1;

    /// <summary>Fingers count from 0.</summary>
    public int Id { get; init; } = Mouse;

    /// <summary>The pointer's place on the canvas.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Since the frame before, on the canvas.</summary>
    public Vector2 Move { get; set; }

    public Vector2 PressedAt { get; set; }

    /// <summary>Where a drag left the wobble behind that is forgiven: what is dragged from here doesn't jump.</summary>
    public Vector2 DraggedFrom { get; set; }

    /// <summary>Presses in quick succession, this one included.</summary>
    public int TapCount { get; set; }

    /// <summary>Notches of the wheel.</summary>
    public float Scroll { get; set; }

    public bool IsDragging { get; set; }

    /// <summary>Off: the least movement is a drag. The grabbed element may ask for that.</summary>
    public bool ForgivesWobble { get; set; }

    /// <summary>The topmost element under it; what is clicked is this one or the nearest above it that takes clicks.</summary>
    public SceneObject? Hit { get; set; }
}
