using Engine;

namespace BobbleRally;

/// <summary>The background of the prestige popup. The popup's animation tells it when to keep the pointer and the back key away.</summary>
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

    // The panel may be switched off in the middle of its animation. Then, too, the back key has to work again. When the game ends, the screen
    // manager may be gone first.
    protected override void OnDisabled()
    {
        if (World.Find<ScreenManager>() is { } manager) manager.AllowBackButton = true;
    }
}
