/*
 * Moves the barrier of one gate through the three states of a shared controller. UpdatePanel
 * starts the rise and marks it on the set as shown; OnEnabled reads that mark and goes straight to
 * the end. Both find their set through Index and do nothing while it is locked.
 */
using Engine;

namespace BobbleRally;

/// <summary>The gate before a world. When the player first sees it unlocked, its barrier rises and stays up.</summary>
public sealed class UIMapSetUnlockItem : Component
{
    public const string k_lockedAnimName = "Locked", k_unlockingAnimName = "Unlocking", k_unlockedAnimName = "Unlocked";

    internal const string Barrier = "Barrier";

    private const float k_raised = 82, k_seconds = 0.7f;

    internal static readonly AnimationController Motion = new(
        new AnimationState(k_lockedAnimName, new AnimationClip().Turn(Barrier, 0, 0)).On(k_lockedAnimName),
        new AnimationState(k_unlockingAnimName, new AnimationClip().Turn(Barrier, k_raised, k_seconds, Ease.BackOut))
            .On(k_unlockingAnimName).Then(k_unlockedAnimName),
        new AnimationState(k_unlockedAnimName, new AnimationClip().Turn(Barrier, k_raised, 0)).On(k_unlockedAnimName));

    private Animator m_animator = null!;

    /// <summary>The index of the set behind the gate.</summary>
    public int Index { get; set; }

    /// <summary>
    /// Null from NumberActiveSets upwards: with 5 active sets, index 5 gives null, and the gate
    /// stays as it is.
    /// </summary>
    private SetLibrary.Set? Set => Index < Game.SetLibrary.NumberActiveSets ? Game.SetLibrary.GetSetByIndex(Index) : null;

    public void UpdatePanel()
    {
        if (Set is not { IsLocked: false } set) return;
        set.HasShownUnlock = true;
        // Only the locked state starts the rise, so repeated calls don't restart it. The
        // controller then goes on to the unlocked state by itself.
        if (m_animator.StateName() == k_lockedAnimName) PlayAnimation(k_unlockingAnimName);
    }

    public void PlayAnimation(string animation)
    {
        if (m_animator.StateName() != animation) m_animator.SetTrigger(animation);
    }

    protected override void OnCreated() => m_animator = Owner.Require<Animator>();

    protected override void OnEnabled()
    {
        if (Set is { IsLocked: false, HasShownUnlock: true }) m_animator.Play(k_unlockedAnimName, 0, 1);
    }
}
