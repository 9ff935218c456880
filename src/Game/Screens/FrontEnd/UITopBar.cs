// The bar at the top of all screens except the race. It belongs to the parent screen. Other screens send events to say which parts they
// need, and whether those can be pressed.
//   UITopBar.Tab     the parts that each screen shows
//   UITopBar.Coins   balances and stars
//   UITopBar.Chest   the stunt chest
//   UITopBar.Gift    the free gift
//   TopBarLayout     arranges the bar
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class UITopBar : UIElement
{
    /// <summary>A text event that moves the focus to the stunt chest.</summary>
    public const string k_stuntButtonSelectEventName = "TopBarStuntButton";

    internal const float k_height = 100;

    private const float k_glide = 0.25f;

    private Vector2 m_place;

    /// <summary>Null until the first screens exist.</summary>
    public static UITopBar? Instance => World.Current.Find<UITopBar>();

    /// <summary>All but the way back.</summary>
    public Stack Parts { get; internal set; } = null!;

    public Button BackButton { get; internal set; } = null!;
    public Button StuntButton { get; internal set; } = null!;
    public Button AdvertButton { get; internal set; } = null!;
    public Button GiftButton { get; internal set; } = null!;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        if (Game.Player.Truck is { } truck) SetCashLabelForVehicle(truck, showCurrencyAnimation: false);
        SetPremiumCashLabel(Currency.GetBalance(Currency.k_premium), showCurrencyAnimation: false);
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Listen<Tab>(UIEventCode.TopBar_ShowTabButtons, ShowTab);
        Listen<Tab>(UIEventCode.TopBar_ShowBackButton, ShowBackButton);
        Listen<bool>(UIEventCode.TopBar_EnableBackButton, enabled => BackButton.IsInteractable = enabled);
        Listen<Tab>(UIEventCode.TopBar_ShowStuntButton, ShowStuntButton);
        Listen<Tab>(UIEventCode.TopBar_ShowAdvertButton, ShowAdvertButton);
        Listen<Tab>(UIEventCode.TopBar_ShowGiftButton, ShowGiftButton);
        Listen<bool>(UIEventCode.TopBar_EnableGiftButton, EnableGiftButton);
        Listen<Tab>(UIEventCode.TopBar_ShowCurrencyHolder, ShowCurrencies);
        SubscribeToEvent(() => EnableButtons(back: false, others: false), UIEventCode.TopBar_DisableAll);
        SubscribeToEvent(() => EnableButtons(back: true, others: true), UIEventCode.TopBar_EnableAll);
        SubscribeToEvent(() => EnableButtons(back: true, others: false), UIEventCode.TopBar_DisableAllButBack);
        Listen<Tab>(UIEventCode.TopBar_EnableTabButton, EnableTabButton);
        SubscribeToEvent(UpdateStarCount, UIEventCode.TopBar_UpdateStarCount);
        SubscribeToEvent(() => StuntButton.ScaleTo(1, 0.4f, Ease.BackOut, from: 1.4f), UIEventCode.TopBar_AnimateStuntButton);
        Listen<Truck>(UIEventCode.SwitchVehicleCoinColour, truck => SetCashLabelForVehicle(truck, showCurrencyAnimation: false));
        Listen<Currency.CurrencyChangeEventData>(Currency.Event.BalanceChanged, OnCurrencyBalanceChanged);
        Listen<Truck>(Currency.Event.BalanceUpdate, truck => SetCashLabelForVehicle(truck, showCurrencyAnimation: true));
    }

    public void OnBackClicked() => Game.ScreenManager.TopScreen?.OnBackButton();

    public void OnStoreButtonClicked()
    {
        if (ScreenCollection.CanPressButton()) Game.Player.GotoShop();
    }

    public void OnVideoIncentiveClicked()
    {
        if (!ScreenCollection.CanPressButton()) return;
        if (!BraskCore.IsInternetAvailable) Game.ShowNoInternetPopup();
        else if (!Game.AdsManager.ShowAdIfRequired(AdsManager.ZoneType.Default)) Game.ShowNews("POPUP_SORRY", "AD_UNAVAILABLE", topic: "tv");
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_place = Owner.Require<Box>().AnchoredPosition;
        EnableGiftButton(false);
        foreach (var part in (ReadOnlySpan<Component>)[BackButton, StuntButton, AdvertButton, GiftButton, Coins, Premium, Stars]) part.Switch(false);
    }

    protected override void OnEnableCallback() => this.MoveTo(m_place, k_glide, Ease.CubicOut, from: m_place + new Vector2(0, k_height));

    protected override void UpdateCallback()
    {
        UpdateGift();
        UpdateStuntChest();
    }

    private void Listen<T>(Enum code, Action<T> act) => SubscribeToEvent((_, parameter) => act((T)parameter!), code);

    private void EnableButtons(bool back, bool others)
    {
        BackButton.IsInteractable = back;
        StuntButton.IsInteractable = AdvertButton.IsInteractable = m_allowEnableGiftButton = others;
        if (Premium.Plus is { } plus) plus.IsInteractable = others;
        if (!others) EnableGiftButton(false);
    }

    private void EnableTabButton(Tab tab)
    {
        AdvertButton.IsInteractable = tab != 0;
        EnableGiftButton(tab != 0);
        if (tab != 0 && Owner.Parent?.FindAbove<Group>() is { Alpha: < 1 } screen) screen.Alpha = 1;
    }
}
