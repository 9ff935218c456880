using Engine;

namespace BobbleRally;

/// <summary>
/// Base for offers for real money that come after a race. The player sees each of them once, and goes on afterwards, whatever the answer. If a
/// purchase fails, the offer comes again.
/// </summary>
public abstract class UpsellPopup<T> : PopupBase<T> where T : UpsellPopup<T>.OfferData
{
    internal Button m_buyButton = null!;
    internal Stack m_goods = null!;
    internal Label m_saving = null!;

    private const string k_location = nameof(Truck.TruckPurchaseLocation.Popup);
    private const int k_restart = -1;

    private readonly Curtain m_curtain = new();
    private CloseupStage? m_stage;
    private List<Truck> m_wanted = [];
    private bool m_purchasedCompleted, m_hasFailed, m_wasOffline;

    public abstract class OfferData(Products.Product product, Action? onCloseAction) : PopupData
    {
        public Products.Product Product { get; } = product;

        /// <summary>Continues to where the player was going.</summary>
        public Action? OnCloseAction { get; } = onCloseAction;
    }

    /// <summary>How long the offer stays valid after the player has declined it. 0 if it ends at once.</summary>
    protected abstract TimeSpan Reprieve { get; }

    /// <summary>Without a connection, the offer goes and comes again after another race, instead of waiting for another try.</summary>
    protected virtual bool EndsOffline => false;

    public void OnPurchaseClicked()
    {
        if (!ScreenCollection.CanPressButton()) return;
        string productId = Data!.Product.ProductID;
        if (BraskCore.IsInternetAvailable) StorePurchase.Start(productId, () => Game.Products.StartPurchase(productId, k_location), OnPurchaseEnded);
        else
        {
            m_hasFailed = m_wasOffline = true;
            Game.ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE", EndsOffline ? OnClose : null, topic: "globe");
        }
    }

    public void OnClose() => Answer(Leave);

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        m_curtain.ShowAllElse();
    }

    internal void Turn(float degrees) => m_stage?.Turn(degrees);

    public override bool OnBackButton() => Handle(OnClose);

    protected override void OnPopupDataRecieved(T popupData)
    {
        m_buyButton.Owner.Require<ButtonLook>().Caption!.Text = popupData.Product.FormattedPrice;
        m_wanted = [.. Game.SetLibrary.Trucks.Where(truck => !truck.IsUnlocked)];
    }

    /// <summary>Presents what is offered, instead of everything else. What the player has already is smaller than all that is new, as only its coins come.</summary>
    protected void Present(Truck[] trucks)
    {
        var product = Data!.Product;
        var news = Array.FindAll(trucks, static truck => !truck.IsUnlocked);
        if (news.Length == 0) news = trucks;
        Truck[] own = [.. trucks.Except(news)];
        m_stage = CloseupStage.Open(World, [.. own, .. news], own.Length);
        m_stage.StepAside(own.Length > 0 ? 0.25f : 0.235f);
        for (int i = 0; i < own.Length; i++) m_stage.Label(i, UpsellLayout.Own().In(this));
        UpsellLayout.Show(m_goods, news, own, product);
        m_saving.Text = product.SavingText;
        m_saving.Owner.Parent!.SetActive(product.SavingText != "");
        m_curtain.HideAllElse();
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        if (m_stage.IsAlive()) m_stage.Close();
    }

    private void OnPurchaseEnded(StorePurchase.Result result)
    {
        m_wasOffline = false;
        m_purchasedCompleted = result == StorePurchase.Result.Bought;
        m_hasFailed = result == StorePurchase.Result.Failed;
        if (m_hasFailed) StorePurchase.Apologise(OnClose);
        else if (result != StorePurchase.Result.Cancelled) OnClose();
    }

    private void Leave()
    {
        var product = Data!.Product;
        if (!m_purchasedCompleted && Reprieve > TimeSpan.Zero) Game.Products.StartUpsellTimer(product);
        if (!m_hasFailed) product.CanStillBeShown = false;
        Game.Products.TellShown(product, (int)Reprieve.TotalMinutes, k_location, m_purchasedCompleted);
        if (!m_wasOffline) Game.Player.NumRacesUntilNextUpsell = k_restart;
        UICarUnlock.Welcome(m_wanted.Where(truck => truck.IsUnlocked), Data.OnCloseAction);
    }
}
