// A window on something larger. The content follows the finger, glides on, and is pulled back softly when it has gone too far.
using System.Numerics;

namespace Engine;

public enum ScrollMovement { Elastic, Clamped, Free }

[Order(100)]
public class ScrollView : Widget, IDragHandler, IScrollHandler, ILayoutHandler
{
    // Slower than this is standing still. On the canvas, a second.
    private const float k_rest = 1;

    // The speed at the end of a drag comes from its last few frames.
    private const float k_speedMemory = 10;

    private Vector2 m_velocity, m_contentAtStart, m_pointerAtStart, m_contentBefore;
    private Vector2? m_revealed;

    public Box Content { get; set; } = null!;

    /// <summary>What the content is seen through. None: this box.</summary>
    public Box? Viewport { get; set; }

    public bool ScrollsAcross { get; set; }
    public bool ScrollsAlong { get; set; } = true;

    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    /// <summary>About how many seconds it takes to pull back what has gone too far.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>Glides on after a drag.</summary>
    public bool HasInertia { get; set; } = true;

    /// <summary>What is left of the speed after a second.</summary>
    public float DecelerationRate { get; set; } = 0.135f;

    /// <summary>Moves on its own to show the element that keys or gamepad have selected.</summary>
    public bool FollowsSelection { get; set; }

    /// <summary>Canvas units for a notch of the wheel.</summary>
    public float WheelStep { get; set; } = 80;

    /// <summary>Canvas units a second. A push ends the way to what was to be revealed.</summary>
    public Vector2 Velocity
    {
        get => m_velocity;
        set
        {
            m_velocity = IsFinite(value) ? value : Vector2.Zero;
            m_revealed = null;
        }
    }

    public bool IsDragging { get; private set; }

    /// <summary>1 shows the top, 0 the bottom.</summary>
    public float VerticalPosition
    {
        get => Position(Vector2.UnitY, whenAllIsSeen: 1);
        set => SetPosition(Vector2.UnitY, value);
    }

    /// <summary>0 shows the left end, 1 the right.</summary>
    public float HorizontalPosition
    {
        get => Position(Vector2.UnitX, whenAllIsSeen: 0);
        set => SetPosition(Vector2.UnitX, value);
    }

    public Vector2 ViewportSize => View.Size;
    public Vector2 ContentSize => Content.Size;

    /// <summary>The content has moved.</summary>
    public event Action? Scrolled;

    private Box View => Viewport ?? Box;

    /// <summary>The shortest way to where this box is in view, with the whole row or card that it belongs to.</summary>
    public void Reveal(Box box)
    {
        var view = View.Area;
        var area = ItemOf(box).AreaOnCanvas;
        var low = View.ToLocal(area.Min);
        var high = View.ToLocal(area.Max);
        GlideBy(new Vector2(Way(low.X, high.X, view.Min.X, view.Max.X), Way(low.Y, high.Y, view.Min.Y, view.Max.Y)));

        static float Way(float low, float high, float from, float to) => low < from ? from - low : high > to ? to - high : 0;
    }

    /// <summary>No further than to the end of the content.</summary>
    protected void GlideBy(Vector2 way)
    {
        m_revealed = Content.AnchoredPosition + Allowed(way + FindExcess(way));
        StopMovement();
    }

    private Box ItemOf(Box box)
    {
        while (box.Parent is { } above && above != Content) box = above;
        return box;
    }

    public void StopMovement() => m_velocity = Vector2.Zero;

