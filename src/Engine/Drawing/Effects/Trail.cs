using System.Numerics;

namespace Engine;

/// <summary>A band along the way its object has taken: a streak of light, or the track of a tyre.</summary>
public sealed class Trail : Component
{
    private const int k_usualLength = 64;

    private PoseTrail m_head;
    private Vector3 m_last;
    private bool m_wasEmitting;

    /// <summary>Seconds until a piece of it has faded.</summary>
    public float Life { get; set; } = 0.5f;

    public float Width { get; set; } = 0.3f;
    public Color Color { get; set; } = Color.White;

    /// <summary>0 fades all the way from the middle, 1 ends suddenly.</summary>
    public float Hardness { get; set; } = 0.5f;

    /// <summary>It is thin at both ends and wide in the middle, as a stroke with a brush.</summary>
    public bool IsTapered { get; set; }

    /// <summary>The direction of its width, for what lies on the ground. None: it faces the viewer.</summary>
    public Vector3? Across { get; set; }

    /// <summary>Off, no new piece joins it; the next one begins elsewhere.</summary>
    public bool IsEmitting
    {
        get;
        set
        {
            field = value;
            if (value) IsResting = false;
        }
    } = true;

    /// <summary>A new piece begins after this way.</summary>
    public float Step { get; set; } = 0.15f;

    internal Queue<Point> Points { get; } = new(k_usualLength);

    public void Clear() => Points.Clear();

    internal Vector3 HeadAt(float blend) => m_head.At(blend).Position;

    /// <summary>The share of its width that it has at one of its points, counted from the oldest.</summary>
    internal float FullnessAt(int point)
    {
        if (!IsTapered) return 1;
        int last = Points.Count - (IsEmitting ? 0 : 1);
        return last > 0 ? MathF.Sin(MathF.PI * point / last) : 0;
    }

    protected override void OnDisabled() => Clear();

    private protected override void OnCapture()
    {
        m_head.Capture(Owner);
        double now = Time.Now;
        while (Points.TryPeek(out var oldest) && now - oldest.Time > Life) Points.Dequeue();
        if (IsEmitting && !IsNearLast()) Add(now, isJoined: m_wasEmitting);
        m_wasEmitting = IsEmitting;
        IsResting = !IsEmitting && Points.Count == 0;
    }

    private bool IsNearLast() => m_wasEmitting && Vector3.DistanceSquared(Owner.Position, m_last) < Step * Step;

    private void Add(double now, bool isJoined)
    {
        m_last = Owner.Position;
        Points.Enqueue(new Point(m_last, now, isJoined));
    }

    /// <param name="IsJoined">The trail leads here from the one before it.</param>
    internal readonly record struct Point(Vector3 Position, double Time, bool IsJoined);
}
