namespace Engine;

/// <summary>
/// A state machine: states and the ways between them. A layer starts in its first state; several layers play at once, later
/// ones over earlier ones. Shared by all its animators: each <see cref="Animator"/> keeps what changes.
/// </summary>
public sealed class AnimationController
{
    private readonly List<AnimationState[]> m_layers = [];
    private readonly Dictionary<string, float> m_parameters = [];

    public AnimationController(params AnimationState[] states) => Layer(states);

    internal IReadOnlyList<AnimationState[]> Layers => m_layers;

    /// <summary>All names that the states listen to, with their values at the start.</summary>
    internal IReadOnlyDictionary<string, float> Parameters => m_parameters;

    public AnimationController Layer(params AnimationState[] states)
    {
        foreach (var state in states)
        {
            if (state.BlendedBy != null) m_parameters.TryAdd(state.BlendedBy, 0);
            if (state.Entrance != null) Learn(state.Entrance, states);
            foreach (var transition in state.Transitions) Learn(transition, states);
        }
        m_layers.Add(states);
        return this;
    }

    /// <summary>A parameter that doesn't start at 0, or that code sets while no state listens to it.</summary>
    public AnimationController Parameter(string name, float value = 0)
    {
        m_parameters[name] = value;
        return this;
    }

    internal static AnimationState? Find(AnimationState[] states, string name)
    {
        foreach (var state in states)
            if (state.Name == name) return state;
        return null;
    }

    private void Learn(AnimationTransition transition, AnimationState[] states)
    {
        if (Find(states, transition.Next) == null) throw new ArgumentException($"No state is called \"{transition.Next}\".", nameof(states));
        if (transition.Parameter != null) m_parameters.TryAdd(transition.Parameter, 0);
    }
}
