namespace Engine;

/// <summary>What a component may override to take part in the game.</summary>
public abstract class ComponentCallbacks : Living
{
    private protected ComponentCallbacks() { }

    /// <summary>Every part of the object exists, but perhaps hasn't been created yet: keep references, ask nothing.</summary>
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first step or frame. The code that made the object has set its fields by now.</summary>
    protected virtual void OnStarted() { }

    /// <summary>The player's hands are known for this frame, and its steps are still to come: components that steer by them lose no time.</summary>
    protected virtual void OnInput() { }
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
}
