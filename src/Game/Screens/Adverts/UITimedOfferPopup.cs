using Engine;

namespace BobbleRally;

/// <summary>Offers gems and coins for watching an advertisement, but only for a few seconds.</summary>
public sealed class UITimedOfferPopup : PopupBase<UITimedOfferPopup.TimedOfferPopupData>
{
    public const string k_name = "TimedOfferPopup";

    internal Button m_watchAdButton = null!, m_cancelButton = null!;

    /// <summary>Lets the player refuse all further offers. Only some have it.</summary>
    internal Toggle? m_disableAdsButton;
    internal EggTimer m_clock = null!;
    internal PrizeAmounts m_amounts = null!;

    private Offers m_offers = new(0, []);
    private float m_timeRemaining;
    private bool m_isWatching, m_watchedAd, m_isOver;

    /// <summary>Read from content/timed-offer.json.</summary>
    public sealed record Offers(float Seconds, OfferOption[] Options);

    public sealed record OfferOption(int Premium, int Coins, float Chance);

    /// <param name="closeAction">Called when the popup has closed, whatever the player has chosen.</param>
    public sealed class TimedOfferPopupData(Action? closeAction) : PopupData
    {
        public Action? CloseAction { get; } = closeAction;
    }

    public OfferOption ChosenOffer { get; private set; } = new(0, 0, 0);

    /// <summary>Once the advertisement is running, the offer can't expire any more.</summary>
    public void OnVideoIncentiveClicked()
    {
        if (m_isWatching || m_isOver) return;
        m_isWatching = BraskCore.IsInternetAvailable && Game.AdsManager.WatchForReward(AdsManager.ZoneType.RewardPopup, OnAdWatched);
        if (m_isWatching) m_watchAdButton.IsInteractable = m_cancelButton.IsInteractable = false;
        else ClosePopup();
    }

    public void OnCancelClicked()
    {
        if (!m_isWatching) ClosePopup();
    }

    public override bool OnBackButton() => Handle(OnCancelClicked);

    public override void ClosePopup()
    {
        if (m_isOver) return;
        m_isOver = true;
        Game.Settings.DisableAdOffers = m_disableAdsButton is { IsOn: true };
        EventRouter.Global.RouteEvent(GameEventCode.Advert_OfferEnded, m_watchedAd);
        base.ClosePopup();
        Data?.CloseAction?.Invoke();
    }

    /// <param name="share">A random number from 0 to 1. If the chances of all options add up to less, the result may be an option without a reward.</param>
    internal static OfferOption ChooseOffer(OfferOption[] options, float share)
    {
        float sum = 0;
        return Array.Find(options, option => (sum += option.Chance) > share) ?? new OfferOption(0, 0, 0);
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        Game.AdsManager.IncrementRewardPopupsShown();
        m_offers = World.Resources.Find<Offers>("timed-offer") ?? m_offers;
        m_timeRemaining = m_offers.Seconds;
        ChosenOffer = ChooseOffer(m_offers.Options, World.Random.Share());
        if (Game.Currency.IsPayingCustomer && Game.AdsManager.IsRewardPopupEnabledForSpenders) AdvertPopups.AddSwitch(this);
    }

    protected override void OnPopupDataRecieved(TimedOfferPopupData popupData)
    {
        if (Game.Player.Truck is { } truck) m_amounts.Colours = truck.CoinColours;
        m_amounts.Show(ChosenOffer.Coins, ChosenOffer.Premium, tokens: 0);
        ShowTime();
    }

    protected override void UpdateCallback()
    {
        if (m_isWatching || m_isOver || !HasTransitionedIn || !Game.ScreenManager.IsOnTop(this)) return;      // the player is reading something else
        m_timeRemaining -= Time.RealDelta;
        if (m_timeRemaining < 0) ClosePopup();
        else ShowTime();
    }

    private void ShowTime() => m_clock.Show(m_timeRemaining, m_timeRemaining / m_offers.Seconds);

    private void OnAdWatched(int earned)
    {
        m_watchedAd = earned > 0;
        if (m_watchedAd)
        {
            Pay(Currency.k_premium, ChosenOffer.Premium);
            if (Game.Player.Truck is { } truck) Pay(truck.CurrencyName, ChosenOffer.Coins);
        }
        ClosePopup();
    }

    private static void Pay(string currency, int amount) =>
        Game.Currency.AddToBalance(new Currency.Amount(currency, amount), logAnalytics: true, isPurchase: false);
}
