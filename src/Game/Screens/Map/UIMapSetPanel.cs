using Engine;

namespace BobbleRally;

/// <summary>The sign above the gate to a world: the number of stars that open it, and a button for opening it with gems.</summary>
public sealed class UIMapSetPanel : Component
{
    private const float k_width = 220, k_withPrice = 268;

    internal UIMapScreen m_owner = null!;
    internal Label m_setName = null!, m_starCount = null!, m_costText = null!;
    internal Panel m_board = null!;
    internal Button m_unlockButton = null!;

    public SetLibrary.Set Set { get; private set; } = null!;

    /// <summary>The gate's place on the map's road.</summary>
    public float Mark => (Set.Index - 1) * MapRoad.MarksPerWorld + MapRoad.Gate;

    /// <summary>The world is locked, but the one before it is open.</summary>
    public bool CanBeBought => Set is { IsLocked: true, Index: > 0, Data.Cost: > 0 } && Game.SetLibrary.Sets[Set.Index - 1] is { IsLocked: false };

    public void SetInfo(SetLibrary.Set set)
    {
        Set = set;
        m_setName.Text = set.LocalisedName;
        UpdatePanel();
    }

    /// <summary>Hides the sign if the gate is open.</summary>
    public void UpdatePanel()
    {
        Owner.SetActive(Set.IsLocked);
        m_starCount.Text = $"{Kit.Plain(Game.SetLibrary.PlayerStarCount)} / {Kit.Plain(Set.StarRequirement)}";
        m_costText.Text = Kit.Number(Set.Data.Cost);
        m_unlockButton.Owner.SetActive(CanBeBought);
        m_board.Size(CanBeBought ? k_withPrice : k_width, 86);
    }

    public void OnUnlockClicked()
    {
        if (Game.ScreenManager.IsPopupShowing || !CanBeBought) return;
        if (Currency.GetBalance(Currency.k_premium) < Set.Data.Cost) Game.Player.OfferPremium(Set.Data.Cost);
        else Game.ScreenManager.OpenPopup(UISetUnlockPopup.k_name, new UISetUnlockPopup.SetUnlockPopupData(Set, confirmAction: Unlock, cancelAction: null));
    }

    private void EnterSet() => m_owner.UnlockLevel(Set.Stages[0], setUnlock: true);

    /// <summary>Nothing changes if the player can't pay.</summary>
    public void Unlock()
    {
        if (!Game.Currency.RemoveFromBalance(new(Currency.k_premium, Set.Data.Cost), "Set", Set.Name, useRainbow: false, logAnalytics: true)) return;
        Set.HasShownUnlock = true;
        bool isWelcomed = Game.WelcomeToSet(Set, then: EnterSet);
        Set.Stages[0].IsUnlocked = true;
        Game.Player.SaveVehicleSets(forceCloudSync: true);
        if (!isWelcomed) EnterSet();
    }
}
