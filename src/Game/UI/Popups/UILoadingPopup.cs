using Engine;

namespace BobbleRally;

/// <summary>
/// Shown while the game waits for something outside, such as the online service. Nothing can be pressed while it is on top, so open it from a
/// routine: it closes by itself when that is over, even if an error has broken it off or its screen has been left.
/// </summary>
public sealed class UILoadingPopup : PopupBase<UILoadingPopup.UILoadingPopupData>
{
    public sealed class UILoadingPopupData() : PopupData;

    private sealed class Shared
    {
        public UILoadingPopup? Popup;
    }

    private const double k_patience = 4;

    private readonly HashSet<Routine> m_routines = [];
    private bool m_staysUntilClosed;
    private double m_start;

    /// <summary>Appears when the player can leave and has waited for a while.</summary>
    internal Button m_leaveButton = null!;

    /// <summary>
    /// Called by the back key, which does nothing otherwise, and by a button. To be set by callers whose wait might never end, so that the player can leave.
    /// </summary>
    public Action? LeaveAction { get; set; }

    /// <summary>Seconds before the player can do so.</summary>
    public double LeaveDelay { get; set; }

    internal bool OffersToLeave => m_leaveButton.Owner.IsSwitchedOn;

    private double Waited => Time.RealNow - m_start;

    public static bool IsShowing => World.Current.Own<Shared>().Popup.IsAlive();

    /// <summary>Opens the popup, or returns the one that is already open. Outside of a routine, it stays until somebody closes it.</summary>
    public static UILoadingPopup? Show()
    {
        var shared = World.Current.Own<Shared>();
        if (!shared.Popup.IsAlive()) shared.Popup = Game.ScreenManager.OpenPopup(Game.k_loadingPopup) as UILoadingPopup;
        shared.Popup?.StayFor(Routine.Running);
        return shared.Popup;
    }

    /// <summary>Closes the popup even if others lie above it.</summary>
    public static void Close()
    {
        var shared = World.Current.Own<Shared>();
        if (shared.Popup.IsAlive()) Game.ScreenManager.RemovePopup(shared.Popup);
        shared.Popup = null;
    }

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        m_start = Time.RealNow;
    }

    public override bool OnBackButton()
    {
        if (Waited >= LeaveDelay) LeaveAction?.Invoke();
        return true;
    }

    protected override void UpdateCallback()
    {
        bool mayLeave = LeaveAction != null && Waited >= Math.Max(LeaveDelay, k_patience);
        if (mayLeave == OffersToLeave) return;
        m_leaveButton.Owner.SetActive(mayLeave);
        Game.ScreenManager.RefreshInput();
        if (mayLeave) SuggestFocus(m_leaveButton);
    }

    // After all routines of this frame, so that one can take over from another.
    protected override void LateUpdateCallback()
    {
        m_routines.RemoveWhere(static routine => routine.IsOver);
        if (m_routines.Count == 0 && !m_staysUntilClosed) Close();
    }

    private void StayFor(Routine? routine)
    {
        if (routine == null) m_staysUntilClosed = true;
        else m_routines.Add(routine);
    }
}
