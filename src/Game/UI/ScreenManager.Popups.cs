namespace BobbleRally;

public sealed partial class ScreenManager
{
    /// <summary>Creates a new popup above all others. Null when there is no popup of this name.</summary>
    public PopupBase? OpenPopup(string popupName, object? parameter = null)
    {
        var created = Make(ScreenCollection?.TryGetIPhoneXTemplateName(popupName) ?? popupName);
        if (created?.Get<PopupBase>() is not { } popup)
        {
            created?.Destroy();
            return null;
        }
        created.SetActive(false);
        Top?.BroadcastOnUnFocus((parameter as PopupData)?.FocusMethod ?? UIElement.FocusMethod.LastItem);
        TransitionScreenIn(popup, parameter, m_screenStack.Count);
        return popup;
    }

    /// <summary>Works only if the popup is on top.</summary>
    public void ClosePopup(PopupBase popup)
    {
        if (Top is not { } top) return;
        if (top is not PopupBase) LogError("Did not find a popup to close at the top of the screen stack!");
        if (top == popup) RemovePopup(popup);
    }

    /// <summary>Removes the popup from anywhere on the stack. Listeners may open or close other popups meanwhile, so only this one is removed.</summary>
    internal void RemovePopup(PopupBase popup)
    {
        int place = m_screenStack.IndexOf(popup);
        if (place < 0) return;
        var below = place > 0 ? m_screenStack[place - 1] : null;
        TransitionScreenOut(popup);
        m_screenStack.Remove(popup);
        Haste.NoteChange();
        RefreshInput();
        if (below != null && below == Top) below.BroadcastOnFocus(UIElement.FocusMethod.LastItem);
    }
}
