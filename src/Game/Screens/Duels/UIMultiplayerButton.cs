using Engine;

namespace BobbleRally;

/// <summary>The home screen's button for duels. If it is pressed while it is locked, it tells the player what unlocks it.</summary>
public sealed class UIMultiplayerButton : UIElement, IClickHandler
{
    private Button m_button = null!;

    /// <summary>How many stages the player has to finish to unlock duels.</summary>
    public static int StagesToFinish => Game.SetLibrary.Stages.TakeWhile(static stage => !stage.Data.UnlockSetInMultiplayer).Count();

    public void OnPointerClick(PointerEvent pointer)
    {
        if (BraskBackend.Get is { IsOpen: false, IsConnecting: false }) Game.ShowNoInternetPopup();
        else if (!m_button.IsInteractable && !Game.Player.HasUnlockedMultiplayer && !Game.Player.IsFirstTimeUser)
            SayWhatUnlocks();
    }

    public static void SayWhatUnlocks() =>
        Game.ShowNews("HOME_VERSUS", "~" + BraskCore.LocaliseFormat("MP_UNLOCK_HINT", StagesToFinish), topic: "swords");

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_button = Owner.Require<Button>();
    }
}
