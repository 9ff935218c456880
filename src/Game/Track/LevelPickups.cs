/*
 * Puts a stage's coins and fuel cans into two pools and tells these where the player is.
 * LoadPickups needs sections that are already laid out, because each place is counted from a
 * section's start. UpdatePickups then passes on the player's section only when it changes, and
 * ResetPickups restarts the pools and forgets that section.
 */
using System.Numerics;

namespace BobbleRally;

public sealed partial class Level
{
    private const int k_coinPoolSize = 20, k_fuelPoolSize = 3;

    private PickupPool? m_coins, m_fuel;
    /// <summary>
    /// The section last passed on to the pools. At -1, the next update gets through for any index
    /// from 0 up.
    /// </summary>
    private int m_pickupSection = -1;

    /// <summary>Coins are minted for the vehicle that collects them.</summary>
    public void SetupCoinsForPlayerTruck()
    {
        if (m_coins == null || Game.Player?.Truck is not { } truck) return;
        foreach (var coin in m_coins.Objects) ((CoinObject)coin).SetVehicle(truck);
    }

    private void LoadPickups()
    {
        m_coins = new PickupPool(this, "Coin", k_coinPoolSize);
        m_fuel = new PickupPool(this, "Fuel", k_fuelPoolSize);
        for (int i = 0; i < m_levelSections.Count; i++)
        {
            var section = m_levelSections[i];
            foreach (var coin in section.m_coins) m_coins.Add(i, coin, PlaceOf(section, coin.m_position, isOnGround: !IsLocked(section, coin)));
            foreach (var can in section.m_fuel) m_fuel.Add(i, can, PlaceOf(section, can.m_position, isOnGround: true));
        }
        m_pickupSection = -1;
        SetupCoinsForPlayerTruck();
    }

    private void ResetPickups()
    {
        m_coins?.Restart();
        m_fuel?.Restart();
        m_pickupSection = -1;
    }

    /// <summary>Whoever races online collects fuel, but no coins.</summary>
    private void UpdatePickups()
    {
        int section = GetCurrentSection(m_playerPosition, m_levelSections);
        if (section == m_pickupSection) return;
        m_pickupSection = section;
        // The pools get the section before the player's: in section 4 they follow 3, and in
        // section 0 they follow -1.
        if (Game.DailyChallengeManager is not { IsInChallenge: true } && Game.MultiplayerManager is not { IsInChallenge: true }) m_coins?.Follow(section - 1);
        m_fuel?.Follow(section - 1);
    }

    /// <summary>In the player's lane. What is on the ground follows its bumps.</summary>
    private Vector3 PlaceOf(LevelSection section, Vector3 position, bool isOnGround)
    {
        var first = section.HillCurve.Keys[0];
        // A curve's first point counts as the section's origin. With a start at (100, 0) and a
        // first point at (2, 1), a pickup written at (12, 3) lands at (110, 2), before any bump is
        // added.
        var place = section.m_startPos + position - new Vector3(first.Time, first.Value, k_lane);
        if (isOnGround) place.Y += BumpOn(section, place.X);
        return place;
    }

    /// <summary>
    /// A coin locked to a prop that its section doesn't have counts as lying on the ground, and
    /// follows the bumps.
    /// </summary>
    private static bool IsLocked(LevelSection section, LevelSection.Coin coin) =>
        coin.m_lockToProp && section.m_props.Exists(prop => prop.m_propID == coin.m_propToLockTo);
}
