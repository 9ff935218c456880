using System.Numerics;

namespace Engine;

/// <summary>
/// Reads mouse, keys and gamepad for the event system on the same object. Cancel wins over a submit or a click in the same frame. To take
/// submit and cancel from elsewhere, derive from it; a disabled one leaves its place to the next.
/// </summary>
public class InputModule : Component
{
    // A stick less far over points nowhere yet.
    private const float k_deadZone = 0.6f;

    private readonly PointerTracker m_mouse = new(PointerEvent.Mouse);
    private readonly InterfaceEvent m_plain = new();
    private Vector2 m_lastMove;
    private double m_lastMoveAt;
    private int m_movesInARow;

    // A direction that has steered something else so far means nothing here until it is pressed anew.
    private bool m_isStale = true;

    public string HorizontalAxis { get; set; } = "Horizontal";
    public string VerticalAxis { get; set; } = "Vertical";

    /// <summary>Held directions repeat this often a second, after <see cref="RepeatDelay"/>.</summary>
    public float MovesPerSecond { get; set; } = 10;

    public float RepeatDelay { get; set; } = 0.5f;

    protected virtual bool IsSubmitPressed =>
        World.Input.WentDown(Key.Enter) || World.Input.WentDown(Key.Space) || World.Input.WentDown(Key.PadA);

    protected virtual bool IsCancelPressed => World.Input.WentDown(Key.Escape) || World.Input.WentDown(Key.PadB);

    /// <summary>Asked once in each frame.</summary>
    protected virtual bool IsPointerHeld() => World.Input.IsHeld(Key.MouseLeft);

    /// <summary>Once in each frame while this is the module in charge.</summary>
    public virtual void Process(EventSystem events)
    {
        bool isTaken = TellSelected(events);
        m_isStale |= !events.SendsNavigation;
        if (events.SendsNavigation && !isTaken && !SendMove(events)) SendSubmitAndCancel(events);
        ProcessPointer(events);
    }

    protected override void OnCreated()
    {
        var input = World.Input;
        if (!input.HasAxis(HorizontalAxis)) input.AddAxis(HorizontalAxis, new InputAxis
        {
            Negative = [Key.Left, Key.PadLeft], Positive = [Key.Right, Key.PadRight], Stick = PadAxis.LeftX,
        });
        if (!input.HasAxis(VerticalAxis)) input.AddAxis(VerticalAxis, new InputAxis
        {
            Negative = [Key.Down, Key.PadDown], Positive = [Key.Up, Key.PadUp], Stick = PadAxis.LeftY,
        });
    }

    protected override void OnEnabled()
    {
        m_mouse.Begin(World.Input.IsHeld(Key.MouseLeft));
        m_isStale = true;
    }

    protected override void OnDisabled()
    {
        m_mouse.Cancel();
        if (EventSystem.Current is { } events) events.Pointed = null;
    }

    protected void ProcessPointer(EventSystem events)
    {
        var input = World.Input;
        if (input.IsPointerUsed) events.ShowSelection(false);
        var position = new Surface(World.Screen.Size).ToCanvas(input.Pointer);
        bool isHeld = IsPointerHeld();
        if (IsCancelPressed)
        {
            m_mouse.Cancel();
            m_mouse.Begin(isHeld);
        }
        m_mouse.Process(events, position, isHeld, input.Scroll);
    }

    /// <summary>True when the selected element keeps the keys for itself.</summary>
    protected bool TellSelected(EventSystem events)
    {
        if (events.Selected is not { } selected) return false;
        EventSystem.Send<ISelectionHandler, InterfaceEvent>(selected, Renewed(), static (to, it) => to.OnSelectedFrame(it));
        return m_plain.IsUsed;
    }

    protected bool SendMove(EventSystem events)
    {
        var move = ReadMove(out bool wentDown);
        m_isStale &= !wentDown && move != Vector2.Zero;
        var direction = DirectionOf(move);
        if (direction == MoveDirection.None || m_isStale)
        {
            m_movesInARow = 0;
            return false;
        }
        if (!wentDown && !IsTimeToRepeat(move)) return false;
        m_movesInARow = Vector2.Dot(move, m_lastMove) > 0 ? m_movesInARow + 1 : 1;
        m_lastMove = move;
        m_lastMoveAt = World.Time.RealNow;
        return SendMove(events, direction, isRepeated: !wentDown);
    }

    protected void SendSubmitAndCancel(EventSystem events)
    {
        if (IsCancelPressed) EventSystem.SendUp<ICancelHandler, InterfaceEvent>(events.Selected, Renewed(), static (to, it) => to.OnCancel(it));
        else if (IsSubmitPressed)
            EventSystem.SendUp<ISubmitHandler, InterfaceEvent>(events.TakeOverFromPointer(), Renewed(), static (to, it) => to.OnSubmit(it));
    }

    private static bool SendMove(EventSystem events, MoveDirection direction, bool isRepeated)
    {
        events.TakeOverFromPointer();
        if (events.Selected is not { } selected)
        {
            events.Select(events.FirstSelected);
            return events.Selected != null;
        }
        var move = new MoveEvent { Direction = direction, IsRepeated = isRepeated };
        EventSystem.SendUp<IMoveHandler, MoveEvent>(selected, move, static (to, it) => to.OnMove(it));
        return move.IsUsed;
    }

    private Vector2 ReadMove(out bool wentDown)
    {
        var input = World.Input;
        bool across = input.AxisWentDown(HorizontalAxis), along = input.AxisWentDown(VerticalAxis);
        wentDown = across || along;
        var move = new Vector2(input.RawAxis(HorizontalAxis), input.RawAxis(VerticalAxis));
        if (across && move.X != 0) move.X = MathF.Sign(move.X);
        if (along && move.Y != 0) move.Y = MathF.Sign(move.Y);
        return move;
    }

    // Only a direction that is held on has to wait for the longer delay.
    private bool IsTimeToRepeat(Vector2 move)
    {
        bool isHeldOn = Vector2.Dot(move, m_lastMove) > 0 && m_movesInARow == 1;
        float wait = isHeldOn ? RepeatDelay : 1 / MovesPerSecond;
        return World.Time.RealNow > m_lastMoveAt + wait;
    }

    private static MoveDirection DirectionOf(Vector2 move)
    {
        if (move.Length() < k_deadZone) return MoveDirection.None;
        if (MathF.Abs(move.X) > MathF.Abs(move.Y)) return move.X > 0 ? MoveDirection.Right : MoveDirection.Left;
        return move.Y > 0 ? MoveDirection.Up : MoveDirection.Down;
    }

    private InterfaceEvent Renewed()
    {
        m_plain.Renew();
        return m_plain;
    }
}
