using Engine;

namespace BobbleRally;

/// <summary>One of two saved games, with the facts by which the player can recognise it. Where it has more than the other, it has a golden rim.</summary>
public sealed class SavedGame : Component
{
    private const int k_parked = 5;         // beside the newest, whose picture is large

    internal static readonly PanelStyle Plain = Styles.Row with { Top = 0xe3eaf8, Bottom = 0xd5dff2, Edge = 0xd5dff2, Drop = 0, Blur = 0, Shadow = 0 };

    private static readonly PanelStyle s_more = Styles.Instrument with { Edge = 0xffb52e, Border = 4 };

    internal Landscape m_land = null!;
    internal Picture m_newest = null!, m_icon = null!;
    internal Label m_origin = null!, m_date = null!;
    internal Stack m_garage = null!;
    internal Panel[] m_facts = [];
    internal Button m_use = null!;

    /// <param name="origin">The service from which it comes. None: this machine.</param>
    /// <param name="facts">Stars, vehicles, gems, and coins earned.</param>
    public void Show(string? origin, string? date, IReadOnlyList<Truck> trucks, int[] facts, int[] others)
    {
        m_icon.Sprite = Kit.Sprite(origin == null ? "house" : "globe");
        m_origin.Text = origin ?? BraskCore.Localise("SAVE_HERE");
        m_date.Text = date ?? "";
        var newest = trucks is [.., var last] ? last : Game.Fleet.Trucks[0];
        m_land.Show(newest.Topic);
        m_newest.Sprite = newest.Picture;
        float size = m_garage.Box.SizeDelta.Y;
        foreach (var truck in trucks.SkipLast(1).TakeLast(k_parked)) Kit.Icon("toy-truck", truck.Name).Size(size, size).In(m_garage).Sprite = truck.Picture;
        for (int i = 0; i < m_facts.Length; i++)
        {
            bool isMore = facts[i] > others[i];
            m_facts[i].Style = isMore ? s_more : Plain;
            m_facts[i].Owner.FindBelow<Label>()!.Text = Kit.Number(facts[i]);
            foreach (var label in m_facts[i].Owner.FindAllBelow<Label>()) label.Style = isMore ? Styles.Title : Styles.DarkQuiet;
        }
        bool isAhead = !facts.Zip(others).Any(static pair => pair.First < pair.Second);
        m_use.Owner.Require<ButtonLook>().Style = isAhead ? Styles.Green : Styles.Purple;
    }
}
