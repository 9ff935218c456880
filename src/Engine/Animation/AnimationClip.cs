using System.Numerics;

namespace Engine;

/// <summary>
/// Movements and calls on a line of time, written as sentences: <c>.Scale("Window", to: 1, 0.28f, Ease.BackOut, from: 0.7f)</c>.
/// Without "from" a movement starts where the thing is. A path leads down from the animator's object: "" is the object itself,
/// "Bar/Icon" one further down, "Row/*" each child of the row, one after the other. Finished clips are shared and never change.
/// </summary>
public sealed class AnimationClip
{
    private bool m_isLooping;

    /// <summary>Seconds. Things that follow one another may still be moving then.</summary>
    public float Length { get; private set; }

    public bool IsLooping => m_isLooping && Length > 0;

    internal List<AnimationTrack> Tracks { get; } = [];
    internal List<ClipEvent> Events { get; } = [];

    /// <summary>Away from where it stands, or back to it: to 0, 0.</summary>
    public AnimationClip Move(string path, Vector2 to, float seconds, Func<float, float>? ease = null, Vector2? from = null, float at = 0, float gap = 0) =>
        Add(path, AnimatedProperty.Position, seconds, from is { } start ? new(start, 0, 0) : null, new(to, 0, 0), ease, at, gap);

    /// <summary>Degrees, counter-clockwise, from how it stands.</summary>
    public AnimationClip Turn(string path, float to, float seconds, Func<float, float>? ease = null, float? from = null, float at = 0, float gap = 0) =>
        Add(path, AnimatedProperty.Angle, seconds, All(from), new(to), ease, at, gap);

    public AnimationClip Scale(string path, float to, float seconds, Func<float, float>? ease = null, float? from = null, float at = 0, float gap = 0) =>
        Add(path, AnimatedProperty.Scale, seconds, All(from), new(to), ease, at, gap);

    public AnimationClip Size(string path, Vector2 to, float seconds, Func<float, float>? ease = null, Vector2? from = null, float at = 0, float gap = 0) =>
        Add(path, AnimatedProperty.Size, seconds, from is { } start ? new(start, 0, 0) : null, new(to, 0, 0), ease, at, gap);

    public AnimationClip Tint(string path, Color to, float seconds, Func<float, float>? ease = null, Color? from = null, float at = 0, float gap = 0) =>
        Add(path, AnimatedProperty.Tint, seconds, from is { } start ? Vector(start) : null, Vector(to), ease, at, gap);

    /// <summary>How well it and all below it can be seen.</summary>
    public AnimationClip Fade(string path, float to, float seconds, Func<float, float>? ease = null, float? from = null, float at = 0, float gap = 0) =>
        Add(path, AnimatedProperty.Alpha, seconds, All(from), new(to), ease, at, gap);

    /// <summary>How much of a picture shows.</summary>
    public AnimationClip Fill(string path, float to, float seconds, Func<float, float>? ease = null, float? from = null, float at = 0, float gap = 0) =>
        Add(path, AnimatedProperty.Fill, seconds, All(from), new(to), ease, at, gap);

    public AnimationClip Sprite(string path, string name, float at = 0)
    {
        var sprites = Tracks.Find(track => track.Path == path && track.Property is AnimatedSprites)?.Property as AnimatedSprites;
        (sprites ??= new AnimatedSprites([])).Names.Add(name);
        return Add(path, sprites, 0, null, new(sprites.Names.Count - 1), null, at, 0);
    }

    public AnimationClip Show(string path, float at = 0) => Add(path, AnimatedProperty.IsActive, 0, null, Vector4.One, null, at, 0);

    public AnimationClip Hide(string path, float at = 0) => Add(path, AnimatedProperty.IsActive, 0, null, Vector4.Zero, null, at, 0);

    /// <summary>Calls a component of the animator's object, or of the nearest one above it that has such a component.</summary>
    public AnimationClip Call<T>(float at, Action<T> operation) where T : class
    {
        Events.Add(new ClipEvent<T>(at, operation));
        return Lasting(at);
    }

    public AnimationClip Lasting(float seconds)
    {
        Length = MathF.Max(Length, seconds);
        return this;
    }

    public AnimationClip Looping()
    {
        m_isLooping = true;
        return this;
    }

    /// <summary>Whether a moment of the clip lies in this stretch of a state's time, in any of its rounds.</summary>
    internal bool Passes(float moment, float after, float until) => IsLooping
        ? MathF.Floor((until - moment) / Length) > MathF.Max(MathF.Floor((after - moment) / Length), -1)
        : moment > after && moment <= until;

    private static Vector4? All(float? value) => value is { } number ? new Vector4(number) : null;

    private static Vector4 Vector(Color color) => new(color.R, color.G, color.B, color.A);

    private AnimationClip Add(
        string path, AnimatedProperty property, float seconds, Vector4? from, Vector4 to, Func<float, float>? ease, float at, float gap)
    {
        var track = Tracks.Find(other => other.Path == path && other.Property == property);
        if (track == null) Tracks.Add(track = new AnimationTrack(path, property) { Gap = gap });
        track.Add(at, seconds, from, to, ease);
        return Lasting(track.End);
    }
}

/// <summary>A call that a clip makes when its time comes. These drive the game's logic, not its looks.</summary>
internal abstract record ClipEvent(float At)
{
    public abstract void Call(Animator animator);
}

internal sealed record ClipEvent<T>(float At, Action<T> Operation) : ClipEvent(At) where T : class
{
    public override void Call(Animator animator)
    {
        if (animator.Owner.FindAbove<T>() is { } called) Operation(called);
        else animator.ReportUnknown(typeof(T).Name);
    }
}
