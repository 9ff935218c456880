// Tests what the game needs from the system itself: notifications, mails, web pages and the clipboard. Without a window, only what must
// never happen is tested.
using System.Collections;
using Engine;

namespace BobbleRally.Testing;

/// <summary>Each notification has its own id, and can be cancelled, even twice.</summary>
[PlatformTest]
internal sealed class NoticeTest : PlatformTest
{
    private const long k_hour = 3600;

    protected override IEnumerator Test()
    {
        if (World.Own<Providers>().Find<ILocalNotifications>() is not { IsAvailable: true } notices) yield break;
        int[] numbers = [notices.Schedule(k_hour, "One", ""), notices.Schedule(k_hour, "Two", "")];
        foreach (int number in numbers.Append(numbers[0])) notices.Cancel(number);
        AssertTrue(numbers[0] != numbers[1], "Two notices have the same number.");
    }
}

/// <summary>Web pages open in the browser; anything else that the system could open or run is refused.</summary>
[PlatformTest]
internal sealed class BrowserTest : PlatformTest
{
    protected override IEnumerator Test()
    {
        foreach (string address in (string[])["", "example.com", "file:///etc/passwd", "javascript:alert(1)"])
            AssertFalse(Machine.Open(address), $"\"{address}\" is opened.");
        if (World.Screen.HasWindow) AssertTrue(Machine.Open("https://example.com"), "There is no browser.");
        yield break;
    }
}

[PlatformTest]
internal sealed class MailTest : PlatformTest
{
    protected override IEnumerator Test()
    {
        if (!World.Screen.HasWindow) yield break;
        var status = BraskEmail.Send("nobody@example.com", "A test & more", "Two lines,\nthe second with ä.");
        AssertTrue(status == BraskEmail.EmailStatus.kSent, "There is no mail program.");
    }
}

[PlatformTest]
internal sealed class ClipboardTest : PlatformTest
{
    protected override IEnumerator Test()
    {
        const string Text = "Bobble Rally ä 3";
        World.Screen.Copy(Text);
        AssertTrue(World.Screen.Paste() == Text, "What has been copied isn't there.");
        yield break;
    }
}
