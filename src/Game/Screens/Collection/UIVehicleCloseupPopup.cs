using Engine;

namespace BobbleRally;

/// <summary>Shows one vehicle from all sides. If the player doesn't own it, it can be bought here, together with its world if that is still locked.</summary>
public sealed class UIVehicleCloseupPopup : PopupBase<UIVehicleCloseupPopup.VehicleCloseupPopupData>
{
    public const string k_name = "VehicleCloseupPopup";

    private const string k_location = nameof(Truck.TruckPurchaseLocation.Gallery);
    private const float k_fade = 0.15f, k_step = 30;

    internal WorldSign m_setSign = null!;
    internal CoinIcon m_coin = null!;
    internal Component m_superchargeIcon = null!, m_setPurchaseUnlockMessage = null!;
    internal Button m_purchaseButton = null!, m_offerButton = null!, m_garageButton = null!, m_backButton = null!;
    internal Counter m_premiumCurrency = null!;
    internal PrizeAmounts m_bundle = null!;
    internal Label m_praise = null!, m_how = null!;
    internal Component m_howPanel = null!;

    internal VehicleValues m_values = null!;

    private CloseupStage? m_stage;
    private ScreenBase? m_screenBelow;

    public sealed class VehicleCloseupPopupData(string title, string body, Truck vehicle) : PopupData(title, body)
    {
        public Truck Vehicle { get; } = vehicle;
    }

    internal Truck Truck => Data!.Vehicle;

    /// <summary>The offer for real money, if one is running for this vehicle.</summary>
    private Products.Product? Offer => Game.Products.GetRunningOffer(Truck);

    private SetLibrary.Set Set => Game.SetLibrary.GetSetForTruck(Truck)!;

    private int Price => Truck.PurchaseCost + (Set.IsLocked ? Set.Data.Cost : 0);

