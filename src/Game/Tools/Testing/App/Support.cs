/*
 * Shows the details that the support service describes, and opens its conversation on request,
 * reporting the result on the test page.
 */
using Engine;

namespace BobbleRally.Testing;

/// <summary>Writes a mail to the makers, and shows the details that it contains.</summary>
internal sealed class Support : TestAppScreen
{
    private Label m_metadata = null!;

    protected override void OnCreated()
    {
        Show(
            TestParts.Row(TestParts.Press("Describe", Describe), TestParts.Press("ShowConversation", ShowConversation)),
            m_metadata = TestParts.Text("Metadata", width: 900).Size(900, 380));
        m_metadata.AlignAlong = Align.Start;
    }

    /// <summary>
    /// Both buttons reach the service through Get, so it is created as the screen starts, before
    /// either can be pressed.
    /// </summary>
    protected override void OnStarted() => BraskSupport.Create();

    private void Describe() => m_metadata.Text = BraskSupport.Get.Describe();

    private static void ShowConversation() => TestPage.Say($"{BraskSupport.Get.ShowConversation()}");
}
