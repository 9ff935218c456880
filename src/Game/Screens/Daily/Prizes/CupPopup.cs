using Engine;

namespace BobbleRally;

/// <summary>
/// Shows the cup on its pedestal, and the prizes that pour out of it. A timeline runs it from beginning to end without any input, so the player can
/// neither skip it nor get stuck.
/// </summary>
public abstract class CupPopup<T> : PopupBase<T> where T : PopupData
{
    private const float k_floor = 2.3f, k_toySize = 1.5f, k_aboveBox = 0.5f, k_burst = 0.26f, k_spread = 1.9f;

    private static readonly Color s_day = Color.Rgb(0x3f8fd6), s_supercharged = Color.Rgb(0x18a3ac);

    internal Animator m_show = null!;

    private readonly Curtain m_curtain = new();
    private CheeringToys m_toys = null!;
    private bool m_isSupercharged;

    protected PrizeStage Stage { get; private set; } = null!;

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        m_curtain.ShowAllElse();
    }

    /// <summary>The player can't leave before the end.</summary>
    public override bool OnBackButton() => true;

    public void HoldBreath() => Stage.HoldBreath();

    /// <param name="isGala">Even the supercharged cup stands before red curtains.</param>
    protected void Open(bool isSupercharged, bool isGala = false)
    {
        bool isViolet = isSupercharged && !isGala;
        Stage = PrizeStage.Open(World, new Theatre(isSupercharged ? s_supercharged : s_day, isViolet ? DailyStair.Curtain : null), "showstep", k_floor);
        Theatre.Drape(Stage.Stand, isViolet ? StairStep.Purple : null);
        m_isSupercharged = isSupercharged;
        PutCup();
        m_toys = CheeringToys.AddTo(Stage.Owner, k_toySize,
            (1, new(-6.1f, -k_floor, 0.4f)), (2, new(-4.05f, -k_floor, -0.2f)), (4, new(4.05f, -k_floor, -0.2f)), (3, new(6.1f, -k_floor, 0.4f)));
        m_curtain.HideAllElse();
    }

    protected void PutCup() => Stage.Put(owner => PrizeCup.AddTo(owner, m_isSupercharged));

    /// <summary>What is thrown bursts out of the cup, and finds together at its counter.</summary>
    protected void Pour(Action<Loot> fling, Picture counter)
    {
        var loot = World.Create("Loot", loot => loot.Add<Loot>(), Stage.Owner, Pose.At(0, k_aboveBox)).Require<Loot>();
        loot.Spread = k_spread;
        fling(loot);
        var goal = () => Stage.Before(counter.Box.AreaInWindow.Center);
        loot.Collect(goal, goal, after: k_burst);
    }

    /// <summary>Starts confetti and cheers.</summary>
    protected void Celebrate()
    {
        m_toys.Cheer(1);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            Confetti.Shoot(World, Pose.Looking(new(side * 2.4f, 1.2f, 0.4f), new(side * 4.2f, 6, 0.2f)), Stage.Owner);
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        if (Stage.IsAlive()) Stage.Close();
    }
}
