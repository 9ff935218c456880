using Engine;

namespace BobbleRally;

/// <summary>Shown while the game waits for something outside, such as the online service. Nothing can be pressed while it is on top.</summary>
public sealed class UILoadingPopup : PopupBase<UILoadingPopup.UILoadingPopupData>
{
    public sealed class UILoadingPopupData() : PopupData;

    private sealed class Shared
    {
        public UILoadingPopup? Popup;
    }

    /// <summary>
    /// Called by the back key, which does nothing otherwise. To be set by callers whose wait might never end, so that the player can leave.
    /// </summary>
    public Action? LeaveAction { get; set; }

    public static bool IsShowing => World.Current.Own<Shared>().Popup.IsAlive();

    /// <summary>Opens the popup, or returns the one that is already open.</summary>
    public static UILoadingPopup? Show()
    {
        var shared = World.Current.Own<Shared>();
        if (!shared.Popup.IsAlive()) shared.Popup = Game.ScreenManager.OpenPopup(Game.k_loadingPopup) as UILoadingPopup;
        return shared.Popup;
    }

    /// <summary>Closes the popup even if others lie above it.</summary>
    public static void Close()
    {
        var shared = World.Current.Own<Shared>();
        if (shared.Popup.IsAlive()) Game.ScreenManager.RemovePopup(shared.Popup);
        shared.Popup = null;
    }

    public override bool OnBackButton()
    {
        LeaveAction?.Invoke();
        return true;
    }
}
