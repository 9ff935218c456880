using Engine;

namespace BobbleRally;

/// <summary>
/// A debug panel made of the game's own widgets, for scenes that consist of them. A section builds what it shows once, when it is first opened:
/// <c>DebugPanelNew.RegisterSection("Sounds", 90, () => Kit.Switch("Mute").In(DebugPanelNew.Content))</c>
/// </summary>
public sealed class DebugPanelNew : BraskSingleton<DebugPanelNew>
{
    public delegate void ContructUICallback();

    private const int k_aboveAll = 9_500;

    private List<DebugSection> m_debugSections = [];
    private Group m_mainButton = null!;
    private Label m_mainButtonText = null!;
    private Panel m_panel = null!;
    private Stack m_scrollContent = null!;
    private Stack? m_content;
    private bool m_isVisible;

    [ForPhones] public static event DebugPanel.OnDebugVisiblityChanged? VisibilityChanged
    {
        add => World.Current.Own<Listeners>().Changed += value;
        remove => World.Current.Own<Listeners>().Changed -= value;
    }

    public static bool IsOpen => Exists && Get.m_isVisible;

    /// <summary>Where the present section adds its widgets.</summary>
    public static Stack Content => Get.m_content ?? throw new InvalidOperationException("No section is being built.");

    public DebugPanel.SortOrder Order { get; set; } = DebugPanel.SortOrder.Priority;

    /// <summary>Without a panel, the section is ignored. One that is added later appears the next time the panel is shown.</summary>
    public static void RegisterSection(string name, int priority, ContructUICallback callback)
    {
        if (!Exists) return;
        var panel = Get;
        panel.m_debugSections = DebugPanel.Sort([.. panel.m_debugSections, new DebugSection(name, priority, callback)], panel.Order);
    }

    [ForPhones] public static void UnregisterSection(string sName)
    {
        if (!Exists || Get.m_debugSections.Find(section => section.Name == sName) is not { } section) return;
        Get.m_debugSections.Remove(section);
        section.Root?.Owner.Destroy();
    }

    /// <summary>Works only if the panel has been opened with its button.</summary>
    [ForPhones] public static void Show(bool show)
    {
        if (IsOpen) Get.OnShow(show);
    }

    public void OnToggleMenu() => OnShow(!m_isVisible);

    /// <summary>Opens the section, or closes it.</summary>
    public void OnItemSelection(int index)
    {
        var section = m_debugSections[index];
        if (section.Content is { } content)
        {
            content.Owner.SetActive(!content.Owner.IsSwitchedOn);
            return;
        }
        m_content = section.Content = Rows("Content").In(section.Root!);
        section.Callback();
        m_content = null;
    }

    protected override void OnCreated()
    {
        Create();
        var canvas = Kit.Canvas("DebugPanelNew", k_aboveAll).In(this);
        m_panel = Kit.Window("Debug panel").In(canvas).At(Corner.TopRight, 12, 64, 520, 580);
        Kit.List("Sections", out m_scrollContent).In(m_panel).Fill(14);
        m_scrollContent.Padding = 12;
        var button = Kit.Button("Debug menu", Styles.Purple, "Debug", 22).In(canvas).At(Corner.TopRight, 12, 10, 130, 46);
        button.Clicked += OnToggleMenu;
        m_mainButton = button.Owner.Add<Group>();
        m_mainButtonText = button.Owner.Require<ButtonLook>().Caption!;
        m_panel.Owner.SetActive(false);
    }

    // After it has been closed, its button is invisible, so that it isn't in the way of pictures, but it can still be pressed.
    private void OnShow(bool show)
    {
        m_isVisible = show;
        if (show) BuildMissing();
        m_mainButton.Alpha = show ? 1 : 0;
        m_mainButtonText.Text = show ? "Close" : "Debug";
        m_panel.Owner.SetActive(show);
        World.Own<Listeners>().Changed?.Invoke(show);
    }

    private void BuildMissing()
    {
        for (int place = 0; place < m_debugSections.Count; place++)
        {
            var section = m_debugSections[place];
            section.Root ??= Build(section).In(m_scrollContent);
            section.Root.Owner.SetSiblingIndex(place);
        }
    }

    private Stack Build(DebugSection section)
    {
        var button = Kit.Button(section.Name, Styles.Blue, section.Name, 24).Size(0, 54);
        button.Clicked += () => OnItemSelection(m_debugSections.IndexOf(section));
        return Rows(section.Name).With(button);
    }

    private static Stack Rows(string name)
    {
        var rows = Kit.Column(8);
        rows.Owner.Name = name;
        rows.FitsContent = true;
        return rows;
    }

    private sealed record DebugSection(string Name, int Priority, ContructUICallback Callback) : DebugPanel.ISection
    {
        /// <summary>The section's button with the content below it. Null until the panel has been shown.</summary>
        public Stack? Root { get; set; }
        public Stack? Content { get; set; }
    }

    private sealed class Listeners
    {
        public DebugPanel.OnDebugVisiblityChanged? Changed { get; set; }
    }
}
