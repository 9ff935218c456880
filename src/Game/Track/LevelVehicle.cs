/*
 * Fits launchers and boosters to the player's vehicle: its normal scale plus its supercharged
 * buff, capped at its supercharged scale. Without a vehicle, the earlier values stay.
 */
using Engine;

namespace BobbleRally;

// What the track's machines do to the player's vehicle depends on the vehicle.
public sealed partial class Level
{
    public void UpdateLauncherForceScale()
    {
        if (Game.Player?.Truck is not { Data.Obstacles: var forces } truck) return;
        m_launcherForceScale = MathF.Min(forces.Launcher + truck.SuperchargedBuff, forces.LauncherSupercharged);
    }

    public void UpdatePerTruckBoosterValues()
    {
        if (m_assets == null || Game.Player?.Truck is not { Data.Obstacles: var forces } truck) return;
        float scale = MathF.Min(forces.Booster + truck.SuperchargedBuff, forces.BoosterSupercharged);
        // Inactive boosters are included, so one that is switched on later already has its scale.
        foreach (var booster in m_assets.FindAllBelow<BoosterSection>(withInactive: true)) booster.BoostForceScale = scale;
    }
}
