/*
 * Shows the price and the star count of a set, and hands the player's answer to the actions that
 * came with the popup data. No gems are taken here: confirmAction has to do that, as
 * UIMapSetPanel.Unlock does.
 */
using Engine;

namespace BobbleRally;

/// <summary>Offers to unlock a world for gems. Also shows how many stars would unlock it.</summary>
public sealed class UISetUnlockPopup : PopupBase<UISetUnlockPopup.SetUnlockPopupData>
{
    public const string k_name = "SetUnlockPopup";

    internal Label m_starUnlockText = null!, m_costText = null!;

    public sealed class SetUnlockPopupData(SetLibrary.Set set, Action? confirmAction, Action? cancelAction) : PopupData(set.Name, "UNLOCK_SET", confirmAction, cancelAction)
    {
        public SetLibrary.Set Set { get; } = set;
    }

    public void OnPurchaseButtonClicked()
    {
        if (ScreenCollection.CanPressButton()) Answer(Data?.ConfirmAction);
    }

    public override void OnCancelButtonClicked()
    {
        if (ScreenCollection.CanPressButton()) base.OnCancelButtonClicked();
    }

    /// <summary>
    /// Goes through the override above, so the back button passes the same CanPressButton check as
    /// the cancel button.
    /// </summary>
    public override bool OnBackButton() => Handle(OnCancelButtonClicked);

    protected override void OnPopupDataRecieved(SetUnlockPopupData popupData)
    {
        var set = popupData.Set;
        // Needs at least one truck in the set. The set's own colours replace the top and bottom of
        // the green style.
        Poster!.Show(new Snapshot(set.Trucks[0]).ToTopic(0.6f) with
        {
            Colour = Styles.Green with { Top = set.Data.HighlightColour.ToRgb(), Bottom = set.Data.Colour.ToRgb() }, Place = $"far/{set.Name}",
        });
        m_starUnlockText.Text = $"{Kit.Plain(Game.SetLibrary.PlayerStarCount)} / {Kit.Plain(set.StarRequirement)}";
        m_costText.Text = Kit.Number(set.Data.Cost);
    }
}
