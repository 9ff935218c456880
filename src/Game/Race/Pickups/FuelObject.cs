namespace BobbleRally;

/// <summary>A can that fills the tank.</summary>
public sealed class FuelObject : PickupObject
{
    protected override void Collect()
    {
        if (Game.Level?.m_truckController is not { } truck) return;
        if (truck.FuelLevel <= 0) AchievementManager.RefuelWhenEmpty();
        truck.RefillFuel();
        EventRouter.Global.RouteEvent(UIEventCode.PickupCollected, new UIPickupObject.PickupData(UIPickupObject.PickupType.Fuel, Owner.Position));
        truck.TriggerFuel();
    }
}
