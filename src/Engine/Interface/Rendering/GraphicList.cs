using System.Numerics;

namespace Engine;

/// <summary>How a graphic looks at the end of one frame.</summary>
internal readonly record struct GraphicLook(Vector2 Position, Vector2 Right, Vector2 Up, Color Tint, Rect? Clip)
{
    public static GraphicLook Blend(in GraphicLook from, in GraphicLook to, float share) => new(
        Vector2.Lerp(from.Position, to.Position, share), Vector2.Lerp(from.Right, to.Right, share), Vector2.Lerp(from.Up, to.Up, share),
        Color.Blend(from.Tint, to.Tint, share),
        from.Clip is { } before && to.Clip is { } now
            ? new Rect(Vector2.Lerp(before.Min, now.Min, share), Vector2.Lerp(before.Size, now.Size, share))
            : to.Clip);
}

/// <summary>For interpolation: the last two looks of a graphic. Every picture lies somewhere between them.</summary>
internal struct GraphicTrail
{
    public GraphicLook Before, Now;
    private long m_frame;
    private int m_moves;        // of the thing, until the last look

    public bool IsAtRest { get; private set; }

    /// <summary>The size of the window in which its corners have found their place. None when it has moved since, or they have changed.</summary>
    public Vector2 PlacedIn { get; set; }

    /// <returns>Whether it looks as it did a frame ago; then there is no more to capture.</returns>
    public bool RestsOn(SceneObject thing, in Color tint, in Rect? clip)
    {
        long frame = thing.World.Time.Frame;
        if (!IsAtRest || m_frame != frame - 1 || m_moves != thing.Moves || Now.Tint != tint || Now.Clip != clip) return false;
        m_frame = frame;
        return true;
    }

    public void Capture(SceneObject thing, in GraphicLook look)
    {
        m_moves = thing.Moves;
        long frame = thing.World.Time.Frame;
        bool goesOn = m_frame != 0 && m_frame == frame - 1 && thing.JumpedIn != frame, isSame = look == Now;
        m_frame = frame;
        if (isSame && IsAtRest) return;
        if (!isSame) PlacedIn = default;
        IsAtRest = isSame || !goesOn;
        Before = goesOn ? Now : look;
        Now = look;
    }
}

/// <summary>Every visible graphic at the end of a frame, in the order in which they are drawn.</summary>
internal sealed class GraphicList : CanvasWalk
{
    public List<Graphic> Graphics { get; } = [];

    public void Capture(World world)
    {
        Graphics.Clear();
        Walk(world);
    }

    protected override void Meet(Graphic graphic, in Surroundings around)
    {
        if (around.Alpha <= 0 || graphic is Panel { DrawnBy: not null }) return;
        var tint = graphic.Tint * graphic.StateTint;
        tint = tint with { A = Math.Clamp(tint.A * around.Alpha, 0, 1) };
        if (tint.A <= 0) return;
        Graphics.Add(graphic);
        if (graphic.Trail.RestsOn(graphic.Owner, tint, around.Clip)) return;
        var pose = graphic.Owner.Pose;
        var right = Vector3.Transform(new Vector3(pose.Scale.X, 0, 0), pose.Rotation);
        var up = Vector3.Transform(new Vector3(0, pose.Scale.Y, 0), pose.Rotation);
        graphic.Trail.Capture(graphic.Owner, new GraphicLook(
            new Vector2(pose.Position.X, pose.Position.Y), new Vector2(right.X, right.Y), new Vector2(up.X, up.Y), tint, around.Clip));
    }
}
