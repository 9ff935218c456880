using Engine;

namespace BobbleRally;

/// <summary>Base for full screens. It has canvases, often an animator for its ways in and out, and decides what the back key does.</summary>
public abstract class ScreenBase : UIElement
{
    public enum BackButtonSwitchType { None, Previous, CustomScreen, Quit, Minimize }

    private Canvas[] m_canvases = [];
    private Selectable? m_lastFocusedUIObject;

    [ForPhones] public IReadOnlyList<Canvas> Canvases => m_canvases;
    public Canvas? TopCanvas => m_canvases.Length > 0 ? m_canvases[0] : null;
    public Animator? Animator { get; private set; }
    public Group? CanvasGroup { get; private set; }

    /// <summary>The parameter with which it was last shown. It is used again when the player comes back.</summary>
    public object? LastParameter { get; private set; }

    /// <summary>The screen from which the player has come.</summary>
    public ScreenBase? PrevScreen { get; set; }

    /// <summary>
    /// The player comes back to it, as from a visit to the shop, instead of arriving: what was reported, played or counted on arrival isn't repeated.
    /// </summary>
    public bool IsBack { get; internal set; }

    /// <summary>The parent screen always stays on the stack.</summary>
    public virtual bool IsParentScreen => false;

    /// <summary>It has little more than a row at the top of the picture, which popups hide only if they need the room.</summary>
    public virtual bool StaysBehindPopups => false;

    /// <summary>The mascot is speaking. No notice may cover what it says.</summary>
    public virtual bool IsExplaining => false;

    /// <summary>While this screen is shown, the race behind it isn't drawn, and its time stands still.</summary>
    public bool DisableGameRendering { get; set; }

    public BackButtonSwitchType BackButtonSwitch { get; set; } = BackButtonSwitchType.Previous;

    /// <summary>The screen for <see cref="BackButtonSwitchType.CustomScreen"/>.</summary>
    public string BackButtonScreen { get; set; } = "";

    /// <summary>The element that gets the focus first.</summary>
    public Selectable? FirstSelectedUIObject { get; set; }

    /// <summary>A text event that is sent instead when there is no such element.</summary>
    public string FirstSelectionEvent { get; set; } = "";

    /// <summary>Keys and gamepad can move the focus on this screen.</summary>
    public bool EnableUIControlTransitionIn { get; set; }

    /// <summary>Keys and gamepad can move the focus again as soon as this screen leaves.</summary>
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
        if (Game.ScreenManager.IsOnTop(this)) OnFocus(FocusMethod.LastItem);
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

    /// <summary>False if there is no screen to go back to. The player is then asked whether to quit.</summary>
    public virtual bool OnBackButton()
    {
        if (BackButtonSwitch == BackButtonSwitchType.CustomScreen) Game.ScreenManager.SwitchBackTo(BackButtonScreen);
        if (BackButtonSwitch == BackButtonSwitchType.Previous) Game.ScreenManager.SwitchBack();
        return BackButtonSwitch != BackButtonSwitchType.Quit;
    }

    /// <summary>For a back button that does the same as another one.</summary>
    protected static bool Handle(Action press)
    {
        press();
        return true;
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        LocaliseTextComponents();
        m_canvases = [.. Owner.FindAllBelow<Canvas>(withInactive: true)];
        Animator = Owner.Get<Animator>();
        CanvasGroup = Owner.Get<Group>();
    }

    /// <summary>For screens that learn late what should have the focus. If the player has already moved it, it stays.</summary>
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
