using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>The shop, with what it sells on its counter. What the player buys comes out of the largest chest.</summary>
public sealed class UIShopScreen : ScreenBase
{
    private const int k_gems = 22;
    private const float k_spread = 0.6f;
    private const double k_shown = 1.1;

    internal UIShopPanel[] m_panels = [];

    /// <summary>Says that any purchase removes all advertisements.</summary>
    internal Component m_adMessage = null!;

    private PrizeStage? m_stage;

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        var counter = new ShopCounter();
        m_stage = PrizeStage.Open(World, counter, floor: ShopCounter.Plate, view: ShopCounter.View);
        for (int i = 0; i < m_panels.Length; i++) counter.Pin(m_panels[i], ShopCounter.PlaceOf(i));
        counter.Pin(m_adMessage, ShopCounter.Keeper);
        PutChest();
        m_adMessage.Owner.SetActive(Game.DeviceSupportsAdvertisements && !Game.Currency.IsPayingCustomer);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, true);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Store);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableBackButton, true);
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        SubscribeToEvent((_, screen) => Game.ScreenManager.SwitchTo((string)screen!), UIEventCode.TopBar_SwitchTabClicked);
        UsageCounters.Get.CountStoreView();
        Game.Player.CheckSubDollarEligibility();
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        Game.GameCamera?.EnableCamera();        // before the stage disappears, or there would be a dark picture in between
        m_stage?.Close();
        m_stage = null;
    }

    internal void OnPurchaseEnded(StorePurchase.Result result)
    {
        if (result == StorePurchase.Result.Failed) StorePurchase.Apologise();
        if (result is not (StorePurchase.Result.Bought or StorePurchase.Result.Owned)) return;
        Game.FrontEndAudio.PurchaseSuccess.Play();
        m_adMessage.Owner.SetActive(false);
        foreach (var panel in m_panels) panel.OnRefreshContent(LastParameter!);
        if (m_stage is { } stage) Run(ShowGems(stage));
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        if (m_stage.IsAlive()) m_stage.Close();
    }

    private void PutChest()
    {
        m_stage!.Put(static chest => ChestBox.AddTo(chest, coins: null));
        if (World.Quality > 0) m_stage.Reveal();
        else m_stage.Box.Open();
    }

    /// <summary>Lets the gems fly out of a new chest and into the top bar. They are already in the wallet.</summary>
    private IEnumerator ShowGems(PrizeStage stage)
    {
        PutChest();
        stage.Loot.Spread = k_spread;
        stage.Loot.ThrowGems(k_gems);
        yield return Wait.RealSeconds(k_shown);
        if (stage.IsAlive()) stage.Loot.Collect(default!, () => stage.Before(UITopBar.Instance!.Premium.Icon.Box.AreaInWindow.Center));
    }
}
