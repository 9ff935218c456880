using Engine;

namespace BobbleRally;

/// <summary>Offers a vehicle with coins for its parts. If the player declines, the offer stays in the garage for a while.</summary>
public sealed class UIUpsellPopup : UpsellPopup<UIUpsellPopup.UpsellPopupData>
{
    public const string k_name = "UpsellPopup";

    internal Label m_truckName = null!, m_valueMultiplier = null!;
    internal Bundle m_bundle = null!;

    private readonly Curtain m_curtain = new();
    private CloseupStage? m_stage;

    public sealed class UpsellPopupData(Products.Product product, Action? onCloseAction) : OfferData(product, onCloseAction);

    protected override TimeSpan Reprieve => TimeSpan.FromDays(Game.Player.UpsellTimerInDays);

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        m_curtain.ShowAllElse();
    }

    internal void Turn(float degrees) => m_stage?.Turn(degrees);

    protected override void OnPopupDataRecieved(UpsellPopupData popupData)
    {
        base.OnPopupDataRecieved(popupData);
        if (popupData.Product.Truck is not { } truck) return;
        m_stage = CloseupStage.Open(World, truck, Game.SetLibrary.GetSetForTruck(truck)!.Data.Colour);
        m_truckName.Text = truck.LocalisedName.ToUpper(Localisation.Here.Culture);
        m_bundle.Show(popupData.Product, truck);
        UpsellLayout.ShowValue(m_valueMultiplier, popupData.Product);
        m_curtain.HideAllElse();
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        if (m_stage.IsAlive()) m_stage.Close();
    }
}
