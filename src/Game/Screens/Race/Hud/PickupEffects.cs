using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A burst of particles where something is picked up. The effects come from a pool, and return to it when they are over or the player leaves.
/// </summary>
/// <param name="coinSum">What coins are worth flies there.</param>
internal sealed class PickupEffects(Box coinSum)
{
    private static readonly Vector3 s_aboveFuel = new(0, 1.25f, 1.5f), s_aboveCoin = new(0, 0.25f, 1.5f);       // and behind the vehicle

    private readonly List<PickupFX> m_pickupParticles = [];

    public void Show(UIPickupObject.PickupData pickup)
    {
        switch (pickup.Type)
        {
            case UIPickupObject.PickupType.Stunt:
                Place(PoolItem.PoolType.StuntFX, pickup.Position);
                break;
            case UIPickupObject.PickupType.Fuel:
                Place(PoolItem.PoolType.FuelFX, pickup.Position + s_aboveFuel);
                break;
            case UIPickupObject.PickupType.Coin:
                Place(PoolItem.PoolType.CoinFX, pickup.Position + s_aboveCoin, pickup);
                break;
        }
    }

    public void ReturnAll()
    {
        foreach (var effect in m_pickupParticles) effect.Return();
        m_pickupParticles.Clear();
    }

    private void Place(PoolItem.PoolType type, Vector3 position, UIPickupObject.PickupData? coin = null)
    {
        if (Game.PoolManager.GetItem<PickupFX>(type) is not { } effect)
        {
            World.Current.Log(LogKind.Error, $"Unable to fetch pool item of type {type}");
            return;
        }
        if (coin != null)
        {
            effect.SetCoinData(coin.TruckType, coin.Amount);
            effect.Goal = coinSum;
        }
        effect.Owner.Position = position;
        effect.Owner.SetParent(null, keepPlaceInWorld: true);
        if (!m_pickupParticles.Contains(effect)) m_pickupParticles.Add(effect);
    }
}
