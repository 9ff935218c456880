namespace BobbleRally;

/// <summary>Coins and cans of fuel on a track. Only those near the player are there.</summary>
internal sealed class TrackPickups(Track track)
{
    private const int k_coinPoolSize = 20, k_fuelPoolSize = 3;
    private const float k_rear = 3;      // metres behind the middle of a vehicle, which can still touch what lies there

    private PickupPool? m_coins, m_fuel;

    /// <summary>What all coins together are worth.</summary>
    public int Worth => track.m_levelSections.Sum(
        section => section.m_coins.Sum(coin => Game.CoinValues[Math.Clamp(coin.m_value, 1, Game.CoinValues.Count) - 1]));

    /// <summary>For a track that has been built anew, or taken away.</summary>
    public void Load()
    {
        m_coins = null;
        m_fuel = null;
        if (!track.IsBuilt || !track.m_render) return;
        LoadCoins();
        LoadFuel();
    }

    /// <summary>Coins are minted for the vehicle that collects them.</summary>
    public void MintFor(Truck truck)
    {
        if (m_coins == null) return;
        foreach (var pickup in m_coins.Objects)
        {
            var coin = (CoinObject)pickup;
            coin.CurrencyName = truck.CurrencyName;
            coin.BGColour = truck.BGColour;
            coin.RingColour = truck.RingColour;
            coin.FlameColour = truck.FlameColour;
            coin.ResetCoin();
        }
    }

    /// <summary>Begins a new run.</summary>
    public void Restart()
    {
        m_coins?.Restart();
        m_fuel?.Restart();
    }

    public void Follow(float player)
    {
        int firstSection = Track.GetCurrentSection(player, track.m_levelSections) - 1;
        // In loops and on ramps that lead back, one comes by again.
        bool drivesOn = Level.PlayerTruck?.TruckController is { RigidBodyNear: { Velocity.X: > 0 } body }
            && track.SpectacleAt(body.Position, isPlayer: true) == null;
        float missed = drivesOn ? player - k_rear : float.NegativeInfinity;
        if (Game.RaceMode.HasCoins) m_coins?.Follow(firstSection, player, missed);
        m_fuel?.Follow(firstSection, player, missed);
    }

    private void LoadCoins()
    {
        m_coins = new PickupPool(track, "Coin", k_coinPoolSize);
        for (int i = 0; i < track.m_levelSections.Count; i++)
            foreach (var coin in track.m_levelSections[i].m_coins)
            {
                bool isLocked = coin.m_lockToProp && track.GetPropFromID(i, coin.m_propToLockTo) != null;
                m_coins.Add(i, coin, track.PlaceOf(track.m_levelSections[i], coin.m_position, isOnGround: !isLocked));
            }
        if (Level.PlayerTruck is { } truck) MintFor(truck);
    }

    private void LoadFuel()
    {
        m_fuel = new PickupPool(track, "Fuel", k_fuelPoolSize);
        for (int i = 0; i < track.m_levelSections.Count; i++)
            foreach (var can in track.m_levelSections[i].m_fuel) m_fuel.Add(i, can, track.PlaceOf(track.m_levelSections[i], can.m_position, isOnGround: true));
    }
}
