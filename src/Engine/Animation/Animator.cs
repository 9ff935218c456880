// Plays the states of a controller on an object and what hangs below it. States are entered and left only in the animators' own
// step, never inside a caller's call; switching the object off puts everything back and starts afresh the next time.
namespace Engine;

public sealed class Animator : Component
{
    private readonly Dictionary<string, float> m_parameters = [];
    private readonly List<AnimatedValue> m_values = [];
    private AnimatorLayer[] m_layers = [];

    /// <summary>Another controller starts in its first state, with its own parameters.</summary>
    public AnimationController? Controller
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            m_layers = value == null ? [] : [.. value.Layers.Select((states, index) => new AnimatorLayer(this, index, states))];
            Reset();
        }
    }

    /// <summary>Stands still in a pause. Menus move on: popups open over a paused game.</summary>
    public bool UsesGameTime { get; set; }

    /// <summary>Seconds that the present state of the first layer has played.</summary>
    public float PlaybackTime
    {
        get => LayerAt(0)?.Time ?? 0;
        set => LayerAt(0)?.Place(value);
    }

    /// <summary>Grows when everything starts afresh: a routine in the middle of a step then stops there.</summary>
    internal int Life { get; private set; }

    /// <summary>Counts the changes of its parameters.</summary>
    internal int Changes { get; private set; }

    public bool HasParameter(string name) => m_parameters.ContainsKey(name);

    public bool GetBool(string name) => GetFloat(name) != 0;

    public float GetFloat(string name)
    {
        if (m_parameters.TryGetValue(name, out float value)) return value;
        ReportUnknown(name);
        return 0;
    }

    public void SetFloat(string name, float value)
    {
        if (!m_parameters.TryGetValue(name, out float before)) ReportUnknown(name);
        else if (value != before)
        {
            m_parameters[name] = value;
            Changes++;
        }
    }

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1 : 0);

    /// <summary>Stays set until a state uses it up.</summary>
    public void SetTrigger(string name) => SetBool(name, true);

    public void ResetTrigger(string name) => SetBool(name, false);

    /// <summary>From the next step on, whatever plays now.</summary>
    public void Play(string state, int layer = 0, float normalisedTime = 0)
    {
        if (LayerAt(layer)?.Request(state, normalisedTime) != true) ReportUnknown(state);
    }

    public string StateName(int layer = 0) => LayerAt(layer)?.State.Name ?? "";

    /// <summary>1 once the state has played to its end. It keeps counting.</summary>
    public float NormalisedTime(int layer = 0) => LayerAt(layer)?.NormalisedTime ?? 0;

    /// <summary>The present state is still blending in over the one before it.</summary>
    public bool IsInTransition(int layer = 0) => LayerAt(layer)?.IsBlendingIn ?? false;

    protected override void OnAnimate()
    {
        float seconds = UsesGameTime ? Time.Delta : Time.RealDelta;
        int life = Life;
        foreach (var layer in m_layers)
        {
            layer.Step(seconds);
            if (life != Life || !IsRunning) return;
        }
    }

    protected override void OnDisabled()
    {
        if (!Owner.IsActive) Reset();
    }

    // What appears after the animators' step is already seen where its first state begins.
    private protected override void OnCapture()
    {
        foreach (var layer in m_layers) layer.ShowStart();
    }

    internal AnimatedValue? ValueOf(SceneObject target, AnimatedProperty property)
    {
        if (property.FindPart(target) is not { } part) return null;
        var value = Known(property, part);
        if (value == null) m_values.Add(value = new AnimatedValue(property, part));
        value.TakeUp();
        return value;
    }

    internal void ReportUnknown(string name)
    {
        if (World.Own<ReportedNames>().Add((Controller, name)))
            World.Log(LogKind.Warning, $"{Owner.Name}: its animator knows nothing called \"{name}\".");
    }

    private AnimatedValue? Known(AnimatedProperty property, Living part)
    {
        foreach (var value in m_values)
            if (value.Is(property, part)) return value;
        return null;
    }

    private AnimatorLayer? LayerAt(int layer) => layer >= 0 && layer < m_layers.Length ? m_layers[layer] : null;

    private void Reset()
    {
        Life++;
        Changes++;
        foreach (var layer in m_layers) layer.Reset();
        foreach (var value in m_values) value.PutBack();
        m_values.RemoveAll(static value => value.IsGone);        // the others are used again: what comes and goes in a race leaves no garbage
        m_parameters.Clear();
        if (Controller == null) return;
        foreach (var (name, value) in Controller.Parameters) m_parameters[name] = value;
    }

    private sealed class ReportedNames : HashSet<(AnimationController?, string)>;
}
