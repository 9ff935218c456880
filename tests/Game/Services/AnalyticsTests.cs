using Engine;

namespace BobbleRally.Tests;

public sealed class AnalyticsTests
{
    [Theory]
    [InlineData(true, true, true)]
    [InlineData(false, true, false)]        // a child
    [InlineData(true, false, false)]        // hasn't agreed
    public void Only_who_is_grown_up_and_has_agreed_is_followed(bool isGrownUp, bool hasAgreed, bool isFollowed)
    {
        using var world = new World(new WorldSetup { Log = (_, _) => { } });
        using var visit = world.Enter();
        var clients = new Clients();
        var web = new Web();
        world.Own<Providers>().Use<IAnalyticsClients>(clients);
        world.Own<WebClient.Access>().Handler = web;
        // The space in "BR 1" is there to show the escaping: it has to come out as "tid=BR+1" in
        // the address.
        world.Resources.Add("analytics",
            new AnalyticsSettings { WebAddress = "https://stats.example.org", WebPropertyId = "BR 1", WebSampleRate = 1,
                CrashAddress = "https://stats.example.org/broken" });
        world.Own<Providers>().Use<ICrashReporter>(new Broken());
        var analytics = BraskAnalytics.Create();
        if (isGrownUp) analytics.InitAttribution();
        BraskAnalytics.StartSession();
        // Given before any consent, so this one must not reach the clients. Only the gift of 7
        // below, after the consent, may show up as "CurrencyGiven", which is why that name is
        // expected once and after "UserProperties".
        BraskAnalytics.LogCurrencyGiven("Premium", 5, "Gift", 0);
        if (hasAgreed) BraskAds.Get.SetGDPRConsent(BraskAds.GDPRConsent.Given);
        BraskAnalytics.LogUserUpdate(new OrderedDictionary<string, string> { ["Vehicle"] = "Big Rig", ["Level"] = "12", ["Coins"] = "300" });
        BraskAnalytics.LogCurrencyGiven("Premium", 7, "Gift", 0);
        BraskAnalytics.Log("Race.Finished", new OrderedDictionary<string, string> { ["NumSessions"] = "4", ["TrackName"] = "Forest 1", ["Time"] = "61" });
        int frames = 0;
        // Somebody followed is waited for until four requests have gone out. For the others there
        // is nothing to wait for, so about a hundred frames pass to give a wrongly sent request
        // the time to appear.
        Patience.Await(() => isFollowed ? web.Asked.Count >= 4 : ++frames > 100, world.Frame);
        // The session was started before the consent and still has to be told once it is given.
        // "Race.Finished" is missing from the list because it goes to the web but not to the
        // provider that Clients listens for.
        Assert.Equal(isFollowed ? ["StartSession", "UserProperties", "CurrencyGiven"] : [], clients.Told);
        // "Race.Finished" is split at the dot into category and action. The track becomes the
        // label, the time becomes the value, and then all parameters follow in the order in which
        // they were given.
        if (!isFollowed) Assert.Empty(web.Asked);
        else Assert.Contains(web.Asked,
            address => address.EndsWith("&t=event&ec=Race&ea=Finished&el=Forest+1&ev=61&p.NumSessions=4&p.TrackName=Forest+1&p.Time=61",
                StringComparison.Ordinal));
        // A user update takes "Vehicle" as label and "Level" as value. The address must end there,
        // so the coins are not passed on.
        if (isFollowed) Assert.Contains(web.Asked,
            address => address.EndsWith("&t=event&ec=Game&ea=UserUpdate&el=Big+Rig&ev=12", StringComparison.Ordinal) && address.Contains("/collect?v=1&ul=")
                && address.Contains("&tid=BR+1&"));
        Assert.Equal(isFollowed ? 1 : 0, web.Asked.Count(address => address == "https://stats.example.org/broken"));
    }

    [Fact]
    public void Payloads_take_their_values_from_live_components_and_never_include_themselves_for_good()
    {
        var log = new List<string>();
        using var world = new World(new WorldSetup { Log = (kind, text) => log.Add($"{kind}: {text}") });
        using var visit = world.Enter();
        world.Resources.Add("analytics", new AnalyticsSettings { UsesPayloads = true });
        // Each section is an event, and "#" takes in the section of that name. "Race" and "Common"
        // include each other, so the reading has to break the circle. A path in brackets calls a
        // method, one without reads a property. The comma after the first "#" is deliberate too:
        // the reader must put up with it.
        world.Resources.Add("BraskAnalytics_PayloadConfig", """
            {
                "Race": {
                    "Own": "Garage.Door.Colour",
                    "Common": "#",
                },
                "Common": {
                    "Size": "[Garage.Door.GetSize]",
                    "Own": "Garage.Door.Number",
                    "Number": "Garage.Door.Number",
                    "Broken": "Garage.Door.Fails",
                    "Race": "#"
                }
            }
            """);
        world.Create("Garage", garage => garage.Add<Door>());
        BraskAnalytics.Create();
        // What the caller passes in stays. "Own" is in both sections, and the event's own "red"
        // wins over the included one. "Number" gives no text and "Broken" throws, so both are left
        // out without spoiling the rest.
        Assert.Equal(new() { ["Told"] = "before", ["Own"] = "red", ["Size"] = "wide" }, BraskAnalytics.GetPayload("Race", new() { ["Told"] = "before" }));
        Assert.Equal(2, log.Count(line => line.StartsWith("Error: ", StringComparison.Ordinal)));
    }

    /// <summary>
    /// The paths in the JSON above reach these members by name, so a renamed member has to be
    /// renamed there as well.
    /// </summary>
    private sealed class Door : Component
    {
        public string Colour => "red";
        public int Number => 5;         // no text
        public string Fails => throw new InvalidOperationException();
        public string GetSize() => "wide";
    }

    private sealed class Broken : ICrashReporter
    {
        public string LastStory => "It broke.";
        public void Log(string line) { }
    }

    private sealed class Web : HttpMessageHandler
    {
        /// <summary>
        /// Requests may be sent from other threads while the test counts them, hence a concurrent
        /// queue.
        /// </summary>
        public System.Collections.Concurrent.ConcurrentQueue<string> Asked { get; } = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // AbsoluteUri keeps the address escaped, which the comparisons in the test depend on.
            Asked.Enqueue(request.RequestUri!.AbsoluteUri);
            return Task.FromResult(new HttpResponseMessage());
        }
    }

    private sealed class Clients : IAnalyticsClients
    {
        public List<string> Told { get; } = [];

        public void StartSession(EAnalyticsProvider provider) { }
        public void EndSession(EAnalyticsProvider provider) { }
        public void SetUserId(string userID) { }
        public void LogRevenue(double dRevenue) { }
        public void SetUserProperties(IReadOnlyDictionary<string, string> parameters) => Told.Add("UserProperties");

        public void Log(EAnalyticsProvider provider, string sEventName, IReadOnlyDictionary<string, string> parameters)
        {
            // An event may be logged once for each provider. Noting a single provider keeps the
            // list free of repetitions.
            if (provider == EAnalyticsProvider.k_eAmplitude) Told.Add(sEventName);
        }
    }
}
