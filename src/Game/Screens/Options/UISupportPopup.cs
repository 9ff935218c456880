using Engine;

namespace BobbleRally;

/// <summary>
/// Shows details of the machine and the game that help with support. The player can copy them, or send them by mail if the makers have an address.
/// </summary>
public sealed class UISupportPopup : PopupBase
{
    public const string k_name = "SupportPopup";

    private const float k_width = 642;
    private const int k_brief = 12;     // letters: two such facts fit side by side

    internal Label[] m_columns = [];

    internal static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UISupportPopup>(k_width, 516, out var frame);
        frame.Title.Text = "SUPPORT_TITLE";
        frame.Poster("bulb");
        Kit.Text(BraskSupport.Get.IsAvailable ? "SUPPORT_BODY" : "SUPPORT_COPY", 27, Styles.Dark).In(frame.Content).At(Corner.Top, 0, 50, 600, 64);
        var tag = Kit.Panel("Tag", Styles.Note).In(frame.Content).At(Corner.Top, 0, 106, 600, 226);
        popup.m_columns = [AddColumn(tag, 18, Styles.DarkQuiet), AddColumn(tag, 128, Styles.Dark), AddColumn(tag, 322, Styles.DarkQuiet), AddColumn(tag, 428, Styles.Dark)];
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
        // Some names go on in brackets, with the versions of all their parts: only a copy has them.
        string[][] facts = [.. BraskSupport.Get.Describe().Split('\n').Select(static fact => fact.Split(" (")[0].Split(": ", 2))];
        var pairs = facts.Where(IsBrief).Chunk(2).Select(static pair => pair.SelectMany(static fact => fact).ToArray());
        string[][] rows = [.. facts.Where(static fact => !IsBrief(fact)), .. pairs];
        for (int i = 0; i < m_columns.Length; i++) m_columns[i].Text = string.Join('\n', rows.Select(row => row.ElementAtOrDefault(i)));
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

    private static bool IsBrief(string[] fact) => fact[^1].Length <= k_brief;

    private static Label AddColumn(Panel tag, float x, TextStyle style)
    {
        var column = Kit.Text("", Styles.SmallSize, style, "Column").In(tag).At(Corner.Left, x, 0, 586 - x, 216);
        column.Align = Align.Start;
        return column;
    }
}
