// What the game asks of the system itself: notices, mails, pages and the clipboard. Without a window nobody is there to see any of it, so
// then only what must never happen is tried.
using System.Collections;
using Engine;

namespace BobbleRally.Testing;

/// <summary>Each notice has a number of its own, and can be taken back, also twice.</summary>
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

/// <summary>A page opens in the browser, and nothing else that a system would open or run.</summary>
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
        if (World.Screen.HasWindow)
            AssertTrue(BraskEmail.Send("nobody@example.com", "A test & more", "Two lines,\nthe second with ä.") == BraskEmail.EmailStatus.kSent,
                "There is no mail program.");
        yield break;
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
