using Engine;

namespace BobbleRally;

/// <summary>A screen above the others. Each showing is a new one, and closing destroys it.</summary>
public abstract class PopupBase : ScreenBase
{
    private bool m_hasActed;

    public virtual void ClosePopup() => Game.ScreenManager?.ClosePopup(this);

    /// <summary>
    /// For buttons that answer: closes the popup, then acts, so the action may open another or switch screens. Only the first answer counts,
    /// however often the player presses while the popup leaves.
    /// </summary>
    protected bool HasActed => m_hasActed;

    protected void Answer(Action? action)
    {
        if (m_hasActed) return;
        m_hasActed = true;
        ClosePopup();
        action?.Invoke();
    }
}

/// <summary>A popup that is opened with a record of what to show.</summary>
public abstract class PopupBase<T> : PopupBase where T : PopupData
{
    /// <summary>What it was opened with.</summary>
    protected T? Data { get; private set; }

    public Label? TitleText { get; set; }
    public Label? BodyText { get; set; }

    /// <summary>Without a record the popup keeps the texts that it was built with.</summary>
    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        Data = parameter as T;
        if (Data == null) return;
        LocaliseStringToTextComponent(TitleText, Data.Title);
        LocaliseStringToTextComponent(BodyText, Data.Body);
        OnPopupDataRecieved(Data);
    }

    public override bool OnBackButton()
    {
        ClosePopup();
        return base.OnBackButton();
    }

    protected virtual void OnPopupDataRecieved(T popupData) { }
}

/// <summary>What a popup shows. Texts are keys; "~" marks those that are translated already.</summary>
public class PopupData(string title = "", string body = "")
{
    public string Title { get; } = title;
    public string Body { get; } = body;

    /// <summary>What the screen below remembers of its focus.</summary>
    public UIElement.FocusMethod FocusMethod { get; set; } = UIElement.FocusMethod.LastItem;
}