    public virtual void OnGrab(PointerEvent pointer)
    {
        m_revealed = null;
        StopMovement();
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        IsDragging = true;
        m_pointerAtStart = View.ToLocal(pointer.DraggedFrom);
        m_contentAtStart = Content.AnchoredPosition;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!IsDragging) return;
        var target = m_contentAtStart + Allowed(View.ToLocal(pointer.Position) - m_pointerAtStart);
        var excess = FindExcess(target - Content.AnchoredPosition);
        target += excess;
        if (Movement == ScrollMovement.Elastic) target -= Stretch(excess, View.Size);
        MoveTo(target);
    }

    public virtual void OnEndDrag(PointerEvent pointer) => IsDragging = false;

    public virtual void OnScroll(PointerEvent pointer)
    {
        var step = ScrollsAlong ? -Vector2.UnitY : Vector2.UnitX;
        var target = Content.AnchoredPosition + step * pointer.Scroll * WheelStep;
        m_revealed = null;
        m_velocity = Vector2.Zero;
        MoveTo(target + FindExcess(target - Content.AnchoredPosition));
    }

    /// <summary>The content has been laid out anew.</summary>
    public virtual void OnLayoutFinished() { }

    protected override void OnEnabled() => m_contentBefore = Content?.AnchoredPosition ?? Vector2.Zero;

    protected override void OnDisabled()
    {
        IsDragging = false;
        StopMovement();
    }

    protected override void OnAfterFrame()
    {
        if (Content == null) return;
        if (IsDragging) MeasureSpeed();
        else if (m_revealed is { } target) GlideTo(target);
        else Glide();
        m_contentBefore = Content.AnchoredPosition;
    }

    private void MeasureSpeed()
    {
        if (!HasInertia) return;
        var speed = (Content.AnchoredPosition - m_contentBefore) / Time.RealDelta;
        Velocity = Vector2.Lerp(m_velocity, speed, MathF.Min(Time.RealDelta * k_speedMemory, 1));
    }

    private void GlideTo(Vector2 target)
    {
        const float Near = 0.5f;
        var position = Damping.Step(Content.AnchoredPosition, target, ref m_velocity, Elasticity, Time.RealDelta);
        if (Vector2.Distance(position, target) < Near)
        {
            position = target;
            m_revealed = null;
            m_velocity = Vector2.Zero;
        }
        MoveTo(position);
    }

    private void Glide()
    {
        var excess = FindExcess(Vector2.Zero);
        if (excess == Vector2.Zero && m_velocity == Vector2.Zero) return;
        var position = Content.AnchoredPosition;
        GlideAxis(ref position.X, ref m_velocity.X, excess.X);
        GlideAxis(ref position.Y, ref m_velocity.Y, excess.Y);
        if (Movement == ScrollMovement.Clamped) position += FindExcess(position - Content.AnchoredPosition);
        MoveTo(position);
    }

    private void GlideAxis(ref float position, ref float speed, float excess)
    {
        if (Movement == ScrollMovement.Elastic && excess != 0)
            position = Damping.Step(position, position + excess, ref speed, Elasticity, Time.RealDelta);
        else if (HasInertia)
        {
            speed *= MathF.Pow(Math.Clamp(DecelerationRate, 0, 1), Time.RealDelta);
            position += speed * Time.RealDelta;
        }
        else speed = 0;
        if (MathF.Abs(speed) < k_rest) speed = 0;
    }

    private void MoveTo(Vector2 position)
    {
        position = Content.AnchoredPosition + Allowed(position - Content.AnchoredPosition);
        if (!IsFinite(position) || position == Content.AnchoredPosition) return;
        Content.AnchoredPosition = position;
        Scrolled?.Invoke();
    }

    private Vector2 Allowed(Vector2 move) => new(ScrollsAcross ? move.X : 0, ScrollsAlong ? move.Y : 0);

    /// <summary>What would bring the content back to where it covers the view, after this move.</summary>
    private Vector2 FindExcess(Vector2 move)
    {
        if (Movement == ScrollMovement.Free) return Vector2.Zero;
        var view = View.Area;
        var content = ContentInView();
        return new Vector2(
            ScrollsAcross ? Excess(content.Min.X + move.X, content.Max.X + move.X, view.Min.X, view.Max.X, startsLow: true) : 0,
            ScrollsAlong ? Excess(content.Min.Y + move.Y, content.Max.Y + move.Y, view.Min.Y, view.Max.Y, startsLow: false) : 0);
    }

    // Content that is smaller than the view rests at its start: left, or at the top.
    private static float Excess(float low, float high, float viewLow, float viewHigh, bool startsLow)
    {
        const float Tiny = 0.01f;
        float toLow = viewLow - low, toHigh = viewHigh - high;
        float excess = high - low <= viewHigh - viewLow ? startsLow ? toLow : toHigh
            : toLow < 0 ? toLow
            : toHigh > 0 ? toHigh
            : 0;
        return MathF.Abs(excess) < Tiny ? 0 : excess;
    }

    // The further out, the harder the pull: it never comes off.
    private static Vector2 Stretch(Vector2 excess, Vector2 view) => new(Stretch(excess.X, view.X), Stretch(excess.Y, view.Y));

    private static float Stretch(float excess, float view) =>
        view <= 0 ? 0 : (1 - 1 / (MathF.Abs(excess) * 0.55f / view + 1)) * view * MathF.Sign(excess);

    private static bool IsFinite(Vector2 v) => float.IsFinite(v.X) && float.IsFinite(v.Y);

    private Rect ContentInView()
    {
        var low = View.ToLocal(Content.ToCanvas(Content.Area.Min));
        var high = View.ToLocal(Content.ToCanvas(Content.Area.Max));
        return new Rect(low, high - low);
    }

    private float Position(Vector2 axis, float whenAllIsSeen)
    {
        var view = View.Area;
        var content = ContentInView();
        float way = Vector2.Dot(content.Size - view.Size, axis);
        return way <= 0 ? whenAllIsSeen : Vector2.Dot(view.Min - content.Min, axis) / way;
    }

    private void SetPosition(Vector2 axis, float position)
    {
        var view = View.Area;
        var content = ContentInView();
        float way = MathF.Max(Vector2.Dot(content.Size - view.Size, axis), 0);
        float low = Vector2.Dot(view.Min, axis) - position * way;
        MoveTo(Content.AnchoredPosition + axis * (low - Vector2.Dot(content.Min, axis)));
    }
}
