using Engine;

namespace BobbleRally;

/// <summary>Base for popups that have the whole screen to themselves: a timeline runs what happens on their stage.</summary>
public abstract class StagePopup<T> : PopupBase<T> where T : PopupData
{
    internal Animator m_show = null!;

    private readonly Curtain m_curtain = new();

    protected PrizeStage Stage { get; private set; } = null!;

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        m_curtain.ShowAllElse();
    }

    /// <summary>Called by a click anywhere, except on a button, or by a key.</summary>
    public virtual void Press() { }

    public void HoldBreath() => Stage.HoldBreath();

    /// <summary>Shakes the box, as if something inside wanted to get out.</summary>
    public void Shake(float strength) => Stage.Box.Shake(strength);

    /// <summary>Adds the part that the timeline moves.</summary>
    internal Box AddShow(AnimationController timeline)
    {
        BackButtonSwitch = BackButtonSwitchType.None;
        var hand = Interface.New<Picture>("Hand").In(this).Fill();
        hand.Tint = Color.Clear;
        hand.Owner.Add<Pressing>().Press = Press;
        var show = Interface.New<Box>("Show").In(this).Fill();
        m_show = show.Owner.Add<Animator>();
        m_show.Controller = timeline;
        return show;
    }

    protected void Open(PrizeStage stage)
    {
        Stage = stage;
        m_curtain.HideAllElse();
    }

    protected override void LateUpdateCallback()
    {
        if (BraskInput.UI.WasAcceptPressed) Press();
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        if (Stage.IsAlive()) Stage.Close();
    }
}

internal sealed class Pressing : Component, IClickHandler
{
    public Action Press { get; set; } = null!;

    public void OnPointerClick(PointerEvent pointer) => Press();
}
