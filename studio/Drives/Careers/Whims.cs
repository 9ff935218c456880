using Engine;

namespace BobbleRally.Studio;

/// <summary>What a player does who doesn't always follow the advice: another way from the results, another part, another stage.</summary>
internal sealed class Whims(int seed)
{
    private const float k_share = 0.15f;

    private readonly Random m_random = new(seed);

    /// <summary>None: this time the player follows the advice.</summary>
    public SceneObject? Find(ScreenBase screen)
    {
        if (m_random.NextSingle() > k_share) return null;
        Component[] others = screen switch
        {
            UIEndOfRunScreen results => [results.m_homeButton, results.m_garageButton, results.m_againWay],
            UIVehicleScreen garage => [.. garage.m_upgradeInfoUIs.Where(row => row.IsAffordable).Select(row => row.Button),
                .. garage.m_vehicleButtons.Select(button => button.Selectable)],
            UIMapScreen map => [.. map.m_levelPanels.Where(panel => !panel.IsLocked)],
            UIHomeScreen home => [home.MapButton, home.CollectionButton],
            _ => [],
        };
        others = [.. others.Where(other => other.Owner.Get<Selectable>() is { IsUsable: true })];
        return others is [] ? null : others[m_random.Next(others.Length)].Owner;
    }
}
