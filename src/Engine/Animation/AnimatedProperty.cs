using System.Numerics;

namespace Engine;

/// <summary>Something that a clip can move: which part of an object has it, how to read it and how to write it.</summary>
internal sealed record AnimatedProperty(Func<SceneObject, Living?> FindPart, Func<Living, Vector4> Read, Action<Living, Vector4> Write)
{
    /// <summary>Position and angle count from where the object stands, so that one clip suits many.</summary>
    public bool IsOffset { get; init; }

    public static readonly AnimatedProperty Position = Of<SceneObject>(
        found => found, it => new(it.LocalPosition, 0), (it, value) => it.LocalPosition = value.AsVector3()) with { IsOffset = true };

    public static readonly AnimatedProperty Angle = Of<SceneObject>(
        found => found, it => new(it.LocalPose.Angle), (it, value) => it.LocalRotation = Pose.Turn(value.X)) with { IsOffset = true };

    public static readonly AnimatedProperty Scale = Of<SceneObject>(
        found => found, it => new(it.LocalScale, 0), (it, value) => it.LocalScale = value.AsVector3());

    public static readonly AnimatedProperty IsActive = Of<SceneObject>(
        found => found, it => new(it.IsSwitchedOn ? 1 : 0), (it, value) => it.SetActive(value.X >= 0.5f));

    private static AnimatedProperty Of<T>(Func<SceneObject, T?> find, Func<T, Vector4> read, Action<T, Vector4> write) where T : Living =>
        new(find, part => read((T)part), (part, value) => write((T)part, value));
}

/// <summary>One property of one object while an animator moves it.</summary>
internal sealed class AnimatedValue(AnimatedProperty property, Living part)
{
    private readonly Vector4 m_rest = property.Read(part);
    private Vector4 m_start, m_sum;
    private float m_weight;

    public bool Is(AnimatedProperty otherProperty, Living otherPart) => property == otherProperty && part == otherPart;

    /// <summary>A state begins: movements without a start of their own begin where the thing is now.</summary>
    public void Mark() => m_start = property.IsOffset ? property.Read(part) - m_rest : property.Read(part);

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
        (m_sum, m_weight) = (Vector4.Zero, 0);
        if (part.IsAlive()) property.Write(part, property.IsOffset ? m_rest + value : value);
    }

    public void PutBack()
    {
        if (part.IsAlive()) property.Write(part, m_rest);
    }
}
