using Engine;

namespace BobbleRally;

/// <summary>
/// Shows details of the machine and the game that help with support. The player can copy them, or send them by mail if the makers have an address.
/// </summary>
public sealed class UISupportPopup : PopupBase
{
    public const string k_name = "SupportPopup";

    private const float k_width = 642;

    internal Label m_details = null!;

    internal static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UISupportPopup>(k_width, 490, out var frame);
        frame.Title.Text = "SUPPORT_TITLE";
        frame.Poster("bulb");
        Kit.Text(BraskSupport.Get.IsAvailable ? "SUPPORT_BODY" : "SUPPORT_COPY", 27, Styles.Dark).In(frame.Content).At(Corner.Top, 0, 50, 600, 64);
        var card = Kit.Panel("Card", Styles.Note).In(frame.Content).At(Corner.Top, 0, 118, 600, 186);
        var photo = Kit.Slot(Styles.Yellow, 18).In(card).At(Corner.Left, 16, 1, 104, 104);
        PlayerFace.Icon("Face").In(photo).Fill(5);
        popup.m_details = Kit.Text("", Styles.SmallSize, Styles.Dark, "Details").In(card).At(Corner.Right, 14, 0, 448, 170);
        popup.m_details.Align = Align.Start;
        var cancel = Kit.Button("Cancel", Styles.Blue, "BUTTON_MENU", 28).Size(180, 76);
        var copy = Kit.CopyButton(28, BraskSupport.Get.Describe, BraskSupport.Get.IsAvailable ? Styles.Blue : Styles.Green).Size(200, 76);
        var write = Kit.Button("Write", Styles.Green, "SUPPORT_WRITE", 28).Size(220, 76);
        write.Owner.SetActive(BraskSupport.Get.IsAvailable);
        cancel.Clicked += popup.ClosePopup;
        write.Clicked += popup.OnWriteClicked;
        Kit.Line(20, cancel, copy, write).In(frame.Content).At(Corner.Bottom, 0, 28, frame.Room, 76);
        popup.FirstSelectedUIObject = write.Owner.IsSwitchedOn ? write : copy;
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_details.Text = BraskSupport.Get.Describe().Replace(": ", ":\u00a0", StringComparison.Ordinal).Replace("\n", "\u00a0· ", StringComparison.Ordinal);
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