    /// <summary>
    /// True in a world that is open or the next to open. The first vehicle of a world can't be bought once its stars
    /// have opened the world, as it is then free.
    /// </summary>
    private bool IsForSale => !Truck.IsUnlocked && !(Set.IsNew && Truck.Index == 0) && Set.Index < Game.SetLibrary.NumberActiveSets
        && (!Set.IsLocked || Game.SetLibrary.Sets[Math.Max(0, Set.Index - 1)] is { IsLocked: false });

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        SubscribeToEvent(ShowPrice, Currency.Event.BalanceChanged);
    }

    public override void ClosePopup()
    {
        if (m_screenBelow.IsAlive()) m_screenBelow.FadeTo(1, k_fade);
        if (m_stage.IsAlive()) m_stage.Close();
        base.ClosePopup();
    }

    public void OnBackClicked() => OnBackButton();

    public void Turn(float degrees) => m_stage?.Turn(degrees);

    /// <summary>Keys and gamepad turn it like this.</summary>
    public void TurnBy(int side) => Turn(side * k_step);

    /// <summary>Opens the garage with this vehicle.</summary>
    public void OnGarageClicked()
    {
        if (!ScreenCollection.CanPressButton()) return;
        if (Game.SelectedSet != Set) Game.SelectedStage = Set.LastUnlockedStage;
        Set.LastSelectedTruckIndex = Truck.Index;
        ClosePopup();
        Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);
    }

    /// <summary>Asks for confirmation before anything is paid.</summary>
    public void OnBuyTruck()
    {
        if (ScreenCollection.CanPressButton()) VehicleUnlocking.Ask(Truck, Price, PurchaseVehicle);
    }

    /// <summary>Buys the vehicle if the player has enough gems, and then shows it in the garage.</summary>
    public void PurchaseVehicle()
    {
        var set = Set;
        bool wasLocked = Set.IsLocked;
        if (Truck.Purchase(Price, Truck.TruckPurchaseLocation.Gallery)) BringHome(set, wasLocked);
    }

    public void OnPurchaseClicked()
    {
        if (Offer is not { } offer || !ScreenCollection.CanPressButton()) return;
        if (BraskCore.IsInternetAvailable)
            StorePurchase.Start(offer.ProductID, () => Game.Products.StartPurchase(offer.ProductID, k_location), OnPurchaseEnded);
        else Game.ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE", topic: "globe");
    }

    private void OnPurchaseEnded(StorePurchase.Result result)
    {
        if (result is StorePurchase.Result.Bought or StorePurchase.Result.Owned) BringHome(Set, wasLocked: false);
        if (result != StorePurchase.Result.Failed) return;
        if (Offer is { } offer) offer.CanStillBeShown = true;
        StorePurchase.Apologise();
    }

    private void BringHome(SetLibrary.Set set, bool wasLocked)
    {
        if (wasLocked)
        {
            set.HasShownUnlock = true;
            set.Unlock();
            set.Stages[0].IsUnlocked = true;
            Game.Player.SaveVehicleSets(forceCloudSync: true);
        }
        else set.CheckUnlock();
        if (Game.SelectedSet != set) Game.SelectedStage = set.LastUnlockedStage;
        var news = new UICarUnlock.CarUnlockPopupData("", "", Truck.Name, closeAction: null);
        news.SetNextScreen(Game.k_vehicleSelectScreenName);
        ClosePopup();
        // With its world, the player has also got the first vehicle there.
        var others = set.Trucks.Where(other => other != Truck && other is { IsUnlocked: true, IsArriving: true });
        UICarUnlock.Welcome(others, then: () => Game.ScreenManager.OpenPopup(UICarUnlock.k_name, news));
    }

    protected override void OnPopupDataRecieved(VehicleCloseupPopupData popupData)
    {
        m_stage = CloseupStage.Open(World, [Truck], hasSight: false);
        m_stage.StepAside(-0.04f);
        BesideMascot.Heed(m_stage, this);
        (m_screenBelow = Game.ScreenManager.TopScreen)?.FadeTo(0, k_fade);
        TitleText!.Text = Truck.LocalisedName.ToUpper(Localisation.Here.Culture);
        TitleText.Style = Truck.IsSupercharged ? Styles.Charged : Styles.Shout;
        m_coin.Colours = Truck.CoinColours;
        m_superchargeIcon.Owner.SetActive(Truck.IsSupercharged);
        CollectionLayout.Show(m_setSign, Set);
        m_setPurchaseUnlockMessage.Owner.SetActive(Set.IsLocked);
        m_praise.Text = Truck.LocalisedPraise;
        m_values.Show(Truck);
        ShowFreeWay();
        ShowPrice();
        if (Offer is { } offer) Game.Products.TellShown(offer, (int)Game.Products.GetTimeLeft(Truck).TotalMinutes, k_location);
        m_garageButton.Owner.SetActive(Truck.IsUnlocked && !Set.IsLocked);
        var buy = Offer != null ? m_offerButton : IsForSale ? m_purchaseButton : null;
        m_backButton.Navigation = new Navigation(NavigationMode.Explicit, Down: buy ?? m_garageButton);
        FirstSelectedUIObject = buy ?? (m_garageButton.Owner.IsActive ? m_garageButton : m_backButton);
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        if (m_stage.IsAlive()) m_stage.Close();
    }

    /// <summary>Tells the player how to get the vehicle without paying: by driving the one before it.</summary>
    private void ShowFreeWay()
    {
        bool isNext = Truck is { IsUnlocked: false, Index: > 0 } && !Set.IsLocked && Offer == null;
        m_howPanel.Owner.SetActive(isNext);
        if (isNext) m_how.Text = BraskCore.LocaliseFormat("UNLOCK_HOW_EXPLANATION", Set.Trucks[Truck.Index - 1].LocalisedName, Truck.LocalisedName);
    }

    private void ShowPrice()
    {
        var offer = Offer;
        m_offerButton.Owner.SetActive(offer != null);
        m_purchaseButton.Owner.SetActive(IsForSale && offer == null);
        m_premiumCurrency.Owner.SetActive(IsForSale && offer == null);
        if (offer != null)
        {
            m_offerButton.Owner.Require<ButtonLook>().Caption!.Text = offer.FormattedPrice;
            m_bundle.Show(offer, Truck);
        }
        m_purchaseButton.Owner.Require<ButtonLook>().Caption!.Text = Kit.Number(Price);
        m_premiumCurrency.Value = Currency.GetBalance(Currency.k_premium);
    }
}
