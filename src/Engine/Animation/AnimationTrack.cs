using System.Numerics;

namespace Engine;

/// <summary>All that a clip does to one property of one object, or of each child of one.</summary>
internal sealed class AnimationTrack(string path, AnimatedProperty property)
{
    /// <summary>Sums of frames fall a little short of the times that a clip names.</summary>
    public const float Grain = 0.001f;

    private readonly List<Move> m_moves = [];

    private readonly record struct Move(float At, float Seconds, Vector4? From, Vector4 To, Func<float, float> Ease);

    public string Path => path;
    public AnimatedProperty Property => property;

    /// <summary>Seconds by which each child follows the one before it.</summary>
    public float Gap { get; init; }

    public float End { get; private set; }

    public void Add(float at, float seconds, Vector4? from, Vector4 to, Func<float, float>? ease)
    {
        m_moves.Add(new Move(at, seconds, from, to, ease ?? Ease.Linear));
        End = MathF.Max(End, at + seconds);
    }

    /// <summary>The last movement that has begun decides; before the first, things wait where it will start.</summary>
    public Vector4 At(float time, Vector4 start)
    {
        int last = m_moves.Count - 1;
        while (last > 0 && m_moves[last].At > time + Grain) last--;
        var move = m_moves[last];
        var from = move.From ?? (last == 0 ? start : m_moves[last - 1].To);
        float share = time + Grain >= move.At + move.Seconds ? 1 : time <= move.At ? 0 : (time - move.At) / move.Seconds;
        return Vector4.Lerp(from, move.To, move.Ease(share));
    }
}
