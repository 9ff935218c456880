// The life of a component: created, enabled, started, then its steps and frames, disabled, destroyed.
// An error in one callback is reported and ends that callback alone.
using System.Collections;

namespace Engine;

/// <summary>The place among all components in every callback: lower numbers first, then the older first.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

public abstract class Component : Living
{
    internal static readonly IComparer<Component> InOrder = Comparer<Component>.Create((a, b) =>
        a.Kind.Order != b.Kind.Order ? a.Kind.Order.CompareTo(b.Kind.Order) : a.Id.CompareTo(b.Id));

    private List<Routine>? m_routines;
    private bool m_isAwake;
    private bool m_isEnabled = true;

    protected Component() => Kind = ComponentKind.Of(GetType());

    public SceneObject Owner { get; internal init; } = null!;

    /// <summary>No other component or object of this world has it.</summary>
    public int Id { get; internal set; }

    public World World => Owner.World;

    public bool IsEnabled
    {
        get => m_isEnabled;
        set
        {
            m_isEnabled = value;
            Refresh();
        }
    }

    /// <summary>Enabled, on an active object: steps and frames reach it.</summary>
    public bool IsRunning { get; private set; }

    internal ComponentKind Kind { get; }
    internal bool HasStarted { get; private set; }
    internal Callbacks Joined { get; set; }

    protected Time Time => World.Time;

    /// <summary>Every part of the object exists, but perhaps hasn't been created yet: keep references, ask nothing.</summary>
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first step or frame. Whoever made the object has set its fields by now.</summary>
    protected virtual void OnStarted() { }
    protected virtual void OnPhysicsStep(float seconds) { }

    /// <summary>After each physics step, for each thing that the collider or body on this object touches.</summary>
    protected virtual void OnContact(in Contact contact) { }
    protected virtual void OnContactEnd(Collider own, Collider other) { }

    /// <summary>After each physics step, for each trigger that it overlaps, or for all that overlaps it when it is a trigger.</summary>
    protected virtual void OnTrigger(in Overlap overlap) { }
    protected virtual void OnFrame() { }

    /// <summary>Between the frame and what follows it, so that what is animated is seen where it is.</summary>
    protected virtual void OnAnimate() { }
    protected virtual void OnAfterFrame() { }

    /// <summary>Keeps the pose that the pictures until the next frame lead to.</summary>
    private protected virtual void OnCapture() { }
    protected virtual void OnFrameEnd() { }

    /// <summary>The window was minimised or is about to close, or it has come back: ask <see cref="World.IsInBackground"/>.</summary>
    protected virtual void OnBackground() { }
    protected virtual void OnQuit() { }
    protected virtual void OnDisabled() { }
    protected virtual void OnDestroyed() { }

    /// <summary>
    /// Starts a routine and runs it up to its first wait. It yields null for the next frame, a <see cref="Wait"/>, or another
    /// iterator, and ends with this component or when the object is switched off.
    /// </summary>
    public Routine Run(IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        (m_routines ??= []).Add(routine);
        World.Routines.Start(routine);
        return routine;
    }

    public void StopRoutines()
    {
        if (m_routines is not { Count: > 0 } routines) return;
        m_routines = null;
        foreach (var routine in routines) routine.Stop();
    }

    public void Destroy()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        Owner.Forget(this);
        StopRoutines();
        Refresh();
        if (m_isAwake) Call(static component => component.OnDestroyed());
    }

    internal void RunPhysicsStep() => OnPhysicsStep(World.StepSeconds);
    internal void RunFrame() => OnFrame();
    internal void RunAnimate() => OnAnimate();
    internal void RunAfterFrame() => OnAfterFrame();
    internal void RunCapture() => OnCapture();
    internal void RunFrameEnd() => OnFrameEnd();
    internal void RunBackground() => OnBackground();
    internal void RunQuit() => OnQuit();

    internal void RunContact(in Contact contact)
    {
        if (!IsRunning || (Kind.Overridden & Callbacks.Contact) == 0) return;
        try { OnContact(contact); }
        catch (Exception error) { Report(error); }
    }

    internal void RunContactEnd(Collider own, Collider other)
    {
        if (!IsRunning || (Kind.Overridden & Callbacks.ContactEnd) == 0) return;
        try { OnContactEnd(own, other); }
        catch (Exception error) { Report(error); }
    }

    internal void RunTrigger(in Overlap overlap)
    {
        if (!IsRunning || (Kind.Overridden & Callbacks.Trigger) == 0) return;
        try { OnTrigger(overlap); }
        catch (Exception error) { Report(error); }
    }

    internal virtual void LayerChanged() { }

    internal void Wake()
    {
        if (IsDestroyed) return;
        m_isAwake = true;
        Call(static component => component.OnCreated());
        Refresh();
    }

    internal void Start()
    {
        if (HasStarted || !IsRunning) return;
        HasStarted = true;
        Call(static component => component.OnStarted());
    }

    internal void Refresh()
    {
        if (!Owner.IsActive) StopRoutines();
        bool shouldRun = m_isAwake && m_isEnabled && !IsDestroyed && Owner.IsActive;
        if (shouldRun == IsRunning) return;
        IsRunning = shouldRun;
        if (shouldRun) World.Admit(this);
        if (shouldRun) Call(static component => component.OnEnabled());
        else Call(static component => component.OnDisabled());
    }

    /// <summary>Its object has another parent, or another place among its siblings.</summary>
    private protected virtual void OnPlaceInTreeChanged(bool keptPlaceInWorld) { }

    internal void TellPlaceInTree(bool keptPlaceInWorld) => OnPlaceInTreeChanged(keptPlaceInWorld);

    internal void Forget(Routine routine) => m_routines?.Remove(routine);

    internal void Report(Exception error) => World.Log(LogKind.Exception, $"{Owner.Name}, {GetType().Name}: {error}");

    private void Call(Action<Component> callback)
    {
        try { callback(this); }
        catch (Exception error) { Report(error); }
    }
}
