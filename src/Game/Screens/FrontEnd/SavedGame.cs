using Engine;

namespace BobbleRally;

/// <summary>One of two saved games, with the facts by which the player can recognise it.</summary>
public sealed class SavedGame : Component
{
    internal Landscape m_land = null!;
    internal Picture m_newest = null!, m_icon = null!;
    internal Label m_place = null!, m_date = null!;
    internal Label[] m_facts = [];
    internal Button m_use = null!;

    /// <param name="facts">Vehicles, gems, and coins earned. What the other has more of is paler.</param>
    public void Show(bool isFromHere, string? date, IReadOnlyList<Truck> trucks, int[] facts, int[] others)
    {
        m_icon.Sprite = Kit.Sprite(isFromHere ? "monitor" : "globe");
        m_place.Text = BraskCore.Localise(isFromHere ? "SAVE_HERE" : "SAVE_ONLINE");
        m_date.Text = date ?? "";
        var newest = trucks is [.., var last] ? last : Game.Fleet.Trucks[0];
        m_land.Show(newest.Topic);
        m_newest.Sprite = newest.Picture;
        for (int i = 0; i < m_facts.Length; i++)
        {
            m_facts[i].Text = Kit.Number(facts[i]);
            m_facts[i].Style = facts[i] < others[i] ? Styles.DarkQuiet : Styles.Dark;
        }
        bool isAhead = !facts.Zip(others).Any(static pair => pair.First < pair.Second);
        m_use.Owner.Require<ButtonLook>().Style = isAhead ? Styles.Green : Styles.Blue;
    }
}
