using Engine;

namespace BobbleRally;

/// <summary>
/// Lets the player copy details of the machine and the game that help with support, or send them by mail if the makers have an address.
/// </summary>
public sealed class UISupportPopup : PopupBase
{
    public const string k_name = "SupportPopup";

    internal static void Build(SceneObject owner)
    {
        const float Height = 78;
        bool canWrite = BraskSupport.Get.IsAvailable;
        var popup = owner.AddPopup<UISupportPopup>(600, 450, out var frame);
        frame.Title.Text = "SUPPORT_TITLE";
        frame.Poster("bulb");
        frame.AddBody().Text = canWrite ? "SUPPORT_BODY" : "SUPPORT_COPY";
        frame.AddFacts([("monitor", "SUPPORT_DETAILS")]);
        var back = Kit.Button("Cancel", Styles.Blue, "BUTTON_MENU", 28).Size(canWrite ? 150 : 200, Height);
        var copy = Kit.CopyButton(canWrite ? 28 : 32, BraskSupport.Get.Describe, canWrite ? Styles.Blue : Styles.Green).Size(canWrite ? 160 : 260, Height);
        var write = canWrite ? Kit.Button("Write", Styles.Green, "SUPPORT_WRITE", 28).Size(230, Height) : null;
        back.Clicked += popup.ClosePopup;
        write?.Clicked += popup.OnWriteClicked;
        Kit.Line(16, back, copy, write).In(frame.Content).At(Corner.Bottom, 0, 28, frame.Room, Height);
        popup.FirstSelectedUIObject = write ?? copy;
    }

    public override bool OnBackButton() => Handle(ClosePopup);

    public void OnWriteClicked() => Answer(() => Write());

    /// <summary>If there is no mail program, a popup shows the player everything that is needed to write elsewhere.</summary>
    public static void Write(Action? then = null)
    {
        var support = BraskSupport.Get;
        if (support.ShowConversation() == BraskEmail.EmailStatus.kSent)
        {
            then?.Invoke();
            return;
        }
        World.Current.Screen.Copy(support.Describe());
        Game.ShowNews("SUPPORT_TITLE", "~" + BraskCore.LocaliseFormat("SUPPORT_NO_MAIL", support.SupportEmailAddress), then, topic: "bulb");
    }
}
