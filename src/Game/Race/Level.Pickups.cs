/*
 * Keeps the coins and fuel cans of a track in two pools, which LoadPickups fills with the place of
 * each pickup and the index of its section. UpdatePickups then lets the pools follow the player
 * along the track. Both are null while the track isn't built or isn't rendered, and the methods
 * that use them pass over a missing pool.
 */
using System.Numerics;

namespace BobbleRally;

public sealed partial class Level
{
    private const int k_coinPoolSize = 20, k_fuelPoolSize = 3;

    private PickupPool? m_coins, m_fuel;

    /// <summary>Coins are minted for the vehicle that collects them.</summary>
    public void SetupCoinsForPlayerTruck()
    {
        // The coins take over the values that the vehicle has now, so another vehicle needs
        // another call. LoadCoins makes the first one, once the pool is filled.
        if (m_coins == null || Game.Player?.Truck is not { } truck) return;
        foreach (var pickup in m_coins.Objects)
        {
            var coin = (CoinObject)pickup;
            coin.CurrencyName = truck.CurrencyName;
            (coin.BGColour, coin.RingColour, coin.FlameColour) = (truck.BGColour, truck.RingColour, truck.FlameColour);
            coin.ResetCoin();
        }
    }

    /// <summary>What all coins together are worth.</summary>
    internal int CoinsOnTrack => m_levelSections.Sum(section => section.m_coins.Sum(coin => Game.CoinValues[Math.Clamp(coin.m_value, 1, Game.CoinValues.Count) - 1]));

    /// <summary>None when the section has no such prop.</summary>
    public LevelSection.Prop? GetPropFromID(int levelSectionID, int propID) =>
        m_levelSections.ElementAtOrDefault(levelSectionID)?.m_props.Find(prop => prop.m_propID == propID);

    /// <summary>For a track that has been built anew, or taken away.</summary>
    private void LoadPickups()
    {
        (m_coins, m_fuel) = (null, null);
        if (!Track.IsBuilt || !m_render) return;
        LoadCoins();
        LoadFuel();
    }

    private void LoadCoins()
    {
        m_coins = new PickupPool(Track, "Coin", k_coinPoolSize);
        for (int i = 0; i < m_levelSections.Count; i++)
            foreach (var coin in m_levelSections[i].m_coins)
            {
                // A lock counts only if its prop is found in the same section. A coin in section 2
                // that is locked to a missing prop 7 is placed on the ground like a free one.
                bool isLocked = coin.m_lockToProp && GetPropFromID(i, coin.m_propToLockTo) != null;
                m_coins.Add(i, coin, Track.PlaceOf(m_levelSections[i], coin.m_position, isOnGround: !isLocked));
            }
        SetupCoinsForPlayerTruck();
    }

    private void LoadFuel()
    {
        m_fuel = new PickupPool(Track, "Fuel", k_fuelPoolSize);
        for (int i = 0; i < m_levelSections.Count; i++)
            foreach (var can in m_levelSections[i].m_fuel) m_fuel.Add(i, can, Track.PlaceOf(m_levelSections[i], can.m_position, isOnGround: true));
    }

    private void ResetPickups()
    {
        m_coins?.Restart();
        m_fuel?.Restart();
    }

    private void UpdatePickups()
    {
        // The pools start one section behind the player, so that what was just passed isn't left
        // out: in section 4 they follow from 3. In section 0 they are given -1.
        int section = Track.GetCurrentSection(m_playerPosition, m_levelSections);
        PositionCoins(section - 1);
        PositionFuel(section - 1);
    }

    /// <summary>Whoever races online collects none.</summary>
    private void PositionCoins(int firstSection)
    {
        // Asked at each update, not on loading: the pool is filled in a mode without coins as
        // well, but doesn't follow. Fuel doesn't depend on the mode.
        if (Game.RaceMode.HasCoins) m_coins?.Follow(firstSection);
    }

    private void PositionFuel(int firstSection) => m_fuel?.Follow(firstSection);
}
