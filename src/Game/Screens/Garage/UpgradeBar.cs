using Engine;

namespace BobbleRally;

/// <summary>A step for each level of a part, as high as the part is good then among those of all vehicles. The player's own are coloured.</summary>
public sealed class UpgradeBar : Component
{
    private const int k_absoluteMaximumLevel = 20;
    private const float k_gap = 4, k_round = 6, k_least = 0.3f;

    private static readonly PanelStyle s_later = PanelStyle.Flat(0xc6d2ea, k_round);

    private readonly List<Panel> m_steps = [];

    public PanelStyle Fill { get; internal set; } = null!;

    public void Show(Truck truck, UpgradeComponent component)
    {
        while (m_steps.Count < component.MaxLevel) m_steps.Add(Kit.Panel("Step", s_later).In(this));
        var room = Owner.Require<Box>().Size;
        float pitch = (room.X + k_gap) / component.MaxLevel;
        for (int i = 0; i < m_steps.Count; i++)
        {
            m_steps[i].Owner.SetActive(i < component.MaxLevel);
            m_steps[i].Style = i < component.Level ? Fill with { Radius = k_round } : s_later;
            m_steps[i].At(Corner.BottomLeft, i * pitch, 0, pitch - k_gap, room.Y * float.Lerp(k_least, 1, ValueAt(truck, component, i + 1)));
        }
    }

    /// <summary>A share from 0 to 1, drawn by hand for some vehicles and reckoned from their handling for the others.</summary>
    internal static float ValueAt(Truck truck, UpgradeComponent component, int level)
    {
        var part = component.UpgradePart;
        if (!truck.IsUpgradeUIOverridden(component))
            return Game.UpgradeLibrary.GetItem(truck.Name, part, level) is { } item ? ShareOf(truck.GetUpgradeDisplayValue(item, part), part) : 0;
        int normal = truck.NumOfUpgradesBeforeSC;
        float least = truck.GetMinOverrideValue(part), most = truck.GetMaxOverrideValuePreSC(part);
        return level <= normal
            ? least + level * (most - least) / normal
            : most + (level - normal) * (truck.GetMaxOverrideValuePostSC(part) - most) / (k_absoluteMaximumLevel - normal);
    }

    private static float ShareOf(int value, UpgradeLibrary.UpgradePart part) =>
        Math.Clamp((value - UpgradeLibrary.MinPartValues[(int)part]) / (float)UpgradeLibrary.MaxPartValues[(int)part], 0, 1);
}
