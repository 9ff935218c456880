/*
 * Checks the way of a promotion from the request through the picture's download to the disk cache,
 * and who may be counted for seeing it. PromotionWeb plays the service and the picture's host, and
 * each test runs frames until a request reaches the expected state. Open starts a game in an empty
 * scene on a given data folder, so a test can restart it on the same files, and Dispatch sends a
 * request that stays good for an hour.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class CrossPromoTests
{
    [Theory]
    [InlineData("arrives", PromotionRequestState.HasConsumableResponse)]
    [InlineData("stalls", PromotionRequestState.ReturnedFailure)]
    [InlineData("is refused", PromotionRequestState.ReturnedFailure)]
    [InlineData("is missing", PromotionRequestState.ReturnedFailure)]
    [InlineData("is cut off", PromotionRequestState.ReturnedFailure)]
    [InlineData("is a page", PromotionRequestState.ReturnedFailure)]
    [InlineData("leads to a file", PromotionRequestState.ReturnedFailure)]
    [InlineData("finds no room", PromotionRequestState.ReturnedFailure)]
    public void Whatever_becomes_of_a_picture_nobody_waits_for_it_in_vain(string fate, PromotionRequestState expected)
    {
        using var folder = new TestFolder();
        string pictures = folder.FileOf("Promotions");
        // A file under the folder's name keeps the game from creating the folder, so the picture
        // can't be stored.
        if (fate == "finds no room") File.WriteAllText(pictures, "");
        using var game = Open(folder, new PromotionWeb(fate), out var web);
        // Holds the web back until both requests wait for the same picture, so that the sharing of
        // one download is really put to the test.
        var bothAsk = new TaskCompletionSource();
        web.Pause = bothAsk.Task;
        PromotionRequest boot = Dispatch(PromotionContext.Boot), button = Dispatch(PromotionContext.Button);
        var underway = game.World.Own<DispatchCache>().ActiveAssetRequests;
        // Two responders on one picture show that both have asked. A request that fails earlier
        // would never get there, so the completion of the first ends the wait as well.
        Patience.Await(() => boot.RequestComplete || underway.Values.Any(static picture => picture.RequestResponders.Count == 2), game.World.Frame);
        bothAsk.SetResult();
        Patience.Await(() => underway.Count == 0 && boot.RequestComplete && button.RequestComplete, game.World.Frame);
        Assert.Equal((expected, expected), (boot.State, button.State));
        int transfers = web.Asked.Count(asked => asked == "game.png");
        if (fate != "leads to a file") Assert.Equal(1, transfers);      // for both; that one may be refused before the second asks
        // A failed download must leave nothing behind, not even a partial file.
        Assert.Equal(fate == "arrives" ? 1 : 0, Directory.Exists(pictures) ? Directory.GetFiles(pictures).Length : 0);

        var again = Dispatch(PromotionContext.Boot);
        Patience.Await(() => again.State == expected, game.World.Frame);
        // A stored picture is used again without a transfer. A failure isn't remembered, so asking
        // again costs one more.
        Assert.Equal(fate == "arrives" ? 1 : transfers + 1, web.Asked.Count(asked => asked == "game.png"));
    }

    [Fact]
    public void What_nobody_has_seen_outlives_a_restart_until_it_is_too_old()
    {
        using var folder = new TestFolder();
        var clock = new TestClock();
        // Each round is a new start on the same folder: hours that have passed, the state in which
        // the request is found, and text that overwrites the cache file. The first finds nothing,
        // the second finds what the first saved, and the third, two hours on, finds it past its
        // one hour. The last two show that a damaged file is treated like an empty one and doesn't
        // hinder a new request.
        foreach (var (hours, state, damage) in (ReadOnlySpan<(int, PromotionRequestState?, string)>)[
            (0, null, ""), (0, PromotionRequestState.HasConsumableResponse, ""), (2, PromotionRequestState.Invalidated, ""),
            (0, null, "[{\"Request\": null}]"), (0, null, "[{}]")])
        {
            clock.Now += TimeSpan.FromHours(hours);
            if (damage != "") File.WriteAllText(folder.FileOf("039JHU1LKI09"), damage);
            using var game = Open(folder, new PromotionWeb(), out _, clock);
            CrossPromo.Get.InitCrossPromo();
            Assert.Equal(state, CrossPromo.Get.FindDispatchedPromotionRequest(PromotionContext.Boot, "")?.State);
            if (state == null)
            {
                var request = Dispatch(PromotionContext.Boot);
                Patience.Await(() => request.State == PromotionRequestState.HasConsumableResponse, game.World.Frame);
            }
            // This is what the next round finds on the disk.
            CrossPromo.Get.WriteRequestDispatchCacheToDisk();
        }
    }

    /// <summary>One that an earlier game has taken can't be shown, and is asked for again.</summary>
    [Fact]
    public void Only_the_latest_pictures_stay_on_the_disk()
    {
        using var folder = new TestFolder();
        var web = new PromotionWeb();
        using var game = Open(folder, web, out _);
        Directory.CreateDirectory(folder.FileOf("Promotions"));
        // Puts something unreadable where the first picture belongs. It must not be taken for a
        // stored picture, so all twelve addresses, the first included, have to be transferred.
        File.WriteAllText(PictureCache.PathOf("http://here/0.png")!, "no picture");
        for (int number = 0; number < 12; number++)
        {
            web.Promotion["assetUrl"] = $"http://here/{number}.png";
            var request = Dispatch(PromotionContext.Boot);
            Patience.Await(() => request.State == PromotionRequestState.HasConsumableResponse, game.World.Frame);
        }
        Assert.Equal(12, web.Asked.Count(static asked => asked.EndsWith(".png", StringComparison.Ordinal)));
        // Twelve pictures have come, but only ten files may stay.
        Assert.Equal(10, Directory.GetFiles(folder.FileOf("Promotions")).Length);
    }

    /// <summary>Neither what a service has promoted before the player went to another one, nor an answer that comes too late.</summary>
    [Fact]
    public void What_one_service_promotes_isnt_shown_at_another()
    {
        using var folder = new TestFolder();
        var web = new PromotionWeb();
        using var game = Open(folder, web, out _);
        // Whatever address is chosen, a fake connection is made, so no real one is tried.
        game.World.Own<ServiceAccess>().Connect = _ => new FakeService();
        var request = new CrossPromoRequest(PromotionContext.Button, "");
        Patience.Await(() => request.HasCampaign, game.World.Frame);
        web.Promotion["name"] = "A friend's game";
        // No frame runs between the two changes of service. An answer meant for the first of them
        // would therefore come when the player has already moved on, and must not be shown.
        game.World.Own<ServiceAccess>().Choose(new Uri("http://friend/"));
        EventRouter.Global.RouteEvent(GameEventCode.Service_Changed);
        web.Promotion["name"] = "Another friend's game";
        game.World.Own<ServiceAccess>().Choose(new Uri("http://other/"));
        EventRouter.Global.RouteEvent(GameEventCode.Service_Changed);
        // The request keeps its old campaign for a while, so the test waits for the name and not
        // just for any campaign.
        Patience.Await(() => request.Campaign!.RawPromotion.Name == "Another friend's game", game.World.Frame);
        Assert.StartsWith("http://other/", request.Campaign!.RawPromotion.AssetUrl, StringComparison.Ordinal);
    }

    [Fact]
    public void What_the_service_leaves_open_keeps_no_promotion_from_being_shown_and_saved()
    {
        using var folder = new TestFolder();
        // Both entries are present but null. The missing description has to become an empty text,
        // and the promotion must still be shown and saved.
        using var game = Open(folder, new PromotionWeb { Promotion = { ["promotionBehaviour"] = null, ["description"] = null } }, out _);
        var request = Dispatch(PromotionContext.Boot);
        Patience.Await(() => request.State == PromotionRequestState.HasConsumableResponse, game.World.Frame);
        Assert.Equal("", request.ResponseObject!.Promotion!.Description);
        CrossPromo.Get.WriteRequestDispatchCacheToDisk();
        Assert.True(File.Exists(folder.FileOf("039JHU1LKI09")));
    }

    [Theory]
    [InlineData(false, BraskAds.GDPRConsent.Given, "impression app, click app")]
    [InlineData(false, BraskAds.GDPRConsent.NotGiven, "")]
    [InlineData(false, BraskAds.GDPRConsent.Unknown, "")]
    [InlineData(true, BraskAds.GDPRConsent.Given, "")]
    public void Only_grown_ups_who_have_agreed_are_counted_by_others(bool isChild, BraskAds.GDPRConsent consent, string expected)
    {
        using var folder = new TestFolder();
        using var game = Open(folder, new PromotionWeb(), out _);
        var counter = new Counter();
        game.World.Own<Providers>().Use<ICrossPromoAttribution>(counter);
        BraskBackend.Get.IsForChildren = isChild;
        // Consent alone isn't enough: the last case agrees but is a child, and nothing may be
        // counted.
        BraskAds.Get.SetGDPRConsent(consent);
        var tracker = new CrossPromoStatTracker(new GetPromotionResponse(UseAppsFlyerAttributionTracking: true), new Promotion { AppId = "app" });
        tracker.TrackImpression();
        tracker.TrackClick();
        Assert.Equal(expected, string.Join(", ", counter.Heard));
        // Only a leading "id" is taken off. "diddle" has to stay whole, while trimming the letters
        // i and d would leave "le".
        Assert.Equal(("123", "diddle"), (CrossPromoStatTracker.WithoutPrefix("id123"), CrossPromoStatTracker.WithoutPrefix("diddle")));
    }

    private static HeadlessGame Open(TestFolder folder, PromotionWeb fake, out PromotionWeb web, TimeProvider? clock = null)
    {
        // Hands the fake back, so that a caller can create it within the call and still reach it.
        web = fake;
        return HeadlessGame.Open("Empty", new WorldSetup { DataFolder = folder.Path, Clock = clock ?? TimeProvider.System }, world =>
        {
            world.Scenes.Add("Empty", _ => { });
            fake.Join(world);
        });
    }

    private static PromotionRequest Dispatch(PromotionContext context)
    {
        var request = new PromotionRequest(context, "");
        // The hour given here is the age limit that the restart test exceeds by letting two hours
        // pass.
        CrossPromo.Get.DispatchPromotionRequest(request, TimeSpan.FromHours(1));
        return request;
    }

    private sealed class TestClock : TimeProvider
    {
        /// <summary>
        /// Moves only when a test sets it, so hours can pass without waiting.
        /// </summary>
        public DateTimeOffset Now { get; set; } = DateTimeOffset.UtcNow;

        public override DateTimeOffset GetUtcNow() => Now;
    }

    private sealed class Counter : ICrossPromoAttribution
    {
        public List<string> Heard { get; } = [];

        public void RecordImpression(string appId, string campaign) => Heard.Add($"impression {appId}");

        /// <summary>
        /// The link is never reported back; only the click itself is noted.
        /// </summary>
        public void RecordClick(string appId, string campaign, Action<string> linkGenerated) => Heard.Add($"click {appId}");
    }
}
