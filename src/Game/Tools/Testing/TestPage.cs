using Engine;

namespace BobbleRally.Testing;

/// <summary>Fills the window of a test scene: a title, room for the controls, and messages below.</summary>
internal sealed class TestPage : Component
{
    private const int k_lines = 5, k_belowPopups = ScreenManager.kScreenSpaceCameraPopupsSortingOrder - 1;

    private readonly Queue<string> m_said = new();
    private Label m_log = null!;

    /// <summary>1240 x 520 units. Its upper left corner is the origin.</summary>
    public Box Room { get; private set; } = null!;

    public static TestPage Open(World world, string name)
    {
        var page = Kit.Canvas(name, k_belowPopups).Owner.Add<TestPage>();
        var title = Kit.Title(name, 36);
        page.Room = Interface.New<Box>("Room");
        page.m_log = Kit.Text("", 17, Styles.LightQuiet, "Log");
        page.With(
            Kit.Panel("Back", PanelStyle.Flat(0x24305c, 0)).Fill(),
            title.At(Corner.TopLeft, 24, 14, 700, 46),
            page.Room.At(Corner.TopLeft, 20, 72, 1240, 520),
            Kit.Panel("Log back", Styles.Groove).At(Corner.BottomLeft, 20, 12, 1240, 108),
            page.m_log.At(Corner.BottomLeft, 34, 16, 1212, 100));
        title.Align = Align.Start;
        page.m_log.Align = Align.Start;
        page.m_log.AlignAlong = Align.End;
        return page;
    }

    /// <summary>Shows a message, and logs it.</summary>
    public static void Say(string text, LogKind kind = LogKind.Plain)
    {
        var world = World.Current;
        world.Log(kind, text);
        if (world.Find<TestPage>() is not { } page) return;
        page.m_said.Enqueue(text.ReplaceLineEndings(" "));
        if (page.m_said.Count > k_lines) page.m_said.Dequeue();
        page.m_log.Text = string.Join('\n', page.m_said);
    }
}
