/*
 * Refills the player's vehicle when the base class reports a touch, then tells the display and the
 * vehicle about it.
 */
namespace BobbleRally;

/// <summary>A can that fills the tank.</summary>
public sealed class FuelObject : PickupObject
{
    internal const float k_size = 1.3f;

    private readonly UIPickupObject.PickupData m_news = new(UIPickupObject.PickupType.Fuel);

    private protected override float Size => k_size;

    protected override void Collect()
    {
        if (Game.Level?.m_truckController is not { } truck) return;
        // Read before RefillFuel changes the level, or an empty tank would go unnoticed.
        if (truck.FuelLevel <= 0) AchievementManager.RefuelWhenEmpty();
        truck.RefillFuel();
        m_news.Position = Owner.Position;
        EventRouter.Global.RouteEvent(UIEventCode.PickupCollected, m_news);
        truck.TriggerFuel();
    }
}
