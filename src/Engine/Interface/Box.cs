// Where a thing lies in its parent. The anchors say which part of the parent it holds on to, in shares from the lower left;
// the pivot is its own point that everything refers to: position, turning and growing. The scene object's pose follows, so
// positions in the world are positions on the canvas, and moving the object moves the box.
using System.Numerics;

namespace Engine;

[Order(-1000)]
public sealed class Box : Component
{
    private static readonly Vector2 s_middle = new(0.5f, 0.5f);

    private Vector2 m_anchorMin = s_middle, m_anchorMax = s_middle;
    private Vector2 m_position, m_sizeDelta = new(100, 100), m_placedAt;

    public Vector2 AnchorMin
    {
        get => m_anchorMin;
        set => Place(ref m_anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => m_anchorMax;
        set => Place(ref m_anchorMax, value);
    }

    public Vector2 Pivot
    {
        get;
        set => Place(ref field, value);
    } = s_middle;

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => m_position + Moved;
        set
        {
            m_position = value - Moved;
            Place();
        }
    }

    /// <summary>How much larger than the space between its anchors; its size, where they are one point.</summary>
    public Vector2 SizeDelta
    {
        get => m_sizeDelta;
        set => Place(ref m_sizeDelta, value);
    }

    public Vector2 Size
    {
        get => Area.Size;
        set => SizeDelta += value - Area.Size;
    }

    /// <summary>Its own rectangle, seen from its pivot.</summary>
    public Rect Area { get; private set; } = new(-50, -50, 100, 100);

    public Box? Parent => Owner.Parent?.Get<Box>();

    /// <summary>The nearest canvas here or above.</summary>
    public Canvas? Canvas => Owner.FindAbove<Canvas>();

    /// <summary>The smallest upright rectangle around it, on the canvas.</summary>
    public Rect AreaOnCanvas
    {
        get
        {
            Span<Vector2> corners = stackalloc Vector2[4];
            GetCorners(corners);
            var min = corners[0];
            var max = corners[0];
            foreach (var corner in corners)
            {
                min = Vector2.Min(min, corner);
                max = Vector2.Max(max, corner);
            }
            return new Rect(min, max - min);
        }
    }

    /// <summary>The same in pixels of the window; here y points down, and Min is the upper left corner.</summary>
    public Rect AreaInWindow
    {
        get
        {
            var area = AreaOnCanvas;
            var surface = new Surface(World.Screen.Size);
            return new Rect(surface.ToWindow(new Vector2(area.Min.X, area.Max.Y)), area.Size * surface.Scale);
        }
    }

    /// <summary>On the canvas: lower left, upper left, upper right, lower right.</summary>
    public void GetCorners(Span<Vector2> corners)
    {
        var area = Area;
        var pose = Owner.Pose;
        corners[0] = ToCanvas(pose, area.Min);
        corners[1] = ToCanvas(pose, new Vector2(area.Min.X, area.Max.Y));
        corners[2] = ToCanvas(pose, area.Max);
        corners[3] = ToCanvas(pose, new Vector2(area.Max.X, area.Min.Y));
    }

    /// <summary>A point of the canvas, seen from the pivot.</summary>
    public Vector2 ToLocal(Vector2 onCanvas)
    {
        var local = Owner.Pose.ToLocal(new Vector3(onCanvas, Owner.Pose.Position.Z));
        return new Vector2(local.X, local.Y);
    }

    public Vector2 ToCanvas(Vector2 local) => ToCanvas(Owner.Pose, local);

    public bool Contains(Vector2 onCanvas) => Area.Contains(ToLocal(onCanvas));

    /// <summary>Holds on to one point of the parent.</summary>
    public void HoldOn(Vector2 anchor)
    {
        if (m_anchorMin == anchor && m_anchorMax == anchor) return;
        m_anchorMin = m_anchorMax = anchor;
        Place();
    }

    /// <summary>Holds on to all four sides of the parent, this far inside.</summary>
    internal void Span(float margin)
    {
        m_anchorMin = Vector2.Zero;
        m_anchorMax = Vector2.One;
        m_position = -Moved;
        m_sizeDelta = new Vector2(-2 * margin);
        Place();
    }

    /// <summary>Grows away from the part of the parent that it holds on to: from the top left to the right and down.</summary>
    public void Resize(Vector2 size)
    {
        var growth = size - Size;
        if (growth == Vector2.Zero) return;
        SizeDelta += growth;
        AnchoredPosition += growth * (Pivot - (m_anchorMin + m_anchorMax) / 2);
    }

    protected override void OnCreated() => Place();
    protected override void OnEnabled() => Layout.Touch(this);
    protected override void OnDisabled() => Layout.Touch(this);

    private protected override void OnPlaceInTreeChanged(bool keptPlaceInWorld)
    {
        if (keptPlaceInWorld) m_placedAt = AnchorPoint(ParentArea) + m_position;
        Place();
        Layout.Touch(this);
    }

    // The object may have been moved without asking the box: an animation, a flying coin. That move counts.
    private Vector2 Moved => Flat(Owner.LocalPosition) - m_placedAt;

    private Rect ParentArea => Parent?.Area ?? default;

    private Vector2 AnchorPoint(Rect parent) => parent.At(Vector2.Lerp(m_anchorMin, m_anchorMax, Pivot));

    private void Place(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Place();
    }

    private void Place()
    {
        var parent = ParentArea;
        m_position += Moved;
        m_placedAt = AnchorPoint(parent) + m_position;
        Owner.LocalPosition = new Vector3(m_placedAt, Owner.LocalPosition.Z);
        var size = parent.Size * (m_anchorMax - m_anchorMin) + m_sizeDelta;
        var area = new Rect(-Pivot * size, size);
        if (area == Area) return;
        Area = area;
        for (int i = 0; i < Owner.Children.Count; i++) Owner.Children[i].Get<Box>()?.Place();
        Layout.Touch(this);
    }

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Y);

    private static Vector2 ToCanvas(in Pose pose, Vector2 local)
    {
        var point = pose.ToWorld(new Vector3(local, 0));
        return new Vector2(point.X, point.Y);
    }
}
