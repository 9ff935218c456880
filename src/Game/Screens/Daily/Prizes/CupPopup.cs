using Engine;

namespace BobbleRally;

/// <summary>
/// Shows the cup on its pedestal, and the prizes that pour out of it. A timeline runs it from beginning to end without any input, so the player can
/// neither skip it nor get stuck.
/// </summary>
public abstract class CupPopup<T> : StagePopup<T> where T : PopupData
{
    private const float k_floor = 2.3f, k_toySize = 1.8f, k_galaToySize = 1.5f, k_aboveBox = 0.5f, k_burst = 0.26f, k_paper = 0.19f;

    private static readonly Color s_day = Color.Rgb(0x3f8fd6), s_supercharged = Color.Rgb(0xf2683c), s_gala = Color.Rgb(0x18a3ac);

    private CheeringToys m_toys = null!;
    private bool m_isSupercharged;

    /// <summary>The player can't leave before the end.</summary>
    public override bool OnBackButton() => true;

    /// <param name="isGala">Even the supercharged cup stands before red curtains.</param>
    protected void Open(bool isSupercharged, bool isGala = false)
    {
        bool isViolet = isSupercharged && !isGala;
        var rays = isViolet ? s_supercharged : isSupercharged ? s_gala : s_day;
        Open(PrizeStage.Open(World, new Theatre(rays, isViolet ? DailyStair.Curtain : null), "showstep", k_floor));
        Theatre.Drape(Stage.Stand, isViolet ? StairStep.Purple : null);
        m_isSupercharged = isSupercharged;
        PutCup();
        float outer = isGala ? 6.9f : 6.3f;
        m_toys = CheeringToys.AddTo(Stage.Owner, isGala ? k_galaToySize : k_toySize,
            (isViolet ? 3 : 4, new(-outer, -k_floor, 1.3f)), (isViolet ? 2 : 1, new(-4.3f, -k_floor, 0.5f)),
            (isViolet ? 1 : 2, new(4.3f, -k_floor, 0.5f)), (isViolet ? 4 : 3, new(outer, -k_floor, 1.3f)));
    }

    protected void PutCup() => Stage.Put(owner => PrizeCup.AddTo(owner, m_isSupercharged));

    /// <summary>A closed box comes in place of the cup.</summary>
    protected void PutBox(Func<SceneObject, PrizeBox> build)
    {
        Stage.Put(build);
        Celebrate();
        m_toys.IsInSuspense = true;
    }

    /// <summary>What is thrown bursts out of the cup, and finds together at its counter.</summary>
    protected void Pour(Action<Loot> fling, Picture counter)
    {
        var loot = World.Create("Loot", loot => loot.Add<Loot>(), Stage.Owner, Pose.At(0, k_aboveBox)).Require<Loot>();
        fling(loot);
        var goal = () => Stage.Before(counter.Box.AreaInWindow.Center);
        loot.Collect(goal, goal, after: k_burst);
    }

    /// <summary>Starts confetti and cheers.</summary>
    protected void Celebrate()
    {
        m_toys.Cheer(1);
        m_toys.IsInSuspense = false;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            Confetti.Shoot(World, Pose.Looking(new(side * 2.4f, 1.2f, 0.4f), new(side * 4.2f, 6, 0.2f)), Stage.Owner, k_paper);
    }
}
