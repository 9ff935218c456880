/*
 * Checks what an invitation is worth from its text to the player's game. Invitation.Find is tried
 * on single messages, the service's web page is read as a browser would read it, and Visitor plays
 * a game that accepts invitations. Visitors opened one after the other on the same folder show
 * what a game remembers between two starts, so the first must be disposed before the second
 * begins.
 */
using System.Text.RegularExpressions;

namespace BobbleRally.Tests;

/// <summary>A game that has only been unpacked finds the way to a friend's service, and back.</summary>
public sealed partial class InvitationTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case finds the saved game
    /// of another.
    /// </summary>
    private readonly string m_folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName;

    [Fact]
    public async Task An_invitation_leads_to_the_friend_and_nothing_is_lost_on_the_way_there_and_back()
    {
        await using var host = await Host.Programs.Start(1);
        using var ben = host.Enter("Ben");
        string code = FriendCode().Match(ben.Ask("WakeUp", """{"clientInformation": {"version": 0}}""")).Groups[1].Value;
        // The host gives its address as ws, while invitations are written with http. Only the
        // scheme changes, the port stays.
        var place = new UriBuilder(host.Address) { Scheme = "http" }.Uri;

        using (var anna = new Visitor(m_folder))
        {
            Assert.False(ServiceMove.HasOthers);
            Game.Currency.AddToBalance(new(Currency.k_premium, 5), logAnalytics: false, isPurchase: false);
            anna.Accept($"Race me! {new Invitation(place, code)}");
            anna.WaitFor<UIFriendAddedPopup>();
            Assert.Contains("Ben", ((UIFriendAddedPopup)Game.ScreenManager.TopPopup!).BodyText!.Text);
            Assert.Equal(place, ServiceMove.Place);
            anna.Run(seconds: 2);
        }
        // Ben sees a challenger only if the friendship has reached his service, not just Anna's
        // popup.
        Assert.Contains("opponentName", ben.Ask("GetChallengers", "{}"));
        using (var anna = new Visitor(m_folder))
        {
            Assert.Equal(place, ServiceMove.Place);
            Game.Currency.AddToBalance(new(Currency.k_premium, 2), logAnalytics: false, isPurchase: false);
            anna.Run(seconds: 2);
            anna.GoHome();
            // The service inside still has the old saved game. The player isn't asked which one to keep.
            Assert.False(BraskPlayerPrefs.ConflictInProgress);
            // The 5 from the first visit and the 2 from the second make 7. Less would mean that a
            // move had lost one of them, and the null place means home.
            Assert.Equal((null, 7), (ServiceMove.Place, Currency.GetBalance(Currency.k_premium)));
        }
    }

    [Fact]
    public void Where_nobody_answers_the_player_stays_at_home()
    {
        using var anna = new Visitor(m_folder);
        string code = Game.FriendCode;
        anna.Accept("http://127.0.0.1:9/ABCD2345");
        // The popup and the place are checked in one condition, because the game needs some frames
        // to give up.
        anna.Wait(() => Game.ScreenManager.TopPopup is UIConfirmationPopup { BodyText.Text: var text }
            && text == BraskCore.LocaliseFormat("INVITATION_SILENT", "127.0.0.1") && ServiceMove.Place == null);
        // The old friend code shows that the game is connected to its own service again.
        anna.Wait(() => Game.FriendCode == code);
        Assert.Null(ServiceMove.RememberedPlace(anna.World));
    }

    /// <summary>
    /// Codes are put in capitals, and text after the code is cut off. Without a scheme, http and
    /// port 14850 are added; with one, a missing port stays missing. A code without an address
    /// gives null, as does a longer path.
    /// </summary>
    [Theory]
    [InlineData("http://192.168.0.10:14850/ABCD2345", "http://192.168.0.10:14850/ABCD2345")]
    [InlineData("Come to\nhttps://rally.example.org/abcd2345.", "https://rally.example.org/ABCD2345")]
    [InlineData("http://192.168.0.10:14850/ABCD2345から来てね", "http://192.168.0.10:14850/ABCD2345")]
    [InlineData("http://192.168.0.10/ABCD2345http://192.168.0.10/ABCD2345", "http://192.168.0.10/ABCD2345")]
    [InlineData("192.168.0.10/ABCD2345", "http://192.168.0.10:14850/ABCD2345")]
    [InlineData("rally.example.org", "http://rally.example.org:14850/")]
    [InlineData("http://[fd00::1]:14850", "http://[fd00::1]:14850/")]
    [InlineData("https://example.org/watch/ABCD2345", null)]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("http://\u0301\u00dfFnhe", null)]
    [InlineData("ABCD2345", null)]
    [InlineData("See you at 5.30", null)]
    public void Invitations_are_found_in_what_friends_write(string text, string? expected) => Assert.Equal(expected, Invitation.Find(text)?.ToString());

    [Fact]
    public async Task A_browser_that_opens_an_invitation_explains_it_in_the_language_of_its_reader()
    {
        await using var host = await Host.Programs.Start(1);
        // No page exists for "xx", so the next choice counts, and de-AT has to lead to "de".
        using var web = new HttpClient { DefaultRequestHeaders = { { "Accept-Language", "xx,de-AT;q=0.8" } } };
        string address = $"http://{host.Address.Authority}/ABCD2345", page = await web.GetStringAsync(address, TestContext.Current.CancellationToken);
        Assert.Contains($"<code>{address}</code>", page);
        Assert.Contains("<html lang=\"de\">", page);
    }

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [GeneratedRegex("\"friendCode\":\"(\\w+)\"")]
    private static partial Regex FriendCode();
}
