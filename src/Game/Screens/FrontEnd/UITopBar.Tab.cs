using Engine;

namespace BobbleRally;

public sealed partial class UITopBar
{
    /// <summary>The parts of the top bar, as flags.</summary>
    [Flags]
    public enum TopBarButton { None = 0, Back = 1, Stunt = 2, Advert = 4, Gift = 8, Store = 16, CurrencyC = 32, CurrencyP = 64, Stars = 128 }

    /// <summary>The parts that each screen shows.</summary>
    public enum Tab
    {
        AgeGate = 0, Race = 0, Home = 0, PVPRound = 0, PVPEndOfRun = 0, PVPRetry = 0, FTUE = 0, Pause = 0, PausePVP = 0, Collection = 0,
        FacebookPrompt = 0,
        Options = TopBarButton.Back,
        EndOfRun = TopBarButton.Stunt | TopBarButton.Store | TopBarButton.CurrencyC | TopBarButton.CurrencyP,
        Store = TopBarButton.Back | TopBarButton.Stunt | TopBarButton.Advert | TopBarButton.Gift | TopBarButton.CurrencyC | TopBarButton.CurrencyP,
        Vehicle = Store | TopBarButton.Store,
        Multiplayer = Vehicle,
        LevelSelect = Vehicle & ~TopBarButton.CurrencyC | TopBarButton.Stars,
    }

    public void ShowBackButton(Tab tab) => Show(BackButton, Has(tab, TopBarButton.Back));

    public void ShowStuntButton(Tab tab) => Show(StuntButton, Has(tab, TopBarButton.Stunt));

    public void ShowAdvertButton(Tab tab) => Show(AdvertButton, Has(tab, TopBarButton.Advert) && Game.DeviceSupportsAdvertisements);

    public void ShowGiftButton(Tab tab)
    {
        bool isShown = Has(tab, TopBarButton.Gift);
        if (isShown) EnableGiftButton(false);
        m_allowEnableGiftButton = isShown;
        Show(GiftButton, isShown);
    }

    public void ShowStoreButton(Tab tab) => Premium.ShowPlus(Has(tab, TopBarButton.Store));

    private static bool Has(Tab tab, TopBarButton part) => ((TopBarButton)tab & part) != 0;

    private static void Show(Component part, bool isShown)
    {
        if (isShown) part.Appear();
        else part.Vanish();
    }

    /// <summary>If a screen asks for parts of the bar, the bar becomes visible, even if the previous screen has hidden it.</summary>
    private void ShowTab(Tab tab)
    {
        if (tab != 0) EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, true);
        ShowParts(tab);
    }

    private void ShowParts(Tab tab)
    {
        ShowBackButton(tab);
        ShowStuntButton(tab);
        ShowAdvertButton(tab);
        ShowGiftButton(tab);
        ShowStoreButton(tab);
        ShowCurrencies(tab);
    }

    private void ShowCurrencies(Tab tab)
    {
        Show(Coins, Has(tab, TopBarButton.CurrencyC));
        Show(Premium, Has(tab, TopBarButton.CurrencyP));
        Show(Stars, Has(tab, TopBarButton.Stars));
        if (Has(tab, TopBarButton.Stars)) UpdateStarCount();
    }
}
