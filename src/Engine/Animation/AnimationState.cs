namespace Engine;

/// <summary>
/// What plays, and when something else does: <c>new AnimationState("Pressed", clip).On("Pressed").Then("Normal")</c>.
/// </summary>
public sealed class AnimationState(string name, AnimationClip? clip = null)
{
    public string Name => name;

    internal (float At, AnimationClip Clip)[] Clips { get; private set; } = clip == null ? [] : [(0, clip)];
    internal string? BlendedBy { get; private set; }
    internal AnimationTransition? Entrance { get; private set; }
    internal List<AnimationTransition> Transitions { get; } = [];
    internal List<Func<StateBehaviour>> Behaviours { get; } = [];

    /// <summary>A mixture of clips, each pure where the parameter has its value.</summary>
    public AnimationState Blend(string parameter, params (float At, AnimationClip Clip)[] clips)
    {
        BlendedBy = parameter;
        Clips = clips;
        return this;
    }

    /// <summary>The trigger leads here from everywhere, from here too.</summary>
    public AnimationState On(string trigger, float blendSeconds = 0) => EnteredBy(new(name, trigger, IsTrigger: true, BlendSeconds: blendSeconds));

    /// <summary>
    /// Here from everywhere as long as the parameter says so, once what a trigger started has played to its end. Of several
    /// such states the first counts.
    /// </summary>
    public AnimationState While(string parameter, bool isTrue = true, float blendSeconds = 0) =>
        EnteredBy(new(name, parameter, Expected: isTrue, BlendSeconds: blendSeconds));

    /// <summary>Once played to its end.</summary>
    public AnimationState Then(string next, float blendSeconds = 0) => Leading(new(next, null, BlendSeconds: blendSeconds));

    /// <summary>From here alone, by a trigger.</summary>
    public AnimationState To(string next, string on, float blendSeconds = 0) => Leading(new(next, on, IsTrigger: true, BlendSeconds: blendSeconds));

    /// <summary>Each animator gets behaviours of its own, so they may remember things.</summary>
    public AnimationState With(Func<StateBehaviour> behaviour)
    {
        Behaviours.Add(behaviour);
        return this;
    }

    private AnimationState EnteredBy(AnimationTransition entrance)
    {
        Entrance = entrance;
        return this;
    }

    private AnimationState Leading(AnimationTransition transition)
    {
        Transitions.Add(transition);
        return this;
    }
}

/// <summary>A way to a state: by a trigger, which it uses up, by a parameter, or without one at the end of what plays.</summary>
internal sealed record AnimationTransition(
    string Next, string? Parameter, bool IsTrigger = false, bool Expected = true, float BlendSeconds = 0);

/// <summary>Code that a state carries. Leaving a state may switch the object off or destroy it.</summary>
public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, int layer) { }
    public virtual void OnUpdate(Animator animator, int layer) { }
    public virtual void OnExit(Animator animator, int layer) { }
}
