using Engine;

namespace BobbleRally;

/// <summary>A screen above the others. Each showing is a new one, and closing destroys it.</summary>
public abstract class PopupBase : ScreenBase
{
    public virtual void ClosePopup() => Game.ScreenManager?.ClosePopup(this);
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
