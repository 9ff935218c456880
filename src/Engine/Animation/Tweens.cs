// Movements too small for a state machine: "button.ScaleTo(0.94f, 0.06f, Ease.QuadOut)". They run in real time, also in a pause,
// and a new one takes over from where the old one is.
using System.Numerics;

namespace Engine;

/// <summary>The movements of one object. Without any it sleeps; switched off, the object is where they would have led.</summary>
public sealed class Tweens : Component
{
    // One for each property that has ever moved: a pedal that goes up and down leaves no garbage.
    private readonly List<Tween> m_tweens = [];

    internal delegate Vector2 Read(SceneObject thing);
    internal delegate void Write(SceneObject thing, Vector2 value);

    /// <summary>
    /// Find tells movements apart by comparing these, and a record compares its two delegates, so
    /// each property must be one shared instance, as the static fields of TweenExtensions are.
    /// </summary>
    internal sealed record Property(Read Read, Write Write);

    private sealed class Tween(Property property)
    {
        public Property Property => property;
        /// <summary>
        /// Null until the wait is over, unless Start was given a value; Advance then fills it in.
        /// </summary>
        public Vector2? From;
        public Vector2 To;
        public float Wait, Seconds, Elapsed;
        public Func<float, float> Ease = Engine.Ease.Linear;
        public Action? Then;
        public bool IsRunning;
    }

    /// <summary>
    /// Restarts the property's one tween, so whatever it was doing is overwritten, and the old Then
    /// is dropped without being called. Movements of other properties run on beside it.
    /// </summary>
    internal void Start(Property property, Vector2 to, float seconds, Func<float, float>? ease, Vector2? from, float wait, Action? then)
    {
        var tween = Find(property);
        tween.From = from;
        tween.To = to;
        tween.Wait = wait;
        tween.Seconds = seconds;
        tween.Elapsed = 0;
        tween.Ease = ease ?? Ease.Linear;
        tween.Then = then;
        tween.IsRunning = true;
        // Written at once, even if a wait follows: something that fades in from 0 after a second
        // is hidden during that second.
        if (from is { } start) property.Write(Owner, start);
        IsEnabled = true;
    }

    protected override void OnAnimate()
    {
        // By index, since a callback may add to the list, which would make a foreach throw.
        for (int i = 0; i < m_tweens.Count; i++)        // what follows one movement may start others
        {
            var tween = m_tweens[i];
            if (!tween.IsRunning) continue;
            // Set before Then is called: if that starts the same property again, Start's true must
            // be what remains.
            tween.IsRunning = !Advance(tween);
            if (!tween.IsRunning) tween.Then?.Invoke();
        }
        // Looked at after all callbacks, so that a movement started by one of them keeps this
        // awake.
        if (!m_tweens.Exists(static tween => tween.IsRunning)) IsEnabled = false;
    }

    /// <summary>
    /// Jumps to the goals of what is still running, without calling Then. After OnAnimate has found
    /// nothing running, there is nothing to write.
    /// </summary>
    protected override void OnDisabled()
    {
        foreach (var tween in m_tweens)
        {
            if (tween.IsRunning && Owner.IsAlive()) tween.Property.Write(Owner, tween.To);
            tween.IsRunning = false;
        }
    }

    private Tween Find(Property property)
    {
        foreach (var tween in m_tweens)
            if (tween.Property == property) return tween;
        m_tweens.Add(new Tween(property));
        return m_tweens[^1];
    }

    /// <summary>
    /// True once the goal is written. During the wait it touches nothing, so others may still
    /// change the property.
    /// </summary>
    private bool Advance(Tween tween)
    {
        // Seconds by which it may end early, instead of needing one more frame for a rest too
        // small to see: of 0.06 s, 0.0595 are enough. With 0 seconds the share is 1 at once, and
        // nothing is divided by zero.
        const float Grain = 0.001f;
        tween.Elapsed += Time.RealDelta;
        float elapsed = tween.Elapsed - tween.Wait;
        if (elapsed < 0) return false;
        // Read once, when the wait ends, and kept; reading it each frame would ease from a start
        // that moves along.
        var from = tween.From ??= tween.Property.Read(Owner);
        float share = elapsed + Grain >= tween.Seconds ? 1 : elapsed / tween.Seconds;
        // Lerp doesn't clamp, so an ease may swing past the goal, but it must give 1 for 1 to end
        // there.
        tween.Property.Write(Owner, Vector2.Lerp(from, tween.To, tween.Ease(share)));
        return share >= 1;
    }
}

public static class TweenExtensions
{
    private static readonly Tweens.Property s_scale = new(
        thing => new(thing.LocalScale.X, thing.LocalScale.Y), (thing, value) => thing.LocalScale = new Vector3(value, 1));

    /// <summary>
    /// Only X counts. Angles mix as plain numbers: from 350 to 10 it turns back through 180, not on
    /// through 360.
    /// </summary>
    private static readonly Tweens.Property s_angle = new(
        thing => new(thing.LocalPose.Angle, 0), (thing, value) => thing.LocalRotation = Pose.Turn(value.X));

    private static readonly Tweens.Property s_place = new(
        thing => thing.Require<Box>().AnchoredPosition, (thing, value) => thing.Require<Box>().AnchoredPosition = value);

    /// <summary>
    /// Even reading the alpha gives the object a Group if it has none.
    /// </summary>
    private static readonly Tweens.Property s_alpha = new(
        thing => new(thing.GetOrAdd<Group>().Alpha, 0), (thing, value) => thing.GetOrAdd<Group>().Alpha = value.X);

    public static T ScaleTo<T>(this T it, float to, float seconds, Func<float, float>? ease = null,
        float? from = null, float wait = 0, Action? then = null) where T : Component =>
        Start(it, s_scale, new Vector2(to), seconds, ease, from is { } start ? new Vector2(start) : null, wait, then);

    /// <summary>Degrees, counter-clockwise.</summary>
    public static T TurnTo<T>(this T it, float to, float seconds, Func<float, float>? ease = null,
        float? from = null, float wait = 0, Action? then = null) where T : Component =>
        Start(it, s_angle, new Vector2(to, 0), seconds, ease, from is { } start ? new Vector2(start, 0) : null, wait, then);

    /// <summary>The anchored position of its box.</summary>
    public static T MoveTo<T>(this T it, Vector2 to, float seconds, Func<float, float>? ease = null,
        Vector2? from = null, float wait = 0, Action? then = null) where T : Component =>
        Start(it, s_place, to, seconds, ease, from, wait, then);

    /// <summary>Fades this object and everything below it.</summary>
    public static T FadeTo<T>(this T it, float to, float seconds, Func<float, float>? ease = null,
        float? from = null, float wait = 0, Action? then = null) where T : Component =>
        Start(it, s_alpha, new Vector2(to, 0), seconds, ease, from is { } start ? new Vector2(start, 0) : null, wait, then);

    /// <summary>
    /// Hands back the component, so calls can be chained: different properties then move together,
    /// while a second call for the same one replaces the first.
    /// </summary>
    private static T Start<T>(T it, Tweens.Property property, Vector2 to, float seconds, Func<float, float>? ease,
        Vector2? from, float wait, Action? then) where T : Component
    {
        it.Owner.GetOrAdd<Tweens>().Start(property, to, seconds, ease, from, wait, then);
        return it;
    }
}
