/*
 * A refresh looks up the component of the player's truck for UpgradePart, a click buys its next
 * level, and both end by writing the level and the price anew. UpgradePart has to be set before
 * the refresh, as its number picks the component and the name.
 */
using Engine;

namespace BobbleRally;

/// <summary>Buys the next level of one part of the driven vehicle, in a single press. Nothing happens when the coins don't suffice.</summary>
public sealed class UIUpgradeButton : UIElement
{
    private UpgradeComponent? m_upgradeComponent;

    public UpgradeLibrary.UpgradePart UpgradePart { get; set; }
    public Label NameLabel { get; set; } = null!;
    public Label LevelLabel { get; set; } = null!;
    public Label CostLabel { get; set; } = null!;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_upgradeComponent = Game.Player.Truck?.UpgradeComponents[(int)UpgradePart];
        NameLabel.Text = BraskCore.Localise(UIUpgradeInfo.k_upgradeNames[(int)UpgradePart]);
        ShowNextLevel();
    }

    [ForPhones] public void OnClicked()
    {
        // Without a truck the component is null, which differs from ReadyToProcess too, so the
        // press ends here.
        if (m_upgradeComponent?.CheckUpgradeAvailabilty() != UpgradeComponent.UpgradeResult.ReadyToProcess) return;
        m_upgradeComponent.ProcessUpgrade(adWatched: false);
        Game.Player.Truck?.ApplyUpgrades();
        ShowNextLevel();
    }

    private void ShowNextLevel()
    {
        // With no component the labels keep their text.
        if (m_upgradeComponent is not { } part) return;
        CostLabel.Text = Kit.Number(part.CostForNextLevel.Quantity);
        LevelLabel.Text = $"{Kit.Plain(part.Level)} / {Kit.Plain(part.MaxLevel)}";
    }
}
