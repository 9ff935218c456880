using Engine;

namespace BobbleRally;

/// <summary>A screen above all others. A new one is created each time it is opened, and destroyed when it closes.</summary>
public abstract class PopupBase : ScreenBase
{
    private bool m_hasActed;

    /// <summary>None: the popup takes the whole screen, or has a window of its own kind.</summary>
    public Frame? Frame { get; private set; }

    /// <summary>The world behind it stays sharp.</summary>
    public virtual bool ShowsWorld => false;

    public virtual void ClosePopup() => Game.ScreenManager.ClosePopup(this);

    /// <summary>
    /// For buttons that answer: closes the popup and then acts, so the action may open another popup or screen. Only the first answer counts, however
    /// often the player presses while the popup closes.
    /// </summary>
    protected bool HasActed => m_hasActed;

    protected void Answer(Action? action)
    {
        if (m_hasActed) return;
        m_hasActed = true;
        ClosePopup();
        action?.Invoke();
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        Frame = Owner.FindBelow<Frame>();
    }
}

/// <summary>Base for popups that get an object with what to show.</summary>
public abstract class PopupBase<T> : PopupBase where T : PopupData
{
    /// <summary>The object with which the popup was opened.</summary>
    protected T? Data { get; private set; }

    /// <summary>That of the window, unless the popup has another one.</summary>
    public Label? TitleText { get => field ?? Frame?.Title; set; }

    public Label? BodyText { get; set; }

    /// <summary>The large picture, which the data may replace.</summary>
    public Poster? Poster { get; set; }

    /// <summary>Without such an object, the popup keeps its texts.</summary>
    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        Data = parameter as T;
        if (Data == null) return;
        if (Data.Title != "") LocaliseStringToTextComponent(TitleText, Data.Title);
        LocaliseStringToTextComponent(BodyText, Data.Body);
        if (Data.Topic is { } topic) Poster?.Show(topic);
        OnPopupDataRecieved(Data);
    }

    public virtual void OnCancelButtonClicked() => Answer(Data?.CancelAction);

    public override bool OnBackButton() => Handle(ClosePopup);

    protected virtual void OnPopupDataRecieved(T popupData) { }
}

/// <summary>What a popup shows. The texts are keys; "~" marks a text that has already been translated.</summary>
public class PopupData(string title = "", string body = "", Action? confirmAction = null, Action? cancelAction = null)
{
    public string Title { get; } = title;
    public string Body { get; } = body;
    public Action? ConfirmAction { get; } = confirmAction;
    public Action? CancelAction { get; } = cancelAction;

    /// <summary>What this is about, for popups with a poster. Without it, they keep their own.</summary>
    public Topic? Topic { get; init; }

    /// <summary>What the screen below remembers of its focus while the popup is open.</summary>
    public UIElement.FocusMethod FocusMethod { get; set; } = UIElement.FocusMethod.LastItem;
}
