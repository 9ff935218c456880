using Engine;

namespace BobbleRally;

/// <summary>A full screen: its canvases, perhaps an animator that plays its way in and out, and what the back key does.</summary>
public abstract class ScreenBase : UIElement
{
    public enum BackButtonSwitchType { None, Previous, CustomScreen, Quit, Minimize }

    private Canvas[] m_canvases = [];
    private Selectable? m_lastFocusedUIObject;

    public IReadOnlyList<Canvas> Canvases => m_canvases;
    public Canvas? TopCanvas => m_canvases.Length > 0 ? m_canvases[0] : null;
    public Animator? Animator { get; private set; }
    public Group? CanvasGroup { get; private set; }

    /// <summary>What it was last shown with; coming back to it shows the same.</summary>
    public object? LastParameter { get; private set; }

    /// <summary>The screen that was on top when this one was switched to.</summary>
    public ScreenBase? PrevScreen { get; set; }

    /// <summary>Stays below all others for the whole run.</summary>
    public virtual bool IsParentScreen => false;

    /// <summary>While it shows, the race behind it is neither drawn nor running.</summary>
    public bool DisableGameRendering { get; set; }

    public BackButtonSwitchType BackButtonSwitch { get; set; } = BackButtonSwitchType.Previous;

    /// <summary>For <see cref="BackButtonSwitchType.CustomScreen"/>.</summary>
    public string BackButtonScreen { get; set; } = "";

    /// <summary>Gets the focus first.</summary>
    public Selectable? FirstSelectedUIObject { get; set; }

    /// <summary>Routed instead when there is nothing to focus.</summary>
    public string FirstSelectionEvent { get; set; } = "";

    /// <summary>Keys and gamepad move the focus while this screen has it.</summary>
    public bool EnableUIControlTransitionIn { get; set; }

    /// <summary>They do so again as soon as it leaves.</summary>
    public bool EnableUIControlTransitionOut { get; set; }

    public override void EnableCanvases(bool enable)
    {
        foreach (var canvas in m_canvases) canvas.IsEnabled = enable;
    }

    public override void OnRefreshContent(object parameter)
    {
        LastParameter = parameter;
        ReassignFonts();
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        if (EnableUIControlTransitionOut) Focus(null, enableControl: true);
        RemoveLastFocusedUIObject();
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        if (Game.ScreenManager is not { } manager || manager.IsOnTop(this)) OnFocus(FocusMethod.LastItem);
    }

    public override void OnFocus(FocusMethod method)
    {
        var last = method == FocusMethod.LastItem && m_lastFocusedUIObject is { Owner.IsActive: true } ? m_lastFocusedUIObject : null;
        var candidate = last ?? (FirstSelectedUIObject.IsAlive() ? FirstSelectedUIObject : null);
        if (candidate == null && FirstSelectionEvent.Length > 0) EventRouter.Global.RouteEvent(FirstSelectionEvent);
        else Focus(candidate, EnableUIControlTransitionIn);
        RemoveLastFocusedUIObject();
    }

    public override void OnUnFocus(FocusMethod method)
    {
        if (method == FocusMethod.LastItem && EventSystem.Current?.Selected is { } selected)
            m_lastFocusedUIObject = selected.Get<Selectable>();
    }

    public void RemoveLastFocusedUIObject() => m_lastFocusedUIObject = null;

    /// <summary>False: nothing is left to go back to, so the player is asked whether to quit.</summary>
    public virtual bool OnBackButton()
    {
        if (BackButtonSwitch == BackButtonSwitchType.CustomScreen) Game.ScreenManager?.SwitchBackTo(BackButtonScreen);
        if (BackButtonSwitch == BackButtonSwitchType.Previous) Game.ScreenManager?.SwitchBack();
        return BackButtonSwitch != BackButtonSwitchType.Quit;
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        LocaliseTextComponents();
        m_canvases = [.. Owner.FindAllBelow<Canvas>(withInactive: true)];
        Animator = Owner.Get<Animator>();
        CanvasGroup = Owner.Get<Group>();
    }

    /// <summary>For what the screen learns while the player is already there: a focus that he has moved stays where it is.</summary>
    protected void SuggestFocus(Selectable? first)
    {
        FirstSelectedUIObject = first;
        if (Game.ScreenManager.IsOnTop(this)) Game.GameController?.SuggestFirstSelectedItem(first);
    }

    private static void Focus(Selectable? selectable, bool enableControl)
    {
        if (Game.GameController is not { } controller) return;
        controller.EnableUIControl(enableControl);
        controller.SetFirstSelectedItem(selectable);
    }
}
