/*
 * Checks the popup that advertises another game: when it appears, what it reports to the web and
 * to analytics, and when it can be closed. OpenHome starts a game with a fake web and a fake
 * service and brings it to the home screen, as a child, a newcomer or an experienced player. The
 * web's answers arrive in real time, so the tests wait for them with Patience while frames go by.
 * Film takes the place of the video player and lets a test set the playing time.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class PromotionPopupTests
{
    [Theory]
    [InlineData("Escape", "promoImpression 7")]
    [InlineData("Enter", "promoImpression 7")]          // who has just wanted to press something else only closes it
    [InlineData("Confirm", "promoClicked 7, promoImpression 7")]
    [InlineData("Photo", "promoClicked 7, promoImpression 7")]
    public void After_a_start_another_game_shows_once(string answer, string told)
    {
        using var folder = new TestFolder();
        using var game = OpenHome(folder, out var web);
        var story = new Story();
        game.World.Own<Providers>().Use<IEventSink>(story);
        // The query is evaluated anew at each Contains, so it also finds events that come after
        // this line. Each entry is the event's name followed by its first five values.
        var events = story.Events.Select(told => $"{told.Name} {string.Join(' ', told.Values.Take(5).Select(value => value.Value))}");
        Patience.Await(() => Game.ScreenManager.IsPopupShowing, game.World.Frame);
        game.Run(1.5);
        Assert.NotNull(Game.GameCamera!.Camera.Target);         // the world behind the popup stands still
        if (answer is "Confirm" or "Photo") game.Click(game.World.FindObject(answer)!);
        else game.Tap(Enum.Parse<Key>(answer));
        game.Run(0.5);
        Assert.False(Game.ScreenManager.IsPopupShowing);
        Assert.Null(Game.GameCamera!.Camera.Target);
        // They are on their way at the same time, so either may come first.
        Patience.Await(() => string.Join(", ", web.Asked.Where(asked => asked.EndsWith(" 7", StringComparison.Ordinal)).Order()) == told, game.World.Frame);
        // Closing the popup with a key must not be reported as a click.
        Assert.Equal(answer is "Confirm" or "Photo", events.Contains("promoButtonClickthrough FALSE Other game InterstitialStoreRedirect StaticImage 7"));
        // In this test, the link points to a file, which the game must refuse to open.
        Assert.Equal(answer is "Confirm" or "Photo", game.Log.Exists(line => line.EndsWith("is no page of a store.", StringComparison.Ordinal)));

        var home = game.Find<UIHomeScreen>();
        // Like a second visit to the home screen in the same session: the popup must not come
        // again by itself.
        home.InitHomeScreen();
        game.Run(1);
        Assert.False(Game.ScreenManager.IsPopupShowing);
        game.Click(home.m_xpromoButton.Owner);              // the button shows the game again
        game.Run(0.5);
        Assert.Equal(nameof(UIXPromoPopup), Game.ScreenManager.TopPopupName);
        Assert.Contains("promoButtonPushed FALSE Other game InterstitialStoreRedirect StaticImage 7", events);
    }

    /// <summary>
    /// Each case has a single reason against the popup: a child, a newcomer, or an empty page.
    /// </summary>
    [Theory]
    [InlineData(true, false, "https://example.com")]
    [InlineData(false, true, "https://example.com")]
    [InlineData(false, false, "")]
    public void Neither_children_nor_newcomers_hear_of_it_nor_anybody_of_a_game_that_has_no_page(bool isChild, bool isNew, string page)
    {
        using var folder = new TestFolder();
        using var game = OpenHome(folder, out var web, isChild, isNew, page);
        // That nothing appears can only be shown by waiting. The pauses give the web at least half
        // a second of real time in which an unwanted popup could come.
        for (int i = 0; i < 100; i++)
        {
            game.World.Frame();
            Thread.Sleep(5);
        }
        Assert.False(Game.ScreenManager.IsPopupShowing || game.Find<UIHomeScreen>().m_xpromoButton.Owner.IsActive);
        // For a child it isn't enough to hide the popup. Nothing may even be asked.
        Assert.True(!isChild || web.Asked.IsEmpty);
    }

    /// <summary>
    /// A step is a time in milliseconds and whether the close button is there then. With 3 seconds
    /// it appears at 3000 and stays, and with 0 the limit is 5000.
    /// </summary>
    [Theory]
    [InlineData(0, "4999:closed 5000:open")]
    [InlineData(3, "2999:closed 3000:open 9000:open")]
    public void A_film_counts_when_enough_of_it_has_run(int seconds, string story)
    {
        using var folder = new TestFolder();
        var film = new Film();
        // As a child's game asks the web for nothing by itself, the one request found below must
        // come from the popup.
        using var game = OpenHome(folder, out var web, isChild: true, isNew: false);
        // Has to be in place before the popup opens and looks for a player.
        game.World.Own<Providers>().Use<IMediaPlayer>(film);
        var promotion = new Promotion { Id = "7", AssetUrl = "http://here/film.mp4", MinimumImpressionSeconds = seconds };
        Game.ScreenManager.OpenPopup(UIXPromoPopup.k_name, new UIXPromoPopup.XPromoPopupData(promotion, new GetPromotionResponse(promotion)));
        game.Run(0.5);
        foreach (string step in story.Split(' '))
        {
            film.RunTo(long.Parse(step.Split(':')[0], null));
            Assert.Equal(step.EndsWith("open", StringComparison.Ordinal), game.Find<UIXPromoPopup>().m_dismissButton.Owner.IsActive);
        }
        Patience.Await(() => !web.Asked.IsEmpty, game.World.Frame);
        Assert.Equal(["promoImpression 7"], web.Asked);
        // A film that fails must not leave the player in front of an empty popup.
        film.Break();
        game.Run(0.5);
        Assert.False(Game.ScreenManager.IsPopupShowing);
    }

    /// <summary>
    /// The first address that isn't empty wins, in the order of the arguments.
    /// </summary>
    [Theory]
    [InlineData("apple", "android", "amazon", "apple")]
    [InlineData("", "android", "amazon", "android")]
    [InlineData("", "", "amazon", "amazon")]
    public void A_desktop_opens_whichever_shops_page_there_is(string apple, string android, string amazon, string opened) =>
        Assert.Equal(opened, StoreLinks.Choose(apple, android, amazon));

    private static HeadlessGame OpenHome(TestFolder folder, out PromotionWeb web, bool isChild = false, bool isNew = false, string? page = null)
    {
        var fake = new PromotionWeb();
        var service = new FakeService();
        web = fake;
        // Without a page, the fake promotion keeps the address that it has.
        if (page != null) fake.Promotion["appleStoreUrl"] = page;
        var game = HeadlessGame.Open(GameScenes.First, new WorldSetup { DataFolder = folder.Path }, world =>
        {
            fake.Join(world);
            service.Join(world);
            // With this answer stored, the age gate is left out and the game gets to the home
            // screen, for which the loop below waits.
            world.Preferences.SetInt("IsChild", isChild ? 1 : 0);
        });
        while (game.World.Find<ScreenManager>()?.TopScreen is not UIHomeScreen) game.World.Frame();
        // Without these three steps the player still counts as a newcomer, who sees no promotion.
        if (!isNew)
        {
            UITutorialPopup.SetShown(0, 1);
            UITutorialPopup.SetShown(1, 1);
            Game.Player.IsFirstTimeUser = false;
        }
        // A child's game never sends this request, so waiting for it would not end well.
        Patience.Await(() => isChild || fake.Asked.Contains("getPromotions"), game.World.Frame);
        // The home screen was built before the player's state was changed above, so it has to look
        // again.
        game.Find<UIHomeScreen>().InitHomeScreen();
        return game;
    }

    private sealed class Film : IMediaPlayer
    {
        /// <summary>
        /// Nothing here ever raises this event, so its subscribers aren't kept.
        /// </summary>
        public event Action? OnPlaybackComplete { add { } remove { } }
        public event Action<long>? TimeChanged;
        public event Action? Failed;

        /// <summary>
        /// Subscribers are called before this returns, so a test can check the popup right away
        /// without running a frame.
        /// </summary>
        public void RunTo(long milliseconds) => TimeChanged?.Invoke(milliseconds);
        public void Break() => Failed?.Invoke();
        public void Play(string path, Picture target, bool loop, bool muteAudio) { }
        public void Pause() { }
        public void Resume() { }
        public void Stop() { }
    }
}
