using Engine;

namespace BobbleRally;

/// <summary>
/// Local <see cref="Providers"/> for developers. They behave like the shops, advertising networks and social networks of other machines, so that
/// every path of the game can be tested.
/// </summary>
public static class StandIns
{
    public static void AddTo(World world)
    {
        LocalShop.AddTo(world);
        var providers = world.Own<Providers>();
        providers.Use<IAdProviderStrategy>(new IronsourceStrategy(new PlaceholderAds(world)));
        providers.Use<ISocialNetwork>(new TestNetwork(world));
        world.Templates.Add(UITestNetworkPage.k_name, UITestNetworkPage.Build);
        world.Templates.Add(nameof(BraskSupport) + "Debug", static owner => owner.Add<BraskSupport>().SupportEmailAddress = "help@example.com");
        providers.Use<IEventSink>(new EventLog(world));
    }

    /// <summary>For tests without a player: everything is answered automatically.</summary>
    public static void AnswerForPlayer(World world)
    {
        var providers = world.Own<Providers>();
        if (providers.Find<IBilling>() is LocalShop shop) shop.Next = LocalShop.Answer.Sell;
        if (providers.Find<ISocialNetwork>() is TestNetwork network) network.Visitor = TestNetwork.Members[0];
    }
}
