/*
 * Turns a pointer's place or a key press into a number between two bounds, and shows it through
 * the anchors of a fill and a handle. The pointer sets a share of the way and keys add a step, but
 * both end in one setter, which rounds, clamps, stores, redraws and then tells listeners. An
 * unchanged value stops there, without redraw or event.
 */
using System.Numerics;

namespace Engine;

public class Slider : Selectable, IDragHandler
{
    // Keys move it by this share of its way.
    private const float k_step = 0.1f;

    private float m_value;

    public float Min
    {
        get;
        set
        {
            field = value;
            // Pulls the value inside the new bound, which may raise the event.
            Value = m_value;
        }
    }

    public float Max
    {
        get;
        set
        {
            field = value;
            Value = m_value;
        }
    } = 1;

    public bool HasWholeNumbers { get; set; }
    public bool IsVertical { get; set; }

    public float Value
    {
        get => m_value;
        set => Set(value, tells: true);
    }

    /// <summary>How far along the way the value is, 0 to 1.</summary>
    public float Share
    {
        get => Max == Min ? 0 : (m_value - Min) / (Max - Min);
        set => Value = float.Lerp(Min, Max, value);
    }

    /// <summary>Spans its parent as far as the value reaches.</summary>
    public Box? Fill { get; set; }

    /// <summary>Moves along its parent, which is the way.</summary>
    public Box? Handle { get; set; }

    public event Action<float>? Changed;

    /// <summary>Without an event: for showing what is already so.</summary>
    public void SetQuietly(float value) => Set(value, tells: false);

    public void OnGrab(PointerEvent pointer) => pointer.ForgivesWobble = false;

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Follow(pointer.Position);
    }

    public void OnDrag(PointerEvent pointer) => Follow(pointer.Position);

    public override void OnMove(MoveEvent move)
    {
        // Whole numbers move by at least 1: a range of 0 to 4 gives 0.4, which would round to no
        // step at all.
        float step = HasWholeNumbers ? MathF.Max(1, MathF.Round((Max - Min) * k_step)) : (Max - Min) * k_step;
        switch (move.Direction)
        {
            case MoveDirection.Left when !IsVertical:
            case MoveDirection.Down when IsVertical: Nudge(-step, move); break;
            case MoveDirection.Right when !IsVertical:
            case MoveDirection.Up when IsVertical: Nudge(step, move); break;
            default: base.OnMove(move); break;
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShowValue();
    }

    private void Nudge(float step, MoveEvent move)
    {
        if (!IsUsable) return;
        Value += step;
        // At the end of the way the move is used too, so the selection stays here.
        move.Use();
    }

    private void Follow(Vector2 pointer)
    {
        if (!IsUsable) return;
        // The handle's anchors are shares of this same box, so the handle lands where the pointer
        // is.
        var way = Handle?.Parent ?? Fill?.Parent ?? Box;
        var place = (way.ToLocal(pointer) - way.Area.Min) / Vector2.Max(way.Size, Vector2.One);
        Share = Math.Clamp(IsVertical ? place.Y : place.X, 0, 1);
    }

    private void Set(float value, bool tells)
    {
        // The bounds may be the wrong way round for a while, as when Min is set to 10 before Max;
        // Math.Clamp would throw on that.
        value = Math.Clamp(HasWholeNumbers ? MathF.Round(value) : value, MathF.Min(Min, Max), MathF.Max(Min, Max));
        if (value == m_value) return;
        m_value = value;
        ShowValue();
        if (tells) Changed?.Invoke(value);
    }

    private void ShowValue()
    {
        var along = IsVertical ? Vector2.UnitY : Vector2.UnitX;
        var across = Vector2.One - along;
        if (Fill is { } fill)
        {
            fill.AnchorMin = Vector2.Zero;
            fill.AnchorMax = across + along * Share;
        }
        if (Handle is { } handle)
        {
            // Both anchors get the same place along the way: between 10 and 20, a value of 15 puts
            // them at 0.5. Across it they stay as they were.
            handle.AnchorMin = handle.AnchorMin * across + along * Share;
            handle.AnchorMax = handle.AnchorMax * across + along * Share;
        }
    }
}
