namespace BobbleRally.Desktop;

internal static class NoticeBoards
{
    // Windows shows only notices of programs that it knows, and it knows this one of its own.
    private const string k_windowsToast = """
        $toasts = [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime];
        $page = $toasts::GetTemplateContent([Windows.UI.Notifications.ToastTemplateType]::ToastText02);
        $lines = $page.GetElementsByTagName('text');
        [void]$lines.Item(0).AppendChild($page.CreateTextNode($env:NOTICE_TITLE));
        [void]$lines.Item(1).AppendChild($page.CreateTextNode($env:NOTICE_TEXT));
        $sender = '{1AC14E77-02E7-4E5D-B744-2EB1AE5198B7}\WindowsPowerShell\v1.0\powershell.exe';
        $toasts::CreateToastNotifier($sender).Show([Windows.UI.Notifications.ToastNotification]::new($page))
        """;

    private const string k_appleScript = "on run notice\ndisplay notification (item 2 of notice) with title (item 1 of notice)\nend run";

    /// <param name="comeBack">The player has clicked on a notice; called on any thread.</param>
    public static INoticeBoard? OfThisSystem(Action comeBack) =>
        OperatingSystem.IsWindows() ? new ProgramBoard("powershell", ["-NoProfile", "-NonInteractive", "-Command", k_windowsToast], asArguments: false)
        : OperatingSystem.IsMacOS() ? new ProgramBoard("osascript", ["-e", k_appleScript], asArguments: true)
        : SessionBusBoard.Find(comeBack);
}
