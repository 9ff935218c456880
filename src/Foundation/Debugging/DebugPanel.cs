// The developers' panel: it slides down over the game, and every part of the game may have a section on it. A player's
// game has no panel: sections may be registered there all the same, and are dropped.
//   DebugPanel.Drawing   the panel itself
using Engine;

namespace BobbleRally;

public sealed partial class DebugPanel : BraskSingleton<DebugPanel>
{
    public delegate void RenderDebugGUI();

    public delegate void OnDebugVisiblityChanged(bool isVisible);

    public enum SortOrder { Priority, InitOrder, Title }

    private List<DebugSection> m_debugSections = [];
    private SceneObject? m_eventSystem;
    private bool m_isVisible;

    [ForPhones] public static event OnDebugVisiblityChanged? VisibilityChanged
    {
        add => World.Current.Own<Listeners>().Changed += value;
        remove => World.Current.Own<Listeners>().Changed -= value;
    }

    public static bool IsOpen => Exists && Get.m_isVisible;

    public SortOrder Order { get; set; } = SortOrder.Priority;

    /// <summary>Lower priorities come first; two sections may have the same name. A component's section goes with it.</summary>
    public static void RegisterSection(string sName, int nPriority, RenderDebugGUI callback)
    {
        if (!Exists) return;
        var panel = Get;
        // A stage that is gone would otherwise stay in memory until somebody opens the panel.
        var others = panel.m_debugSections.Where(static section => !section.IsGone);
        panel.m_debugSections = Sort([.. others, new DebugSection(sName, nPriority, callback)], panel.Order);
    }

    public static void UnregisterSection(string sName)
    {
        if (!Exists) return;
        var sections = Get.m_debugSections;
        if (sections.FindIndex(section => section.Name == sName) is >= 0 and var place) sections.RemoveAt(place);
    }

    public static void Close()
    {
        if (IsOpen) Get.SetVisible(false);
    }

    /// <summary>A row with a number that grows and shrinks.</summary>
    /// <returns>Whether it has changed.</returns>
    public static bool DebugIntControls(string label, ref int value, int min, int max, int increment)
    {
        int before = value;
        using (DebugGUI.Row())
        {
            DebugGUI.Label(label);
            if (DebugGUI.Button("  -  ")) value -= increment;
            DebugGUI.Label($"{value}");
            if (DebugGUI.Button("  +  ")) value += increment;
        }
        value = Math.Clamp(value, min, max);
        return value != before;
    }

    protected override void OnCreated()
    {
        Create();
        IsEnabled = false;
    }

    // The game's own buttons rest while the panel lies over them.
    private void SetVisible(bool isVisible)
    {
        m_isVisible = isVisible;
        if (isVisible) m_eventSystem = World.Find<EventSystem>()?.Owner;
        m_eventSystem?.SetActive(!isVisible);
        World.Own<Listeners>().Changed?.Invoke(isVisible);
    }

    internal static List<T> Sort<T>(List<T> sections, SortOrder order) where T : ISection => order switch
    {
        SortOrder.Priority => [.. sections.OrderBy(static section => section.Priority).ThenBy(static section => section.Name, StringComparer.InvariantCulture)],
        SortOrder.Title => [.. sections.OrderBy(static section => section.Name, StringComparer.InvariantCulture)],
        _ => sections,
    };

    internal interface ISection
    {
        string Name { get; }
        int Priority { get; }
    }

    private sealed record DebugSection(string Name, int Priority, RenderDebugGUI Callback) : ISection
    {
        public bool IsOpened { get; set; }

        /// <summary>Just opened, and not drawn yet.</summary>
        public bool IsNew { get; set; }

        public bool IsGone => Callback.Target is Component owner && !owner.IsAlive();

        /// <summary>A section is drawn many times a second, but its failure is logged once.</summary>
        public string? Error { get; set; }
    }

    private sealed class Listeners
    {
        public OnDebugVisiblityChanged? Changed { get; set; }
    }
}
