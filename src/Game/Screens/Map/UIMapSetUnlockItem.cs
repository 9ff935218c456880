using Engine;

namespace BobbleRally;

/// <summary>The gate on the road to a world. Its barrier goes up when the player first sees it open, and stays up.</summary>
public sealed class UIMapSetUnlockItem : Component
{
    public const string k_lockedAnimName = "Locked", k_unlockingAnimName = "Unlocking", k_unlockedAnimName = "Unlocked";

    internal const string Barrier = "Barrier";

    private const float k_raised = 82, k_seconds = 0.7f;

    internal static readonly AnimationController Motion = new(
        new AnimationState(k_lockedAnimName, new AnimationClip().Turn(Barrier, 0, 0)).On(k_lockedAnimName),
        new AnimationState(k_unlockingAnimName, new AnimationClip().Turn(Barrier, k_raised, k_seconds, Ease.BackOut)).On(k_unlockingAnimName)
            .Then(k_unlockedAnimName),
        new AnimationState(k_unlockedAnimName, new AnimationClip().Turn(Barrier, k_raised, 0)).On(k_unlockedAnimName));

    private Animator m_animator = null!;

    /// <summary>Of the set behind it, from 0.</summary>
    public int Index { get; set; }

    private SetLibrary.Set? Set => Index < Game.SetLibrary.NumberActiveSets ? Game.SetLibrary.GetSetByIndex(Index) : null;

    public void UpdatePanel()
    {
        if (Set is not { IsLocked: false } set) return;
        set.HasShownUnlock = true;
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
