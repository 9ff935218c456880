using System.Numerics;

namespace Engine;

/// <summary>Something that a clip can move: which part of an object has it, how to read it and how to write it.</summary>
internal record AnimatedProperty(Func<SceneObject, Living?> FindPart, Func<Living, Vector4> Read, Action<Living, Vector4> Write)
{
    /// <summary>Position and angle count from where the object stands, so that one clip suits many.</summary>
    public bool IsOffset { get; init; }

    public static readonly AnimatedProperty Position = new(
        found => (Living?)found.Get<Box>() ?? found,
        it => it is Box box ? new(box.AnchoredPosition, 0, 0) : new(((SceneObject)it).LocalPosition, 0),
        (it, value) =>
        {
            if (it is Box box) box.AnchoredPosition = new(value.X, value.Y);
            else ((SceneObject)it).LocalPosition = value.AsVector3();
        }) { IsOffset = true };

    public static readonly AnimatedProperty Angle = Of<SceneObject>(
        found => found, it => new(it.LocalPose.Angle), (it, value) => it.LocalRotation = Pose.Turn(value.X)) with { IsOffset = true };

    public static readonly AnimatedProperty Scale = Of<SceneObject>(
        found => found, it => new(it.LocalScale, 0), (it, value) => it.LocalScale = value.AsVector3());

    public static readonly AnimatedProperty IsActive = Of<SceneObject>(
        found => found, it => new(it.IsSwitchedOn ? 1 : 0), (it, value) => it.SetActive(value.X >= 0.5f));

    public static readonly AnimatedProperty Size = Of<Box>(
        found => found.Get<Box>(), it => new(it.Size, 0, 0), (it, value) => it.Size = new(value.X, value.Y));

    public static readonly AnimatedProperty Tint = Of<Graphic>(
        found => found.Get<Graphic>(),
        it => new(it.Tint.R, it.Tint.G, it.Tint.B, it.Tint.A), (it, value) => it.Tint = new(value.X, value.Y, value.Z, value.W));

    public static readonly AnimatedProperty Alpha = Of<Group>(
        found => found.GetOrAdd<Group>(), it => new(it.Alpha), (it, value) => it.Alpha = value.X);

    public static readonly AnimatedProperty Fill = Of<Picture>(
        found => found.Get<Picture>(), it => new(it.FillAmount), (it, value) => it.FillAmount = value.X);

    protected static AnimatedProperty Of<T>(Func<SceneObject, T?> find, Func<T, Vector4> read, Action<T, Vector4> write) where T : Living =>
        new(find, part => read((T)part), (part, value) => write((T)part, value));
}

/// <summary>The sprites that a picture shows one after the other. Before the first it keeps its own.</summary>
internal sealed record AnimatedSprites(List<string> Names) : AnimatedProperty(
    found => found.Get<Picture>(),
    _ => new(-1),
    (it, value) =>
    {
        if (value.X >= 0) ((Picture)it).Sprite = ((Picture)it).World.Resources.Find<Sprite>(Names[(int)value.X]);
    });

/// <summary>One property of one object while an animator moves it.</summary>
internal sealed class AnimatedValue(AnimatedProperty property, Living part)
{
    // A hundredth of a unit may come from rounding; more means that other code has placed the object.
    private const float k_rounding = 0.01f;

    private Vector4 m_rest, m_written, m_start, m_sum;
    private float m_weight;
    private bool m_isInUse;

    public bool IsGone => !part.IsAlive();

    public bool Is(AnimatedProperty otherProperty, Living otherPart) => property == otherProperty && part == otherPart;

    /// <summary>To be called before anything moves it, at first and after it was put back.</summary>
    public void TakeUp()
    {
        if (m_isInUse) return;
        m_isInUse = true;
        m_rest = m_written = property.Read(part);
        m_sum = Vector4.Zero;
        m_weight = 0;
    }

    /// <summary>A state begins: movements without a start of their own begin where the thing is now.</summary>
    public void Mark()
    {
        FollowOthers();
        m_start = property.IsOffset ? property.Read(part) - m_rest : property.Read(part);
    }

    public void Add(AnimationTrack track, float time, float weight)
    {
        m_sum += track.At(time, m_start) * weight;
        m_weight += weight;
    }

    /// <summary>Writes what the clips have added up to; a state that blends in starts from what showed before.</summary>
    public void Apply(float share)
    {
        if (m_weight == 0) return;
        var value = Vector4.Lerp(m_start, m_sum / m_weight, share);
        m_sum = Vector4.Zero;
        m_weight = 0;
        if (!part.IsAlive()) return;
        FollowOthers();
        property.Write(part, property.IsOffset ? m_rest + value : value);
        m_written = property.Read(part);
    }

    public void PutBack()
    {
        if (!m_isInUse || !part.IsAlive()) return;
        m_isInUse = false;
        FollowOthers();
        property.Write(part, m_rest);
    }

    // A layout or the game has given it another place meanwhile: that is where it stands now.
    private void FollowOthers()
    {
        if (!property.IsOffset) return;
        var now = property.Read(part);
        if (Vector4.DistanceSquared(now, m_written) > k_rounding * k_rounding) m_rest = now;
    }
}
