using Engine;

namespace BobbleRally;

/// <summary>What lies behind the offer of a prestige. Its animation tells it when to keep the pointer and the back key away.</summary>
public sealed class UIPrestigePanel : Component
{
    public const string k_selectPrestigeConfirmationButtonEvent = "PrestigeConfirmationButton";

    /// <summary>None: the picture on the panel's own object.</summary>
    public Graphic? PrestigeBackground { get; set; }

    public void EnablePrestigePanel(bool enable)
    {
        if (PrestigeBackground is { } background) background.IsEnabled = background.IsHitTarget = enable;
    }

    public void OnAnimationBegin() => Game.ScreenManager.AllowBackButton = false;

    public void OnAnimationComplete() => Game.ScreenManager.AllowBackButton = true;

    public void OnPrestigeAnimationInBegin()
    {
        EnablePrestigePanel(true);
        OnAnimationBegin();
    }

    public void OnPrestigeAnimationInComplete()
    {
        EventRouter.Global.RouteEvent(k_selectPrestigeConfirmationButtonEvent);
        OnAnimationComplete();
    }

    public void OnPrestigeAnimationOutBegin() => OnAnimationBegin();

    public void OnPrestigeAnimationOutComplete()
    {
        EnablePrestigePanel(false);
        OnAnimationComplete();
    }

    protected override void OnCreated() => PrestigeBackground ??= Owner.Get<Graphic>();

    // Whoever tears it away in the middle of its animation mustn't take the back key along.
    protected override void OnDisabled()
    {
        if (Game.ScreenManager is { } manager) manager.AllowBackButton = true;
    }
}
