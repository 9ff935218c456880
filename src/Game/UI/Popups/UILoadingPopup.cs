using Engine;

namespace BobbleRally;

/// <summary>The one popup that waits for the outside world. Nothing can be pressed while it is on top.</summary>
public sealed class UILoadingPopup : PopupBase<UILoadingPopup.UILoadingPopupData>
{
    public sealed class UILoadingPopupData() : PopupData;

    private sealed class Shared
    {
        public UILoadingPopup? Popup;
    }

    /// <summary>For the back key, which does nothing without it: whoever waits for something that may never come lets the player go on.</summary>
    public Action? LeaveAction { get; set; }

    public static bool IsShowing => World.Current.Own<Shared>().Popup.IsAlive();

    /// <summary>The same one for all who ask until it is closed.</summary>
    public static UILoadingPopup? Show()
    {
        var shared = World.Current.Own<Shared>();
        if (!shared.Popup.IsAlive()) shared.Popup = Game.ScreenManager?.OpenPopup(Game.k_loadingPopup) as UILoadingPopup;
        return shared.Popup;
    }

    /// <summary>Wherever it lies by now.</summary>
    public static void Close()
    {
        var shared = World.Current.Own<Shared>();
        if (shared.Popup.IsAlive()) Game.ScreenManager?.RemovePopup(shared.Popup);
        shared.Popup = null;
    }

    public override bool OnBackButton()
    {
        LeaveAction?.Invoke();
        return true;
    }
}
