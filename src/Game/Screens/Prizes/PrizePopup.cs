using Engine;

namespace BobbleRally;

/// <summary>
/// Base for popups in which a box with a prize is opened. Timelines run it from the falling box to the last collected coin. Only its animator moves
/// it on, so it always comes to an end. The back key does the same as the main button.
/// </summary>
public abstract class PrizePopup<T> : StagePopup<T>, IPrizeShow where T : PopupData
{
    internal Button m_continueButton = null!;

    /// <summary>All that is around the main button.</summary>
    internal Group m_offers = null!;

    internal PrizeAmounts m_amounts = null!;
    internal PrizePurse m_purse = null!;

    /// <summary>The state in which the closed box waits for the player.</summary>
    protected abstract string IdleState { get; }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Game.FrontEndAudio.ScreenTransition.Play();
    }

    public override void OnWillTransitionOut()
    {
        UITopBar.Instance?.ShowBalances();
        base.OnWillTransitionOut();
    }

    public override bool OnBackButton()
    {
        Press();
        if (m_continueButton.IsInteractable) OnContinueClicked();
        return true;
    }

    /// <summary>Opens the closed box.</summary>
    public override void Press()
    {
        if (!m_show.IsInTransition() && m_show.StateName() == IdleState) OpenBox();
    }

    /// <summary>The other buttons come and go with it. While nobody sees them, nothing may press them.</summary>
    public void EnableContinueButton(bool enable)
    {
        m_continueButton.IsInteractable = m_offers.IsInteractable = m_offers.BlocksPointer = enable;
        if (enable) GamepadController.SetSelectedElement(m_continueButton);
    }

    public abstract void OnContinueClicked();

    /// <summary>Called when the player opens the box, or after a while by itself.</summary>
    public abstract void OpenBox();

    /// <summary>Shows what is in the box.</summary>
    public abstract void Reveal();

    /// <summary>Called when the box and its content have disappeared.</summary>
    public abstract void Leave();

    /// <summary>Lets the prize fly to its counters.</summary>
    public virtual void Collect()
    {
        EventRouter.Global.RouteEvent(AudioEventCode.GiftCoins);
        Stage.Collect(m_purse);
    }

    /// <param name="place">That of the prize.</param>
    protected void Open(string place, Func<SceneObject, PrizeBox> buildBox)
    {
        foreach (var label in (ReadOnlySpan<Label?>)[TitleText, m_continueButton.Owner.Require<ButtonLook>().Caption])
            label!.Text = label.Text.ToUpper(Localisation.Here.Culture);
        Open(PrizeStage.Open(World, Venue.Of(place)));
        Stage.Put(buildBox);
        EnableContinueButton(false);
        FirstSelectedUIObject = m_continueButton;
    }
}

/// <summary>The methods that the timelines of a prize call.</summary>
internal interface IPrizeShow
{
    void Shake(float strength);
    void OpenBox();
    void HoldBreath();
    void Reveal();
    void Collect();
    void Leave();
    void EnableContinueButton(bool enable);
}
