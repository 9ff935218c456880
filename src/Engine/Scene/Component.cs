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

public abstract class Component : ComponentCallbacks
{
    /// <summary>For sorting: with a comparer, a list makes garbage each time.</summary>
    internal static readonly Comparison<Component> ByOrder = static (a, b) =>
        a.Kind.Order != b.Kind.Order ? a.Kind.Order.CompareTo(b.Kind.Order) : a.Id.CompareTo(b.Id);

    internal static readonly IComparer<Component> InOrder = Comparer<Component>.Create(ByOrder);

    private List<Routine>? m_routines;
    private bool m_isAwake;

    protected Component() => Kind = ComponentKind.Of(this);

    public SceneObject Owner { get; internal init; } = null!;

    /// <summary>No other component or object of this world has it.</summary>
    public int Id { get; internal set; }

    public World World => Owner.World;

    public bool IsEnabled
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = true;

    /// <summary>Enabled, on an active object: steps and frames reach it.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>
    /// It has nothing to do in steps and frames, and none reaches it until it says otherwise or is switched on anew. Touches and last words do.
    /// </summary>
    protected internal bool IsResting
    {
        get;
        protected set
        {
            if (field == value) return;
            field = value;
            if (value) World.Dismiss(this);
            else if (IsRunning) World.Admit(this);
        }
    }

    internal ComponentKind Kind { get; }
    internal bool HasStarted { get; private set; }
    internal Callbacks Joined { get; set; }

    protected Time Time => World.Time;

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

    /// <param name="then">Follows when they are over, even if an error has broken them off. Only who stops this component or its routines prevents it.</param>
    public Routine Run(IEnumerator steps, Action then)
    {
        return Run(Follow(Run(steps)));

        IEnumerator Follow(Routine first)
        {
            try { if (!first.IsOver) yield return first; }
            finally { first.Stop(); }       // whoever stops this one means both
            then();
        }
    }

    /// <summary>Runs steps that answer whether they have worked.</summary>
    /// <param name="then">Gets the answer once they are over. Steps that an error has broken off haven't worked.</param>
    public Routine Ask(Func<Action<bool>, IEnumerator> steps, Action<bool> then)
    {
        bool hasWorked = false;
        return Run(steps(success => hasWorked = success), () => then(hasWorked));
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

    /// <summary>Each delegate knows which method it would call.</summary>
    internal Callbacks FindOverridden() =>
        Compare<Action>(Callbacks.Input, OnInput, base.OnInput)
        | Compare<Action<float>>(Callbacks.PhysicsStep, OnPhysicsStep, base.OnPhysicsStep)
        | Compare<Action>(Callbacks.Frame, OnFrame, base.OnFrame)
        | Compare<Action>(Callbacks.Animate, OnAnimate, base.OnAnimate)
        | Compare<Action>(Callbacks.AfterFrame, OnAfterFrame, base.OnAfterFrame)
        | Compare<Action>(Callbacks.Capture, OnCapture, base.OnCapture)
        | Compare<Action>(Callbacks.FrameEnd, OnFrameEnd, base.OnFrameEnd)
        | Compare<Action>(Callbacks.Background, OnBackground, base.OnBackground)
        | Compare<Action>(Callbacks.Quit, OnQuit, base.OnQuit)
        | Compare<Touch<Contact>>(Callbacks.Contact, OnContact, base.OnContact)
        | Compare<Action<Collider, Collider>>(Callbacks.ContactEnd, OnContactEnd, base.OnContactEnd)
        | Compare<Touch<Overlap>>(Callbacks.Trigger, OnTrigger, base.OnTrigger);

    internal void RunInput() => OnInput();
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
    internal virtual void RunningChanged() { }

    internal void Wake()
    {
        if (IsDestroyed) return;
        m_isAwake = true;
        Call(static component => component.OnCreated());
        Refresh();
    }

    internal void StartOnce()
    {
        if (HasStarted || !IsRunning) return;
        HasStarted = true;
        Call(static component => component.OnStarted());
    }

    internal void Refresh()
    {
        if (!Owner.IsActive) StopRoutines();
        bool shouldRun = m_isAwake && IsEnabled && !IsDestroyed && Owner.IsActive;
        if (shouldRun == IsRunning) return;
        IsRunning = shouldRun;
        IsResting = false;
        RunningChanged();
        if (shouldRun) World.Admit(this);
        else World.Dismiss(this);
        if (shouldRun) Call(static component => component.OnEnabled());
        else Call(static component => component.OnDisabled());
    }

    /// <summary>Its object has another parent, or another place among its siblings.</summary>
    private protected virtual void OnPlaceInTreeChanged(bool keptPlaceInWorld) { }

    internal void TellPlaceInTree(bool keptPlaceInWorld) => OnPlaceInTreeChanged(keptPlaceInWorld);

    internal void Forget(Routine routine) => m_routines?.Remove(routine);

    internal void Report(Exception error) => World.ReportFailure($"{Owner.Name}, {GetType().Name}", error);

    private static Callbacks Compare<T>(Callbacks callback, T own, T basic) where T : Delegate => own.Equals(basic) ? Callbacks.None : callback;

    private void Call(Action<Component> callback)
    {
        try { callback(this); }
        catch (Exception error) { Report(error); }
    }

    private delegate void Touch<T>(in T what);
}
