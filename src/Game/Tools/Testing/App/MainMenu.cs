// An app within the game for trying its services by hand: adverts, analytics, log-ins, crashes, support and notifications. It uses the
// game's own code, with the providers of this machine.
using Engine;

namespace BobbleRally.Testing;

/// <summary>Opens one screen at a time.</summary>
internal sealed class MainMenu : Component
{
    public const string Scene = "TestApp";

    private const float k_menu = 250;

    private readonly List<TestAppScreen> m_menuItems = [];
    private Stack m_listContent = null!;

    public static void Build(World world)
    {
        var page = TestPage.Open(world, "TEST APP");
        var menu = page.Room.Owner.Add<MainMenu>();
        menu.m_listContent = Kit.Column(8).In(menu).At(Corner.TopLeft, 0, 0, k_menu, 520);
        Add<Ads>(menu);
        Add<Analytics>(menu);
        Add<Authenticate>(menu);
        Add<Crashlytics>(menu);
        Add<Support>(menu);
        Add<LocalNotifications>(menu);
    }

    protected override void OnStarted()
    {
        Owner.FindAllBelow(m_menuItems, withInactive: true);
        foreach (var screen in m_menuItems)
            Kit.Button($"{screen.Owner.Name} button", Styles.Yellow, screen.Owner.Name, 24).Size(k_menu, 58).In(m_listContent).Clicked += () => Open(screen);
    }

    private void Open(TestAppScreen screen)
    {
        foreach (var item in m_menuItems) item.Owner.SetActive(item == screen);
    }

    private static void Add<T>(MainMenu menu) where T : TestAppScreen, new()
    {
        var screen = Kit.Panel(typeof(T).Name, Styles.Window).In(menu).At(Corner.TopLeft, k_menu + 20, 0, 1240 - k_menu - 20, 520);
        screen.Owner.SetActive(false);
        screen.Owner.Add<T>();
    }
}
